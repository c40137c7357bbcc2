#include "game/state/clock/server_timer.h"

#include "engine/content/text_file.h"
#include "engine/core/clock.h"
#include "engine/core/object.h"
#include "engine/core/random.h"
#include "engine/net/http.h"
#include "engine/storage/preferences.h"
#include "game/plugins/plugins_manager.h"
#include "game/state/game_debug.h"
#include "game/state/internet_cheker.h"
#include "game/state/save/custom_player_pref.h"
#include "game/state/save/save_keys.h"
#include "game/utils/json_value.h"
#include "game/utils/qv_json_helper.h"
#include "game/utils/util.h"

static const RegisterComponent<ServerTimer> s_class;

namespace {

constexpr const char* kTimerIdPreference = "ST_TimerId";
constexpr const char* kUnreadable = "Error From Server";

Ref<ServerTimer> s_instance;

/// Where the time service is, and how it knows the game: a file of the build.
struct TimeService {
  std::string liveHost, testingHost;  // with "https://"
  std::string accessValue;

  static TimeService Read() {
    const std::string json = LoadText("HalvaneGamesData/time_service").value_or("");
    if (auto service = QVJsonHelper::Deserialize<TimeService>(json)) return *service;
    LogError(
        "HalvaneGamesData/time_service.json does not tell where to ask for the time: the clock stays the device's");
    return {};
  }
  void Describe(Members& m) { m("liveHost", liveHost)("testingHost", testingHost)("accessValue", accessValue); }
};

std::string Address(bool isTesting) {
  static const TimeService service = TimeService::Read();
  return (isTesting ? service.testingHost : service.liveHost) +
         "/qvgamesapi/getTimerData?gameId=" + EscapeForUrl(isTesting ? PluginsManager::gameId : service.accessValue);
}

}  // namespace

ServerTimer* ServerTimer::Instance() {
  if (!s_instance) Object::Make("ServerTimer")->Add<ServerTimer>();
  return s_instance;
}

void ServerTimer::Created() {
  if (s_instance) {
    object->Destroy();
    return;
  }
  s_instance = this;
  object->MakePersistent();
  const std::string timerId = Preferences::Shared().GetString(kTimerIdPreference);
  currentTimerId = Util::ConvertStringToLong(timerId, -1);
}

void ServerTimer::Enabled() {
  InternetCheker::OnInternetConnectivityStatusChange.Add(this, &ServerTimer::OnInternetConnectivityStatusChange);
}

void ServerTimer::Disabled() {
  InternetCheker::OnInternetConnectivityStatusChange.Remove(this, &ServerTimer::OnInternetConnectivityStatusChange);
}

void ServerTimer::OnInternetConnectivityStatusChange(bool isConnected) {
  QV::Debug::Debug::Log("Syncronising Time................! status:{0} currentTimerId:{1}", isConnected,
                        currentTimerId);
  if (isConnected) GetCurrentTimerDetails();
}

// ---- Questions and answers ----

void ServerTimer::GetCurrentTimerDetails() {
  if (bIsBusy) return;
  if (!bIsTimeRemainingZero) OnTimeRemainingCheckEvent(currentTimerId);
  bIsBusy = true;
  Send({.url = Address(bTestingMode)}, [self = Ref(this), start = Time::Real()](const HttpResponse& response) {
    if (!self) return;
    self->bIsBusy = false;
    QV::Debug::Debug::Log("[ServerTime.WaitForRequest] TimeTaken:{0} Seconds", Time::Real() - start);
    self->OnResponse(response);
  });
}

void ServerTimer::OnResponse(const HttpResponse& response) {
  if (!response.IsSuccess()) {
    QV::Debug::Debug::Log("WWW Error: " + response.error);
    return OnFailure(response.error);
  }
  // The service wraps its answer in a list.
  std::string body = response.body;
  std::erase_if(body, [](char c) { return c == '[' || c == ']'; });
  QV::Debug::Debug::Log(" -- response -- " + body);
  JsonValue answer;
  try {
    answer = JsonValue::Parse(body);
  } catch (const JsonError&) {
    return OnFailure(kUnreadable);
  }
  const std::string* status = answer["status"].AsText();
  if (answer["status"].IsNull()) return OnFailure(kUnreadable);
  if (status && *status == "ok") return OnTimer(body);
  if (status && *status == "error" && answer["error"].AsMap()) {
    const std::string* message = answer["error"]["message"].AsText();
    OnFailure(message ? *message : kUnreadable);
  }
}

