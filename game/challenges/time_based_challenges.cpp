#include "game/challenges/time_based_challenges.h"

#include "engine/content/text_file.h"
#include "engine/storage/preferences.h"
#include "game/challenges/ch_tutorial.h"
#include "game/home/upper_home.h"
#include "game/menu/upper_menu.h"
#include "game/menu/widgets/challenge_timer.h"
#include "game/plugins/notifications/qv_push_notification.h"
#include "game/state/globals_player.h"
#include "game/state/labels/globals_text.h"
#include "game/state/save/save_keys.h"
#include "game/state/save/saved_time.h"
#include "game/state/save/saved_value.h"
#include "game/state/table_lines.h"

using namespace PlayerPrefData;

namespace {

constexpr const char* kTable = "data/timeBasedChallenges";
constexpr int kFirstNotification = 9890;
const DateTime kGameIsOut(2024, 1, 1);
constexpr std::string_view kNotPaying = "TIME_NPU", kPaying = "TIME_PU";
constexpr const char* kWeekdays[] = {"Sunday", "Monday", "Tuesday", "Wednesday", "Thursday", "Friday", "Saturday"};

/// The one that the player was given last.
SavedValue<std::string> s_activeChallengeId(Key_TIMEBASED_ACTIVE_CHALLENGE_ID);

std::string Key(const char* record, int slot) { return record + std::to_string(slot); }

int ReadWeekday(const TableLine& line) {
  const auto day = std::ranges::find(kWeekdays, line.Text(1));
  return day == std::end(kWeekdays) ? line.Int(1) : static_cast<int>(day - std::begin(kWeekdays));
}

/// "RC1_TIME_NPU_W1" and "RC1_TIME_PU_W1": the same time, for those who have paid and those who haven't.
bool IsSameChallengeFromDifferentGroup(const std::string& one, const std::string& other) {
  const std::vector<std::string> a = Globals::Split(one, '_'), b = Globals::Split(other, '_');
  return a.size() > 3 && b.size() > 3 && a[3] == b[3] && a[2] != b[2];
}

const bool s_answers = [] {
  // The menu starts anew after each fight.
  UpperMenu::OnStarted.Add([] {
    if (!ChTutorial::IsPrefightOver) return;
    TimeBasedChallenges& times = TimeBasedChallenges::Instance();
    if (!times.AreTimesFixed()) times.SetTimeBasedChallenges();
    times.StopSpamming();
  });
  UpperHome::ProcessTimeBasedChallenges = [] { return TimeBasedChallenges::Instance().ProcessTimeBasedChallenges(); };
  UpperHome::IsChallengeToBeAnnounced = [](const std::string& id) {
    const TimeBasedChallenges& times = TimeBasedChallenges::Instance();
    const int slot = times.GetChallengeIndex(id);
    return slot >= 0 && times.IsChallengeTimerActivatedStatus(slot) == TimeBasedChallenges::Seen;
  };
  ChallengeTimer::GetChallengeEndTimeTicks = [](int slot) {
    return TimeBasedChallenges::Instance().GetChallengeEndTime(slot).value_or(DateTime()).Ticks();
  };
  return true;
}();

}  // namespace

TimeBasedChallenges& TimeBasedChallenges::Instance() {
  static TimeBasedChallenges instance(LoadText(kTable).value_or(""));
  return instance;
}

