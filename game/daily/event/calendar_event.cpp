#include "game/daily/event/calendar_event.h"

#include "game/daily/event/calendar_event_history.h"
#include "game/state/clock/server_timer.h"
#include "game/state/labels/globals_text.h"
#include "game/state/save/custom_player_pref.h"
#include "game/state/table_lines.h"
#include "game/state/utility_events.h"
#include "game/state/utility_tables.h"
#include "game/utils/qv_json_helper.h"

using enum CalenderRewardClaimStatus;
using namespace CalendarEventKeys;

namespace {

/// In the save, by the number of the status.
constexpr std::string_view kCodes[] = {"L", "UL", "UC", "C", "T"};

DateTime Now() { return ServerTimer::Instance()->GetEpochCurrentDateTime(); }

/// Empty for "null", too.
std::string ReadPictureName(const std::string& name) { return Globals::IsNullorEmpty(name) ? "" : name; }

/// "Cash|50"
void ReadPrice(const std::string& text, CalendarRewardData& day) {
  const TableLine price(text, 0, '|');
  if (price.Text(0) == "Cash") day.priceType = eStoreType::CASH;
  day.priceValue = price.Int(1);
}

/// By the numbers of the days.
std::map<int, int> ReadCounts(const std::string& key) {
  const std::string json = CustomPlayerPref::GetString(key);
  return json.empty() ? std::map<int, int>()
                      : QVJsonHelper::Deserialize<std::map<int, int>>(json).value_or(std::map<int, int>());
}

}  // namespace

// ---- The tables ----

CalendarRewardData::CalendarRewardData(const TableLine& line)
    : reward{line.Enum<eRewardType>(1), line.Text(2), line.IntOrZero(3)},
      objectiveId(line.Int(4)),
      iWatchAdLimit(line.Int(5)) {
  line.Int(0);  // the day's number, which follows from its place
  if (line.Count() > 6) ReadPrice(line.Text(6), *this);
}

CalendarEvent::CalendarEvent(const TableLine& line)
    : TimedEvent(line, 3, 10), iBufferDays(line.IntOrZero(5)), iUnlockTokenLimit(line.IntOrZero(6)) {
  line.Text(7);  // the earliest tables had no such column, and no pictures
  if (line.Count() == 8) return;
  CalendarBGImage = ReadPictureName(line.Text(8));
  CalendarGrandRwdImage = ReadPictureName(line.Text(9));
}

void CalendarEvent::ReadDailyRewardData() {
  dailyRewardData = ReadRecords<CalendarRewardData>("calendar_event/" + table + ".txt");
}

// ---- Times and days ----

bool CalendarEvent::IsOpen() const {
  if (!IsEventActive()) return false;
  return IsParticipated() || Now() < endTime.AddDays(-iBufferDays);
}

int CalendarEvent::CurrentDay() const { return IsEventActive() ? (Now() - startTime).Days() + 1 : 1; }

const CalendarRewardData* CalendarEvent::GetRewardDataForDay(int day) const {
  return day >= 1 && day <= DayCount() ? &dailyRewardData[static_cast<size_t>(day - 1)] : nullptr;
}

// ---- The player's way ----

std::vector<CalenderRewardClaimStatus> CalendarEvent::Statuses() const {
  std::vector<CalenderRewardClaimStatus> statuses(dailyRewardData.size(), LOCKED);
  const std::vector<std::string> codes = Globals::Split(CustomPlayerPref::GetString(eventId + kStatus), '-');
  for (size_t i = 0; i < std::min(statuses.size(), codes.size()); ++i) {
    const auto* code = std::ranges::find(kCodes, codes[i]);
    if (code != std::end(kCodes)) statuses[i] = static_cast<CalenderRewardClaimStatus>(code - kCodes);
  }
  return statuses;
}

CalenderRewardClaimStatus CalendarEvent::GetClaimStatus(int day) const {
  return GetRewardDataForDay(day) ? Statuses()[static_cast<size_t>(day - 1)] : LOCKED;
}

void CalendarEvent::SetClaimStatus(int day, CalenderRewardClaimStatus status) {
  if (!GetRewardDataForDay(day)) return;
  std::vector<CalenderRewardClaimStatus> statuses = Statuses();
  statuses[static_cast<size_t>(day - 1)] = status;
  std::string codes;
  for (const CalenderRewardClaimStatus each : statuses) {
    codes += fmt::format("{}{}", codes.empty() ? "" : "-", kCodes[static_cast<size_t>(each)]);
  }
  CustomPlayerPref::SetString(eventId + kStatus, codes, true);
}

std::optional<int> CalendarEvent::FindDay(CalenderRewardClaimStatus status) const {
  const auto statuses = Statuses();
  const auto found = std::ranges::find(statuses, status);
  return found == statuses.end() ? std::nullopt : std::optional(static_cast<int>(found - statuses.begin()) + 1);
}

int CalendarEvent::CountDays(CalenderRewardClaimStatus status) const {
  return static_cast<int>(std::ranges::count(Statuses(), status));
}

int CalendarEvent::ReachableDay() const {
  const int reached = CountDays(CLAIMED) + CountDays(UNCLAIMED) + CountDays(UNLOCKED);
  const int earlyToday = iUnlockTokenLimit - ObjectiveUnlockTokenCount();
  const int datesLeft = (endTime.AddSeconds(-1).Date() - Now().Date()).Days();
  return std::min(reached + earlyToday + datesLeft * (1 + iUnlockTokenLimit), DayCount());
}

int CalendarEvent::GetCount(const char* record, int day) const {
  const auto counts = ReadCounts(eventId + record);
  const auto found = counts.find(day);
  return found == counts.end() ? 0 : found->second;
}

void CalendarEvent::SetCount(const char* record, int day, int count) {
  auto counts = ReadCounts(eventId + record);
  counts[day] = count;
  CustomPlayerPref::SetString(eventId + record, QVJsonHelper::Serialize(counts), true);
}

int CalendarEvent::GetObjProgressCount(int day) const { return GetCount(kObjectiveProgress, day); }
void CalendarEvent::SetObjProgressCount(int day, int count) { SetCount(kObjectiveProgress, day, count); }
int CalendarEvent::GetWatchAdCount(int day) const { return GetCount(kObjectiveWatchAdCount, day); }
void CalendarEvent::SetWatchAdCount(int day, int count) { SetCount(kObjectiveWatchAdCount, day, count); }

int CalendarEvent::ObjectiveUnlockTokenCount() const {
  return CustomPlayerPref::GetInt(eventId + kDayUnlockTokenCount);
}
void CalendarEvent::SetObjectiveUnlockTokenCount(int count) {
  CustomPlayerPref::SetInt(eventId + kDayUnlockTokenCount, count, true);
}

bool CalendarEvent::IsParticipated() const { return CustomPlayerPref::HasKey(eventId + kParticipationTime); }

DateTime CalendarEvent::LastParticipatedDate() const {
  return DateTime::Parse(CustomPlayerPref::GetString(eventId + kLastParticipateDate)).value_or(DateTime());
}

void CalendarEvent::Participate() {
  const std::string now = Now().Text();  // in the same form on all devices, as the save goes from one to the next
  if (!IsParticipated()) {
    CustomPlayerPref::SetString(eventId + kParticipationTime, now, true);
    CalendarEventHistory::AddData(eventId, endTime);
  }
  CustomPlayerPref::SetString(eventId + kLastParticipateDate, now, true);
}
