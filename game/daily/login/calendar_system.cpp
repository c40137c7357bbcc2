#include "game/daily/login/calendar_system.h"

#include "engine/content/content_check.h"
#include "game/home/upper_home.h"
#include "game/menu/upper_menu.h"
#include "game/plugins/internet/qv_timer.h"
#include "game/rewards/reward_lines.h"
#include "game/state/labels/globals_text.h"
#include "game/state/table_lines.h"
#include "game/state/utility_tables.h"

namespace {

const bool s_answers = (
    UpperMenu::IsDailyRewardAvailable = [] { return CalendarSystem::Instance().IsDailyRewardAvailable(); },
    UpperHome::IsCalendarDataAvailable = [] { return CalendarSystem::Instance().IsCalendarDataAvailable(); }, true);

constexpr const char* kConfig = "calendar_data/calendar_config.txt";
constexpr const char* kBoxes = "calendar_data/reward_boxes.txt";
// Lines of the first table, from 1.
constexpr int kSpecial = 3, kFirstPrimary = 7;

std::string TableOf(const Calendar& calendar) { return "calendar_data/" + calendar.m_sRewardSet + ".txt"; }

/// "01_03_2024,28,3,monthly_rewards,login202403"
Calendar ReadCalendar(const TableLine& line) {
  const auto start = DateTime::Parse(line.Text(0), "d_M_yyyy");
  if (!start) throw std::runtime_error(fmt::format("\"{}\" is no day", line.Text(0)));
  Calendar calendar{.m_iDays = line.IntOrZero(1),
                    .m_iCooldownDays = line.IntOrZero(2),
                    .m_objStartDate = *start,
                    .m_sRewardSet = line.Text(3),
                    .m_sCalendarName = line.Text(4)};
  calendar.m_objExpiryDate = start->AddDays(calendar.m_iDays + calendar.m_iCooldownDays);
  return calendar;
}

void ReadCalendars(const std::function<void(Calendar, int line)>& read) {
  ReadTable(kConfig, [&read](const TableLine& line) {
    if (line.Number() == kSpecial || line.Number() >= kFirstPrimary) read(ReadCalendar(line), line.Number());
  });
}

std::vector<RewardBox> ReadBoxes() {
  std::vector<RewardBox> boxes;
  ReadTable(kBoxes, [&boxes](const TableLine& line) {
    boxes.push_back({line.Text(0), "", ReadRewards(line, 1, kBoxes)});
  });
  return boxes;
}

/// "5,Currency,coin,425", or "6,Box,BOOSTS".
RewardBox ReadDay(const TableLine& line, const std::vector<RewardBox>& boxes) {
  const auto type = line.SavedEnum<eRewardType>(1);
  if (type != eRewardType::Box) return {"NA", line.Text(0), {{type, line.Text(2), line.IntOrZero(3)}}};
  const auto box =
      std::ranges::find_if(boxes, [&line](const RewardBox& any) { return Globals::Equals(any.m_boxID, line.Text(2)); });
  if (box == boxes.end()) throw std::runtime_error(fmt::format("there is no box {}", line.Text(2)));
  return {box->m_boxID, line.Text(0), box->m_rewardItems};
}

std::vector<RewardBox> ReadDays(const Calendar& calendar, const std::vector<RewardBox>& boxes) {
  std::vector<RewardBox> days;
  const std::string table = TableOf(calendar);
  ReadTable(table, [&](const TableLine& line) { days.push_back(ReadDay(line, boxes)); });
  return days;
}

/// The day of the last reward. A wrong clock may have put it far ahead, and no reward would come until then: it becomes
/// today.
std::optional<DateTime> LastCollection(SavedValue<std::string>& saved, DateTime today) {
  const auto day = DateTime::Parse(std::string(saved), CalendarSystem::kSavedDay);
  if (!day || *day <= today.AddDays(1)) return day;
  saved = today.Text(CalendarSystem::kSavedDay);
  return today.Date();
}

const ContentQuestions s_questions([](ContentCheck& check) {
  const std::vector<RewardBox> boxes = ReadBoxes();
  std::map<std::string, size_t> days;  // by table
  ReadCalendars([&](const Calendar& calendar, int line) {
    const std::string table = TableOf(calendar);
    if (days.try_emplace(table).second) {
      for (const RewardBox& day : ReadDays(calendar, boxes)) {
        ++days[table];
        for (const RewardItem& item : day.m_rewardItems) CheckReward(check, item, {table, 0});
      }
    }
    check.Defines("login calendar", calendar.m_sCalendarName, {kConfig, line});
    if (calendar.m_iDays > 0 && days[table] != static_cast<size_t>(calendar.m_iDays)) {
      check.Complain(fmt::format("it has {} days, but {} has {}", calendar.m_iDays, table, days[table]),
                     {kConfig, line});
    }
  });
});

}  // namespace

CalendarSystem& CalendarSystem::Instance() {
  static CalendarSystem instance;
  return instance;
}

CalendarSystem::CalendarSystem() : m_listCalRewards(ReadBoxes()) {
  ReadCalendars([this](Calendar calendar, int line) {
    if (line == kSpecial) {
      m_objSpecialCalendar = std::move(calendar);
    } else {
      m_listPrimaryCalendar.push_back(std::move(calendar));
    }
  });
}

std::vector<RewardBox> CalendarSystem::ReadSet(const Calendar& calendar) const {
  return ReadDays(calendar, m_listCalRewards);
}

DateTime CalendarSystem::Today() { return QVTimer::Instance()->CurrentDateTime().Date(); }

bool CalendarSystem::IsDailyRewardAvailable() {
  return Utility::CheckInternetConnection() &&
         (IsSpecialCalendarAvailable(Today(), false) || IsPrimaryCalAvailable(Today(), false));
}

bool CalendarSystem::IsCalendarDataAvailable() {
  IsPrimaryCalAvailable(Today(), false);
  return m_objPrimaryCalendar.has_value();
}

bool CalendarSystem::IsSpecialCalendarAvailable(DateTime serverDate, bool UpdateValues) {
  const Calendar& calendar = m_objSpecialCalendar;
  if (calendar.m_iDays <= 0 || !calendar.IsActive(serverDate)) return false;
  if (UpdateValues) m_listSpecialCalendarSet = ReadSet(calendar);
  const auto collected = LastCollection(m_sSpecialCalCollectDate, serverDate);
  const bool isBegun = collected && calendar.IsActive(*collected);  // else that was another one
  if (isBegun && serverDate <= *collected) return false;
  if (UpdateValues) m_sSpecialCalCurrDay = isBegun ? m_sSpecialCalCurrDay + 1 : 0;
  return true;
}

bool CalendarSystem::IsPrimaryCalAvailable(DateTime serverDate, bool UpdateValues) {
  m_objPrimaryCalendar.reset();
  for (const Calendar& calendar : m_listPrimaryCalendar) {
    if (calendar.IsActive(serverDate)) m_objPrimaryCalendar = calendar;
  }
  if (!m_objPrimaryCalendar) return false;
  if (UpdateValues) m_listPrimaryCalendarSet = ReadSet(*m_objPrimaryCalendar);
  const auto collected = LastCollection(m_sPrimaryCalCollectDate, serverDate);
  if (collected && serverDate <= *collected) return false;
  if (!UpdateValues) return true;
  const std::string& name = m_objPrimaryCalendar->m_sCalendarName;
  m_sPrimaryCalCurrDay = collected && Globals::Equals(std::string(m_iCurrentCal), name) ? m_sPrimaryCalCurrDay + 1 : 0;
  m_iCurrentCal = name;
  return true;
}
