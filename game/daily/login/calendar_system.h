#pragma once
#include <optional>
#include <vector>

#include "game/daily/login/calendar.h"
#include "game/state/purse/reward_box.h"
#include "game/state/save/saved_value.h"

/// The calendars that reward the player for each day on which he comes back: a primary one for every month, and before
/// it, while it runs, a special one. Missed days skip no reward. `ClaimLoginReward` pays; the calendar's screen shows
/// them.
///
/// Dates are days of UTC by the trusted clock. Main thread only.
class CalendarSystem {
 public:
  static CalendarSystem& Instance();
  static DateTime Today();

  // ---- What is due; these two write nothing to the save, unless a wrong clock has spoiled it ----
  /// Either calendar has a reward that the player has not got today.
  bool IsDailyRewardAvailable();
  /// A primary calendar runs today.
  bool IsCalendarDataAvailable();

  // Whether a calendar has a reward for that day. `UpdateValues` moves the player on to it: once for each collection,
  // the special calendar first.
  bool IsSpecialCalendarAvailable(DateTime serverDate, bool UpdateValues);
  bool IsPrimaryCalAvailable(DateTime serverDate, bool UpdateValues);

  // ---- The calendars, as the last check has found them ----
  std::optional<Calendar> m_objPrimaryCalendar;
  Calendar m_objSpecialCalendar;
  /// A box for each day, with the day's label as its type. The last one is the grand reward.
  std::vector<RewardBox> m_listPrimaryCalendarSet, m_listSpecialCalendarSet;

  // ---- The player's way through them ----
  static inline SavedValue<std::string> m_iCurrentCal{"CurrPrimaryCalendar"};
  /// "2024-3-7"; empty before the first reward.
  static inline SavedValue<std::string> m_sPrimaryCalCollectDate{"PrimaryCalCollectDate"},
      m_sSpecialCalCollectDate{"SpecialCalCollectDate"};
  static constexpr char kSavedDay[] = "yyyy-M-d";
  /// The place of the last reward in its list. It goes on when all are collected.
  static inline SavedValue<int> m_sPrimaryCalCurrDay{"PrimaryCalCurrDay"}, m_sSpecialCalCurrDay{"SpecialCalCurrDay"};

 private:
  CalendarSystem();
  std::vector<RewardBox> ReadSet(const Calendar& calendar) const;

  std::vector<Calendar> m_listPrimaryCalendar;
  std::vector<RewardBox> m_listCalRewards;
};
