#include "game/state/globals_player.h"

#include <charconv>

#include "engine/app/device_clock.h"
#include "game/state/clock/server_timer.h"
#include "game/state/game_debug.h"
#include "game/state/globals.h"
#include "game/state/labels/globals_text.h"
#include "game/state/save/save_keys.h"
#include "game/state/save/saved_time.h"
#include "game/state/upper_game.h"

namespace {

/// No time at all without a stored one, and for one that is still to come.
TimeSpan SinceTicks(const std::string& ticks) {
  const int64_t start = ticks.empty() ? 0 : Globals::ConvertToLong(ticks);
  return start <= 0 ? TimeSpan() : std::max(Globals::GetDateTime() - DateTime(start), TimeSpan());
}

/// Minutes by which the save's local time is ahead of universal time.
SavedValue<std::string> s_zone("TimerZone");
constexpr int kFarthestZone = 14 * 60;

/// Nothing for a save without it, and for what no place on earth has: no timer would end any more, or all at once.
std::optional<int> ReadZone() {
  const std::string text = s_zone;
  const char* end = text.data() + text.size();
  int minutes = 0;
  const auto result = std::from_chars(text.data(), end, minutes);
  const bool isZone = result.ec == std::errc() && result.ptr == end && std::abs(minutes) <= kFarthestZone;
  return isZone ? std::optional(minutes) : std::nullopt;
}

DateTime ToTimeOfSave(DateTime utc) {
  static int s_readSave = 0;
  static TimeSpan s_ahead;
  const int save = CustomPlayerPref::SaveNumber();
  if (std::exchange(s_readSave, save) != save) {
    std::optional<int> minutes = ReadZone();
    if (!minutes) {  // then it goes on by the time of this device
      minutes = static_cast<int>((utc.UtcToLocal() - utc).TotalMinutes());
      s_zone = std::to_string(*minutes);
    }
    s_ahead = TimeSpan::Minutes(*minutes);
  }
  return utc + s_ahead;
}

int MinutesSince(const char* key) {
  return static_cast<int>(SinceTicks(CustomPlayerPref::GetString(key)).TotalMinutes());
}

}  // namespace

SavedValue<int> Globals::UserSessions(PlayerPrefData::key_UserSessions);
int Globals::UserSpentMoney() { return CustomPlayerPref::GetInt(PlayerPrefData::key_TotalSumSpent); }
int Globals::UserMaxIAP() { return CustomPlayerPref::GetInt(PlayerPrefData::key_MaxSumSpent); }

// ---- Clocks ----

DateTime Globals::GetDateTime() { return ToTimeOfSave(DeviceClock::TrustedUtcNow()); }
DateTime Globals::GetDateTime_NoPlugin() { return ToTimeOfSave(DeviceClock::UtcNow()); }
int64_t Globals::TimeInSeconds() { return ServerTimer::Instance()->GetEpochCurrentTime(); }

double Globals::InstallDays() {
  const std::string installed = CustomPlayerPref::GetString(PlayerPrefData::Key_InstalledDate);
  if (installed.empty()) return 0;
  const DateTime then = DateTime::FromUnixSeconds(static_cast<double>(ConvertToLong(installed)));
  const TimeSpan since = DeviceClock::TrustedUtcNow() - then;
  QV::Debug::Debug::Log("Install Days :: TotalDays--> {0}  TotalHours-->{1}  TotalMinutes-->{2}  TotalSeconds-->{3}",
                        since.TotalDays(), since.TotalHours(), since.TotalMinutes(), since.TotalSeconds());
  return std::round(since.TotalDays()) + 0.0;  // the clock that set the date may be a blink ahead: no "-0"
}

// ---- Advertisements ----

void Globals::SetAdTime() {
  if (CustomPlayerPref::GetString(PlayerPrefData::key_LastAdShowTimeInterval).empty()) ResetLastAdTime();
}

void Globals::ResetLastAdTime() {
  CustomPlayerPref::SetTime(PlayerPrefData::key_LastAdShowTimeInterval, GetDateTime());
}

int Globals::GetCurrentAdTime() { return MinutesSince(PlayerPrefData::key_LastAdShowTimeInterval); }

float Globals::GetTotalMinutesFromGameLaunch() {
  return static_cast<float>(MinutesSince(PlayerPrefData::key_LaunchTimeInterval));
}

bool Globals::CanStartShowingAd() { return GetTotalMinutesFromGameLaunch() >= static_cast<float>(TimeinMinutes); }

bool Globals::CanShowAdTimeIntervalOver() { return GetCurrentAdTime() >= m_iAddTimeInterval && CanStartShowingAd(); }

bool Globals::bIsAdMonetizationActive() {
  const UpperGame::Progress progress = UpperGame::GetProgress();
  return progress.tier == 0 ? progress.fightIndex > 2 : progress.tier == 1 || progress.tier == 2;
}

// ---- The start before this one ----

std::string Globals::ReadSRSLastLoginTime() {
  return CustomPlayerPref::GetString(PlayerPrefData::Key_TimeSinceLastLoginTicks);
}

void Globals::SaveSRSLastLoginTime() {
  CustomPlayerPref::SetTime(PlayerPrefData::Key_TimeSinceLastLoginTicks, GetDateTime());
}

int Globals::GetSRSLastLoginTime() { return static_cast<int>(SinceTicks(m_sLastLoginTime).TotalHours()); }
