/*
 * Finds out the player's country by a HEAD request and keeps its name and code in the player
 * preferences. The getters read the stored values first and start a request only when the one they
 * need is missing. All requests go through UpdateUserLocation, which lets one run at a time and
 * gathers the waiting callbacks in s_request. When the game variables are ready, Initialize also
 * asks if a value is missing or the last full answer is too old.
 */
#include "game/plugins/qv_country_util.h"

#include <fmt/format.h>

#include "engine/app/device_clock.h"
#include "engine/core/text.h"
#include "game/plugins/game_balancing/game_balancing_plugin.h"
#include "game/utils/debug.h"
#include "game/utils/network_util.h"
#include "game/utils/project_manager.h"
#include "game/utils/qv_player_pref.h"
#include "game/utils/qv_unity_manager.h"

namespace {

using OptionalText = std::optional<std::string>;

// The one request that may be running, and everyone who waits for it. Both parts are reset before
// the callbacks run.
struct Request {
  bool isInProgress = false;
  std::vector<QVCountryUtil::LocationCallback> callbacks;
} s_request;

OptionalText FromLocalCache(const char* key) {
  std::string text = QVPlayerPref::GetString(key);
  // A stored empty text counts as no value, so it leads to a new request.
  return text.empty() ? std::nullopt : OptionalText(std::move(text));
}

int64_t NowInMillis() { return Util::GetMilliSeconds(DeviceClock::Now()); }

/// What the service says in this header, in upper case.
OptionalText HeaderInUpperCase(const HttpResponse& answer, const char* name, const char* label) {
  OptionalText value = answer.Header(name);
  // A missing header and an empty one are treated alike. After a failed request the answer can
  // still be the default one, and it is read the same way.
  if (!value || value->empty()) {
    QVPluginsLogs::Log(
        fmt::format("QVCountryUtil.RequestForUserLocation->>{} not present in header or value is null", name));
    return std::nullopt;
  }
  value = ToUpper(*value);
  QVPluginsLogs::Log(fmt::format("QVCountryUtil.RequestForUserLocation->>{}: {}", label, *value));
  return value;
}

/// What was not answered leaves the stored one as it was.
void SaveInLocalCache(const char* key, const OptionalText& value) {
  if (value) QVPlayerPref::SetString(key, *value);
}

Routine RequestForUserLocation() {
  QVPluginsLogs::Log("QVCountryUtil.RequestForUserLocation->>Now hitting Location API");
  const ProjectManager* project = ProjectManager::Instance();
  OptionalText name, code;
  if (!project || project->countryUrl.empty()) {
    QVPluginsLogs::Log("QVCountryUtil.RequestForUserLocation->>Country url is Null");
  } else {
    HttpResponse answer;
    // The lambda may refer to the local answer, because the routine is suspended here and keeps
    // its locals until the request is done.
    co_await NetworkUtil::HeadRequest(
        project->countryUrl, [&answer](const HttpResponse& response) { answer = response; },
        "QVCountryUtil.RequestForUserLocation()->>");
    code = HeaderInUpperCase(answer, "country_code", "CountryCode");
    name = HeaderInUpperCase(answer, "country_name", "CountryName");
  }
  SaveInLocalCache(QVCountryUtil::PREF_KEY_COUNTRY_NAME, name);
  SaveInLocalCache(QVCountryUtil::PREF_KEY_COUNTRY_CODE, code);
  // The time is noted only for a complete answer. If just the code came, it is stored, but the
  // refresh period keeps running from the earlier time.
  if (name && code) QVPlayerPref::SetLong(QVCountryUtil::PREF_KEY_LAST_SERVER_HIT, NowInMillis());

  s_request.isInProgress = false;  // a callback may ask again
  // The list is emptied before the first call, so a callback that asks again joins a new request
  // and not this loop. The callbacks get what this request brought, which can be nothing even
  // where an older value is stored.
  for (const auto& callback : std::exchange(s_request.callbacks, {})) {
    Guarded("country callback", [&] { callback(name, code); });
  }
}

}  // namespace

QVCountryUtil* QVCountryUtil::Instance() {
  static QVCountryUtil instance;
  return &instance;
}