TimeBasedChallenges::TimeBasedChallenges(std::string_view timetable) {
  const struct {
    std::string_view name;
    int& value;
    int least, most;
  } kSettings[] = {
      {"StartChallengesAfterXDays", m_StartChallengesAfterXDay, 0, 365},
      {"StartTime24Hrs", m_StartTimeForADay, 0, 23},
      {"DayOfWeekend", WeekDayChallengeDay, 0, 6},
      {"EndTimeForChallengesAfterXDays", m_EndTimeForChallengesAfterXDays, 1, 8760},
      {"EndTimeForWeekendChallenge", m_EndTimeForWeekendChallenge, 1, 8760},
      {"IntervalBetweenXDaysAndWeekend", m_MinIntervalDays, 0, 7},
  };
  ReadTable(kTable, timetable, [&](const TableLine& line) {
    const std::string& name = line.Text(0);
    for (const auto& setting : kSettings) {
      if (name.find(setting.name) == name.npos) continue;
      const int value = &setting.value == &WeekDayChallengeDay ? ReadWeekday(line) : line.Int(1);
      if (value < setting.least || value > setting.most) {
        throw std::runtime_error(fmt::format("it must be from {} to {}", setting.least, setting.most));
      }
      setting.value = value;
      return;
    }
    if (name.find(kNotPaying) != name.npos) {
      m_NPUTimeBasedChallenges.push_back(name);
    } else if (name.find(kPaying) != name.npos) {
      m_PUTimeBasedChallenges.push_back(name);
    }
  });
}

const std::vector<std::string>& TimeBasedChallenges::ListFor(bool isPaying) const {
  return isPaying ? m_PUTimeBasedChallenges : m_NPUTimeBasedChallenges;
}

// ---- In the save ----

std::optional<DateTime> TimeBasedChallenges::GetChallengeStartTime(int slot) const {
  return CustomPlayerPref::GetTime(Key(Key_TIMEBASED_CHALLENGE_START_TIME, slot));
}
std::optional<DateTime> TimeBasedChallenges::GetChallengeEndTime(int slot) const {
  return CustomPlayerPref::GetTime(Key(Key_TIMEBASED_CHALLENGE_END_TIME, slot));
}

bool TimeBasedChallenges::IsChallengeExpired(int slot) const {
  return CustomPlayerPref::GetInt(Key(Key_TIMEBASED_CHALLENGE_EXPIRED, slot)) != 0;
}
static void Expire(int slot) { CustomPlayerPref::SetInt(Key(Key_TIMEBASED_CHALLENGE_EXPIRED, slot), 1, true); }

TimeBasedChallenges::TimerActivated TimeBasedChallenges::IsChallengeTimerActivatedStatus(int slot) const {
  return static_cast<TimerActivated>(CustomPlayerPref::GetInt(Key(Key_TIMEBASED_CHALLENGE_TIMER_ACTIVATED, slot)));
}
void TimeBasedChallenges::SetChallengeTimerActivated(int slot, TimerActivated activated) {
  CustomPlayerPref::SetInt(Key(Key_TIMEBASED_CHALLENGE_TIMER_ACTIVATED, slot), activated, true);
}

// ---- Fixing the times ----

static void Schedule(int slot, DateTime start, int hours) {
  CustomPlayerPref::SetTime(Key(Key_TIMEBASED_CHALLENGE_START_TIME, slot), start);
  CustomPlayerPref::SetTime(Key(Key_TIMEBASED_CHALLENGE_END_TIME, slot), start.AddHours(hours));
  for (const char* record : {Key_TIMEBASED_CHALLENGE_EXPIRED, Key_TIMEBASED_CHALLENGE_TIMER_ACTIVATED}) {
    CustomPlayerPref::SetInt(Key(record, slot), 0, true);  // of times under a wrong clock
  }
  QVPushNotification::CancelLocalNotification(kFirstNotification + slot);  // an old version had reminders
}

/// Not when that was done under a wrong clock: one that was far ahead, or one of years in which there was no such game.
/// They would never begin, or be over.
bool TimeBasedChallenges::AreTimesFixed() const {
  const std::optional<DateTime> first = GetChallengeStartTime(0);
  const DateTime now = Globals::GetDateTime_NoPlugin();
  return first && *first <= now.Date().AddDays(m_StartChallengesAfterXDay + 2) &&
         (*first >= kGameIsOut || now < kGameIsOut);
}

void TimeBasedChallenges::SetTimeBasedChallenges() {
  const Preferences::Hold together(Preferences::Shared());
  SetXDayChallengeFromLaunch();
  SetAllWeekEndChallenges();
}