void ServerTimer::OnFailure(const std::string& error) {
  bIsTimeRemainingZero = false;
  bError = true;
  OnTimerErrorEvent(currentTimer.TimerId(), error);
  if (currentTimer.CurrentDateTimeGMTInSec() != -1) return;
  currentTimer.SetCurrentDateTimeGMTInSec(ConvertToUnixTimestamp(DeviceClock::UtcNow()));
  m_stopwatch.Restart();
}

void ServerTimer::OnTimer(const std::string& json) {
  TimerData told;
  told.ParseData(json);
  if (told.CurrentDateTimeGMTInSec() <= 0) return OnFailure(kUnreadable);

  bIsTimeRemainingZero = false;
  bError = false;
  currentTimer.ParseData(json);
  m_stopwatch.Restart();
  if (!CustomPlayerPref::HasKey(PlayerPrefData::Key_InstalledDate)) {
    CustomPlayerPref::SetString(PlayerPrefData::Key_InstalledDate, std::to_string(GetEpochCurrentTime()), true);
  }
  const int64_t previousId = std::exchange(currentTimerId, currentTimer.TimerId());
  timeRemaining = static_cast<double>(currentTimer.TimeRemaining() + latency);
  prevTimeStamp = DeviceClock::Uptime();
  Preferences::Shared().SetString(kTimerIdPreference, std::to_string(currentTimerId));

  if (previousId == -1 || previousId == currentTimerId) {
    OnTimerUpdateEvent(currentTimer);
  } else {
    OnTimerExpiredEvent(previousId, currentTimer);
  }
  if (currentTimerId != -1 && timeRemaining <= 0) AskAgain(0.5);
}

void ServerTimer::AskAgain(double seconds) {
  bIsTimeRemainingZero = true;
  OnTimeRemainingCheckEvent(currentTimerId);
  In<&ServerTimer::GetCurrentTimerDetails>(seconds);
}

// ---- The time ----

int64_t ServerTimer::ConvertToUnixTimestamp(DateTime dateTime) {
  return static_cast<int64_t>(std::floor(dateTime.UnixSeconds()));
}

int64_t ServerTimer::GetEpochCurrentTime() const { return ConvertToUnixTimestamp(GetEpochCurrentDateTime()); }

DateTime ServerTimer::GetEpochCurrentDateTime() const {
  return ConvertFromUnixTimestamp(static_cast<double>(currentTimer.CurrentDateTimeGMTInSec()))
      .AddSeconds(m_stopwatch.Seconds());
}

DateTime ServerTimer::CurrentDateTime() const {
  return IsDateKnown() ? currentTimer.dCurrentDateTime().AddSeconds(m_stopwatch.Seconds()) : DateTime();
}

int64_t ServerTimer::GetCurretTimeInSeconds() const {
  return static_cast<int64_t>((CurrentDateTime() - DateTime(2000, 1, 1)).TotalSeconds());
}

void ServerTimer::LateUpdate() {
  if (currentTimerId == -1 || timeRemaining <= 0) return;
  bIsTimeRemainingZero = false;
  const double now = DeviceClock::Uptime();
  const double passed = now - std::exchange(prevTimeStamp, now);
  dt += passed;
  timeRemaining = std::max(timeRemaining - passed * 1000, 0.0);
  if (timeRemaining == 0) AskAgain(Random::Range(1.5f, 2.5f));
  if (dt <= 0.5 && timeRemaining > 0) return;
  dt = 0;
  const TimeSpan left = TimeSpan::Seconds(timeRemaining / 1000);
  remainingTimeStr = fmt::format("{:02}:{:02}:{:02}", left.Hours(), left.Minutes(), left.Seconds());
}
