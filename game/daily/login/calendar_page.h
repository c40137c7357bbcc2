#pragma once
#include "engine/ui/controls/button.h"
#include "engine/ui/controls/scroll_list.h"
#include "engine/ui/label.h"
#include "game/daily/login/calendar.h"
#include "game/rewards/reward_badge.h"

/// One day of a login calendar: what it brings, and whether the player has it. A tap tells more.
class CalendarDay final : public Component {
 public:
  /// `number` is the one that the player reads. The grand reward is the calendar's last day.
  void Show(const RewardBox& reward, int number, bool isClaimed, bool isSpecial, bool isLastDay);

  void Created() override;

 private:
  void CallBackCalendarRewardClicked(Control&);

  RewardBox m_reward;
  int m_number = 1;
  bool m_isSpecial = false;
  bool m_isLastDay = false;
  Child<Button> reward_bg{this, "reward_bg"};
  Child<Label> calendar_day{this, "calendar_day"};
  Child<RewardBadge> reward_img{this, "reward_img"};
  Child<Label> reward_qty{this, "reward_qty"};
  Child<Object> special_edge{this, "special_edge"};
  Child<Object> claimed_section{this, "claimed_section"};
};

/// One of the two login calendars on their screen: its days, the grand reward beside them, and the time until the next
/// day.
class CalendarPage final : public Component {
 public:
  bool IsRunning(DateTime today) const;
  void Show(DateTime today);
  /// The number that the player reads for a day of the calendar, which counts from 1.
  int NumberOf(int day) const { return m_firstDay + day - 1; }
  /// Brings the player's day into view.
  void UpdateScrollValue();

  void Describe(Members& m) override;
  void LateUpdate() override;

 private:
  const Calendar* Dates() const;
  const std::vector<RewardBox>& Rewards() const;
  int CurrentDay() const;
  void ShowDay(Object& slot, int place) const;

  bool m_isSpecial = false;
  int m_firstDay = 1;
  DateTime m_today;
  Child<ScrollList> m_days{this, "days"};
  Child<Object> m_grandReward{this, "grand_reward"};
  Child<Label> m_txtRemDays{this, "remaining_days"};
  Child<Label> m_txtRemTimer{this, "remaining_time"};
};