QVCountryUtil::QVCountryUtil() {
  // The subscription starts with the first call of Instance().
  GameBalancingPlugin::OnGameBalancingInitializeComplete.Add(this, &QVCountryUtil::Initialize);
}

void QVCountryUtil::Initialize() {
  const OptionalText name = FromLocalCache(PREF_KEY_COUNTRY_NAME), code = FromLocalCache(PREF_KEY_COUNTRY_CODE);
  if (name && code) {
    QVPluginsLogs::Log(fmt::format("QVCountryUtil->>Initialize->>CountryName:{}, CountryCode:{}", *name, *code));
  } else {
    QVPluginsLogs::Log(
        "QVCountryUtil->>Initialize->>CountryName or CountryCode is null or empty, so will fetch user location from "
        "server");
  }
  // The age of the values matters only when both are there; otherwise the request goes out at
  // once.
  if (!name || !code || CanRefreshUserCountryFromServer()) UpdateUserLocation();
}

bool QVCountryUtil::CanRefreshUserCountryFromServer() {
  const std::string days = GameBalancingPlugin::GetVariableValue("QV_COUNTRY_SERVER_REFRESH_DAYS").value_or("");
  // Without the game variable, stored values don't expire.
  if (days.empty()) return false;
  constexpr double kMillisPerDay = 86'400'000;
  // "7" gives 604800000 ms. If the last full answer came eight days ago, 691200000 ms have passed
  // and the result is true; after six days, 518400000 ms, it is false. A period of zero or less
  // turns the refresh off.
  const double period = Util::ConvertStringTo<double>(days, 0) * kMillisPerDay;
  const int64_t last = QVPlayerPref::GetLong(PREF_KEY_LAST_SERVER_HIT), now = NowInMillis();
  const bool result = period > 0 && period < static_cast<double>(now - last);
  QVPluginsLogs::LogFormat(
      "QVCountryUtil->>CanRefreshUserCountryFromServer->>last: {0}, current: {1}, DiffFromBackend: {2}, DiffInDevice: "
      "{3}, result: {4}",
      last, now, period, now - last, result);
  return result;
}

void QVCountryUtil::UpdateUserLocation(LocationCallback callback) {
  // Added before the check below, so that a caller who comes during a running request is served by
  // its answer.
  if (callback) s_request.callbacks.push_back(std::move(callback));
  // exchange sets the flag and returns its former value in one step; if it was set already, no
  // second request starts.
  if (std::exchange(s_request.isInProgress, true)) return;
  QVUnityManager::unityManager->StartRoutine(RequestForUserLocation());
}

// Doesn't wait: without a stored name it starts a request and returns an empty text. A later call
// gives the name once it has arrived.
std::string QVCountryUtil::GetCountry() {
  const OptionalText name = FromLocalCache(PREF_KEY_COUNTRY_NAME);
  if (!name) Instance()->UpdateUserLocation();
  return name.value_or("");
}

std::string QVCountryUtil::GetCountryCode() {
  const OptionalText code = FromLocalCache(PREF_KEY_COUNTRY_CODE);
  // A missing code starts the same request as a missing name, and its answer can fill in both.
  if (!code) Instance()->UpdateUserLocation();
  return code.value_or("");
}

void QVCountryUtil::GetCountryName_Callback(Callback callback) {
  if (!callback) return;
  // With a stored name the callback runs before this function returns, otherwise after the request
  // has ended, so callers have to cope with both.
  if (OptionalText name = FromLocalCache(PREF_KEY_COUNTRY_NAME)) return callback(std::move(name));
  Instance()->UpdateUserLocation([callback = std::move(callback)](const auto& name, const auto&) { callback(name); });
}

void QVCountryUtil::GetCountryCode_Callback(Callback callback) {
  if (!callback) return;
  if (OptionalText code = FromLocalCache(PREF_KEY_COUNTRY_CODE)) return callback(std::move(code));
  // Waits for the shared request and passes on only the code, which is empty if the service gave
  // none.
  Instance()->UpdateUserLocation([callback = std::move(callback)](const auto&, const auto& code) { callback(code); });
}
