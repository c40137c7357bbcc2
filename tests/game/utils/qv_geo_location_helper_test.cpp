/*
 * Asks a small country service for the player's country and counts the requests. The helper tries
 * its main address, then the fallback, and remembers a success for the day in QVPlayerPref, where
 * a second helper finds it.
 */
#include "game/utils/qv_geo_location_helper.h"

#include <httplib.h>

#include "game/utils/qv_player_pref.h"
#include "services/service.h"
#include "tests/game/utils/plugins_and_services.h"

namespace {

// Counts calls of the country path alone; the fallback that gives 404 is not among them.
int s_requests = 0;
const Service s_countries([](const ServiceHost& host) {
  host.http.Get("/test-country/(.*)", [](const httplib::Request& request, httplib::Response& response) {
    ++s_requests;
    response.set_header("country_code", "CH");
    response.set_header("country_name", request.matches[1].str());
  });
});

class QVGeoLocationHelperTest : public PluginsAndServices {
 protected:
  std::string Ask(QVGeoLocationHelper& helper) {
    std::optional<std::string> name;
    plugins->StartRoutine(
        helper.UpdateGeoLocation([&](const auto& info) { name = info ? info->CountryName : "nothing"; }));
    RunFramesUntil([&] { return name.has_value(); });
    return *name;
  }
};

TEST_F(QVGeoLocationHelperTest, AsksOnceADay) {
  QVGeoLocationHelper helper;
  helper.ContryUrl = site + "/test-country/";
  helper.FallbackCountryUrl = site + "/faults/status/404";
  EXPECT_EQ(Ask(helper), "nothing");
  helper.FallbackCountryUrl = site + "/test-country/Switzerland";
  EXPECT_EQ(Ask(helper), "Switzerland") << "the first address did not tell the name";
  // One request from the failed round and two from the next: main address and fallback. The
  // failure was not remembered.
  EXPECT_EQ(s_requests, 3);
  EXPECT_EQ(Ask(helper), "Switzerland");
  QVGeoLocationHelper next;
  EXPECT_EQ(Ask(next), "Switzerland");
  EXPECT_EQ(s_requests, 3) << "known for today";
  // With an old date stored, both addresses are asked again, which makes five.
  QVPlayerPref::SetString("QV_GEO_LOCATION_LAST_REQUEST_TIME", "1/31/2024 11:59:59 PM");
  Ask(helper);
  EXPECT_EQ(s_requests, 5);
}

}  // namespace
