/*
 * Keeps the player's country in memory and in the player prefs, and renews it through two
 * addresses in turn. UpdateGeoLocation decides whether to ask, RequestForUserLocation fills in the
 * answer from two response headers, and a good answer is saved with the time it came.
 * CanRequestForUserLocation later compares that time with today.
 */
#include "game/utils/qv_geo_location_helper.h"

#include <stdexcept>

#include "engine/core/date_time.h"
#include "engine/net/http.h"
#include "game/utils/qv_json_helper.h"
#include "game/utils/qv_player_pref.h"

namespace {

constexpr const char* kLastRequestTime = "QV_GEO_LOCATION_LAST_REQUEST_TIME";

}  // namespace

void QVGeoLocationInfo::Describe(Members& m) { m("country_code", CountryCode)("country_name", CountryName); }

std::optional<QVGeoLocationInfo> QVGeoLocationInfo::LoadFromPlayerPrefs() {
  return QVJsonHelper::Deserialize<QVGeoLocationInfo>(QVPlayerPref::GetString(PREF_KEY));
}
void QVGeoLocationInfo::SaveInPlayerPrefs() const { QVPlayerPref::SetString(PREF_KEY, ToString()); }
std::string QVGeoLocationInfo::ToString() const { return QVJsonHelper::Serialize(*this); }

QVGeoLocationHelper& QVGeoLocationHelper::Default() {
  static QVGeoLocationHelper helper;
  return helper;
}

Routine QVGeoLocationHelper::UpdateGeoLocation(std::function<void(const std::optional<QVGeoLocationInfo>&)> callback) {
  if (!m_info || CanRequestForUserLocation()) {
    if (m_isInProgress) throw std::logic_error("Another request is already in progress.");
    // Goes also when the routine is stopped.
    const std::unique_ptr<bool, void (*)(bool*)> progress(&m_isInProgress, [](bool* isOn) { *isOn = false; });
    m_isInProgress = true;
    std::optional<QVGeoLocationInfo> answer;
    co_await RequestForUserLocation(ContryUrl, &answer);
    if (!answer) co_await RequestForUserLocation(FallbackCountryUrl, &answer);
    // When both addresses fail, m_info and the saved time stay as they were: the callback gets the
    // older country, if there is one, and a later call may ask again on the same day.
    if (answer) {
      m_info = answer;
      m_info->SaveInPlayerPrefs();
      QVPlayerPref::SetString(kLastRequestTime, DateTime::Now().Text());
    }
  }
  if (callback) callback(m_info);
}

Routine QVGeoLocationHelper::RequestForUserLocation(std::string url, std::optional<QVGeoLocationInfo>* answer) {
  const HttpResponse response =
      co_await Send({.url = url, .method = HttpMethod::Head, .timeout = static_cast<double>(RequestTimeout)});
  const std::string code = response.Header("country_code").value_or("");
  const std::string name = response.Header("country_name").value_or("");
  // Both headers must be filled. Otherwise the answer stays empty, which sends the caller on to
  // the fallback address.
  if (response.IsSuccess() && !code.empty() && !name.empty()) *answer = {code, name};
}

bool QVGeoLocationHelper::CanRequestForUserLocation() {
  const std::optional<DateTime> last = DateTime::Parse(QVPlayerPref::GetString(kLastRequestTime));
  // Calendar days count, not 24 hours: after an answer at 23:50 the next request may go at 00:10.
  // A time that can't be parsed allows one too.
  return !last || last->Date() != DateTime::Now().Date();
}