void TimeBasedChallenges::SetXDayChallengeFromLaunch() {
  const DateTime today = Globals::GetDateTime_NoPlugin().Date();
  Schedule(0, today.AddDays(m_StartChallengesAfterXDay).AddHours(m_StartTimeForADay), m_EndTimeForChallengesAfterXDays);
}

void TimeBasedChallenges::SetAllWeekEndChallenges() {
  const DateTime end = GetChallengeEndTime(0).value_or(DateTime());
  int days = DaysLeftWeekend(end.DayOfWeek());
  if (days < m_MinIntervalDays) days += 7;
  const DateTime first = end.Date().AddDays(days).AddHours(m_StartTimeForADay);
  for (int slot = 1; slot < kSlots; ++slot) {
    Schedule(slot, first.AddDays(7 * (slot - 1)), m_EndTimeForWeekendChallenge);
  }
}

/// From 1 to 7.
int TimeBasedChallenges::DaysLeftWeekend(int weekday) const {
  const int days = WeekDayChallengeDay - weekday;
  return days < 1 ? days + 7 : days;
}

// ---- What can be played ----

void TimeBasedChallenges::StopSpamming() {
  const DateTime now = Globals::GetDateTime_NoPlugin();
  for (int slot = 0; slot < kSlots; ++slot) {
    const bool hasBegun = IsChallengeTimerActivatedStatus(slot) != NeverSeen && !IsChallengeExpired(slot);
    if (hasBegun && GetChallengeStartTime(slot).value_or(now) > now) Expire(slot);
  }
}

std::string TimeBasedChallenges::ProcessTimeBasedChallenges() {
  StopSpamming();
  if (!GetChallengeStartTime(0)) return {};
  if (!IsChallengeExpired(0)) return CheckSlot(0);
  for (int slot = 1; slot < kSlots; ++slot) {
    if (IsChallengeExpired(slot)) continue;
    if (std::string id = CheckSlot(slot); !id.empty()) return id;
  }
  return {};
}

/// The challenge of that time if it is open. What is over expires here.
std::string TimeBasedChallenges::CheckSlot(int slot) {
  const DateTime now = Globals::GetDateTime_NoPlugin();
  const DateTime end = GetChallengeEndTime(slot).value_or(DateTime());
  if (end < now) Expire(slot);
  if (GetChallengeStartTime(slot).value_or(now) >= now || now >= end) return {};

  const std::vector<std::string>& list = ListFor(Globals::UserSpentMoney() >= 1);
  if (slot >= std::ssize(list)) return {};
  std::string id = list[static_cast<size_t>(slot)];
  // Who begins to pay in the middle of it keeps the challenge that he has.
  const std::string active = s_activeChallengeId;
  if (IsSameChallengeFromDifferentGroup(id, active)) {
    id = active;
  } else {
    s_activeChallengeId = id;
  }
  if (IsChallengeTimerActivatedStatus(slot) == NeverSeen) SetChallengeTimerActivated(slot, Seen);
  return id;
}

int TimeBasedChallenges::GetChallengeIndex(std::string_view id) const {
  const bool isPaying = id.find(kNotPaying) == id.npos;
  if (isPaying && id.find(kPaying) == id.npos) return -1;
  const std::vector<std::string>& list = ListFor(isPaying);
  const auto found = std::ranges::find_if(list, [id](const std::string& each) { return each.find(id) != each.npos; });
  const auto slot = found - list.begin();
  return slot < std::min<std::ptrdiff_t>(kSlots, std::ssize(list)) ? static_cast<int>(slot) : -1;
}

bool TimeBasedChallenges::IsTimeUp(std::string_view id) const {
  if (id.find("TIME") == id.npos) return false;
  const int slot = GetChallengeIndex(id);
  return slot < 0 || IsChallengeExpired(slot) ||
         GetChallengeEndTime(slot).value_or(DateTime()) <= Globals::GetDateTime_NoPlugin();
}
