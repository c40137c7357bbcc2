// The clock of the online services, and the watch over the network.
#include <cmath>

#include "engine/app/device_clock.h"
#include "engine/input/input.h"
#include "engine/net/http.h"
#include "engine/net/network.h"
#include "game/backend/timer.h"
#include "game/online/qv_async_multiplayer.h"
#include "game/online/qv_leagues.h"
#include "game/online/qv_player.h"
#include "game/state/labels/globals_text.h"
#include "game/state/upper_game.h"

static const bool s_answers = (UpperGame::GetServerTimeInSeconds = &QV_AsyncMultiplayer::TimeInSeconds, true);

using Fenwright::FNException;

namespace {

const FNException& NoTime() {
  static const FNException exception(-20, FNException::kUnreadableReply, "E_SERVER_ERROR");
  return exception;
}

}  // namespace

int64_t QV_AsyncMultiplayer::ConvertToUnixTimestamp(DateTime date) {
  return static_cast<int64_t>(std::floor(date.UnixSeconds()));
}

/// The game asks by itself: this goes past the gate and isn't counted.
bool QV_AsyncMultiplayer::IsOwnSync(const std::string& tag) {
  const bool isSync = QV_ServerLayer::Instance().IsAutoSyncTime && tag.find("sync") != tag.npos;
  return isSync || tag.find("pause") != tag.npos;
}

void QV_AsyncMultiplayer::GetCurrentTime(const std::string& tag) {
  if (!QV_ServerLayer::Instance().IsEnabled || (!IsOwnSync(tag) && !InitialCheck(tag))) return;
  Fenwright::Timer::GetCurrentTime(tag);
}

void QV_AsyncMultiplayer::GetCurrentTime_QV(const std::string& tag) {
  if (IsOwnSync(tag) || InitialCheck(tag)) StartRoutine(WWWGetCurrentTime(tag));
}

Routine QV_AsyncMultiplayer::WWWGetCurrentTime(std::string tag) {
  const HttpResponse reply = co_await Send({.url = QV_ServerLayer::Instance().CurrentTimeUrl_QV,
                                            .headers = {{"Content-Type", "text/json"}},
                                            .sizeLimit = 1 << 10});
  const int64_t seconds = reply.IsSuccess() ? Globals::ConvertToLong(reply.body) : 0;
  OnCurrentTimeRequestSuccessEvent(seconds, ConvertFromUnixTimestamp(static_cast<double>(seconds)), tag);
}

void QV_AsyncMultiplayer::OnCurrentTimeRequestSuccessEvent(int64_t timeStamp, DateTime dateTime,
                                                           const std::string& tag) {
  Log(fmt::format("OnCurrentTimeRequestSuccessEvent {} {} tag {}", timeStamp, dateTime.Text(), tag));
  if (timeStamp == 0) timeStamp = ConvertToUnixTimestamp(dateTime);
  // The start of the game waits for a time, and would take this one for none.
  if (timeStamp <= 0) return OnCurrentTimeRequestFailedEvent(NoTime(), tag);

  const bool isFirst = !IsTimerInitialized();
  currentTimeInSeconds = static_cast<double>(timeStamp);
  prevDeltaTime = prevSyncTimeInSeconds = DeviceClock::Uptime();
  bRetryOnFailure = false;
  OnSuccess(tag);
  OnCurrentTimeSuccessEvent(CurrentDateTime(), tag);
  if (isFirst) {
    OnAsyncSuccessEvent(currentTimeInSeconds, tag);
  } else if (isPlayerValid() && CurrentPlayer->leagues) {
    for (const auto& league : CurrentPlayer->leagues->leagueList) league->RefreshTimeRemaining();
  }
}

void QV_AsyncMultiplayer::OnCurrentTimeRequestFailedEvent(const FNException& exception, const std::string& tag) {
  if (CanAskTimeServer()) {
    // The request that has failed goes on as this one: it is neither told of nor counted anew.
    bRetryOnFailure = false;
    StartRoutine(WWWGetCurrentTime(tag));
    return;
  }
  Log(fmt::format("OnCurrentTimeRequestFailedEvent {} tag {}", exception.what(), tag));
  OnFaliure(exception, tag);
  OnCurrentTimeFailureEvent(exception.err_code, exception.err_str, tag);
  if (!IsTimerInitialized()) OnAsyncFailedEvent(exception.err_code, exception.err_str, tag);
}

void QV_AsyncMultiplayer::Update() {
  if (Input::IsKeyPressed("A")) OnPvPServerMaintenanceEvent();
  if (!QV_ServerLayer::Instance().IsEnabled) return;
  const double now = DeviceClock::Uptime();
  if (prevDeltaTime > 0) AdvanceClock(now);
  if (interval > 0 && now - prevTime > interval) {
    prevTime = now;
    IsNetworkAvailable();  // tells of a change
  }
}

void QV_AsyncMultiplayer::AdvanceClock(double now) {
  const QV_ServerLayer& settings = QV_ServerLayer::Instance();
  if (settings.IsAutoSyncTime && now - prevSyncTimeInSeconds > settings.AutoSyncDuration) {
    prevSyncTimeInSeconds = now;
    GetCurrentTime("sync");
  }
  constexpr double kStep = 0.3f;  // seconds
  const double delta = now - prevDeltaTime;
  if (delta <= kStep) return;
  prevDeltaTime = now;
  currentTimeInSeconds += delta;
  if (const auto player = CurrentPlayer) player->Update(delta);  // who hears that a league ends may log him out
}

void QV_AsyncMultiplayer::ResetClock() {
  currentTimeInSeconds = prevSyncTimeInSeconds = pauseTime = 0;
  prevDeltaTime = -1;
  bRetryOnFailure = true;
  bApplicationPaused = false;
}

void QV_AsyncMultiplayer::HandleApplicationPause(bool bPause) {
  if (!QV_ServerLayer::Instance().IsEnabled || !bIsLoggedIn || bPause == bApplicationPaused) return;
  constexpr double kLongPause = 10;  // seconds
  bApplicationPaused = bPause;
  if (bPause) {
    pauseTime = DeviceClock::Uptime();
  } else if (DeviceClock::Uptime() - pauseTime >= kLongPause) {
    GetCurrentTime("pause");
  }
}

bool QV_AsyncMultiplayer::IsNetworkAvailable() {
  const bool isAvailable = NetworkReachability() != Reachability::None;
  LogInfo("################### IsNetworkAvailable : {}", Device());
  if (interval > 0 && isAvailable != bNetworkStatus) {
    bNetworkStatus = isAvailable;
    OnNetworkEvent(isAvailable);
  }
  return isAvailable;
}

void QV_AsyncMultiplayer::OnNetworkEvent(bool bAvailable) {
  if (bAvailable) {
    OnNetworkSuccessEvent("");
  } else {
    OnNetworkFailureEvent(-10, "No network connection available.", "");
  }
}

void QV_AsyncMultiplayer::StartAutoNetworkCheck(int intervalSec) {
  if (intervalSec < 1) return;
  interval = intervalSec;
  bNetworkStatus = IsNetworkAvailable();
  OnNetworkEvent(bNetworkStatus);
  prevTime = DeviceClock::Uptime();
}

void QV_AsyncMultiplayer::StopAutoNetworkCheck() {
  interval = 0;
  bNetworkStatus = IsNetworkAvailable();
}
