// The gifts and messages in the players' inbox, as content/services/gifts.json has them: a change there counts at once.
// Their time is that of services/date.cpp, which tells how to move it.
#include <httplib.h>

#include <nlohmann/json.hpp>

#include "engine/storage/database.h"
#include "engine/storage/encoding.h"
#include "services/date.h"
#include "services/encryption.h"
#include "services/request_json.h"
#include "services/service.h"
#include "services/service_content.h"

using nlohmann::json;

/// English in a language that the text doesn't have.
static json Translated(const json& texts, const std::string& language) {
  return texts.contains(language) ? texts[language] : texts.at("English");
}

/// What the game needs of the gift whose turn it is. Each turn has an id of its own, so that it can be collected again.
static json CurrentGift(const json& gift, const std::string& language, int64_t now) {
  const int64_t period = gift.at("days").get<int64_t>() * 24 * 3600 * 1000, turn = now / period;
  const int64_t end = gift.contains("minutes") ? now + gift["minutes"].get<int64_t>() * 60'000 : (turn + 1) * period;
  const json& data = gift.at("data");
  return {{"rwd_id", gift.at("id").get<int64_t>() * 1'000'000 + turn},
          {"rwd_name", Translated(gift.at("name"), language)},
          {"description", Translated(gift.at("description"), language)},
          {"rwd_data", data.is_string() ? data : Translated(data, language)},
          {"rwd_img_url", PictureAddress(gift.at("picture"))},
          {"priority", gift.at("priority")},
          {"create_ts", turn * period},
          {"expire_ts", end}};
}

static const Service s_inbox([](const ServiceHost& host) {
  host.http.Post("/inbox", [file = host.databaseFile](const httplib::Request& request, httplib::Response& response) {
    const json question = ReadRequest(request.body);
    Database database(file);
    const int64_t now = SecondsNow(database) * 1000;

    json gifts = json::array();
    for (const json& gift : ReadServiceContent("gifts.json")) {
      gifts.push_back(CurrentGift(gift, question.value("lan", ""), now));
    }
    const std::string version = VersionOf(gifts);
    if (question.value("rewardVersion", "") == version) gifts = json::array();
    const json answer = {{"status", "ok"},
                         {"sortBy", "priority"},
                         {"rewardVersion", version},
                         {"serverTime", now},
                         {"rewardResponseList", gifts}};
    response.set_content(ToBase64(EncryptForGame(answer.dump())), "text/plain");
  });
});
