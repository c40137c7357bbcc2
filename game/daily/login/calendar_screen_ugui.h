#pragma once
#include "engine/ui/controls/toggle.h"
#include "game/daily/login/calendar_page.h"
#include "game/daily/login/login_reward.h"
#include "game/menu/named_panel.h"
#include "game/menu/screen_names.h"

/// The calendars of login rewards. It opens by itself when the player comes into the menu and has a reward to get,
/// which he has then already while it is revealed. The home screen's button opens it at any time.
class CalendarScreen_UGUI : public NamedPanel<eUGUIScreenPanels::DailyCalendarScreenPanel> {
 public:
  void ShowScreen(int index, int subIndex) override;
  void HideScreen() override;
  void UpdateScreen() override;
  std::string GetBackScreenName() override { return ScreenNames::TITLE; }
  int GetIndex() override { return m_iIndex; }
  int GetSubIndex() override { return m_iSubIndex; }
  bool OnBackButtonPressed() override;

  void Start() override;
  void LateUpdate() override;

 protected:
  /// Reveals what stands in `m_rewards`.
  virtual Routine Animate();
  virtual void CallbackTapToContClicked(Control&);
  /// Closes the reward of the day. After that of the special calendar comes that of the primary one.
  void HideAnim();

  Child<Object> m_rewards{this, "rewards"};

 private:
  void CheckDateFromServer();
  void SelectTab(RadioButton& tab);
  void ShowTodaysReward(const LoginReward& reward);
  Routine GoHome();
  void CallbackCalendarTypeSelected(Control& tab);
  void CallbackCloseBtnClicked(Control&);

  static inline int m_iIndex = 0, m_iSubIndex = 0;
  DateTime serverDate;
  Child<Object> m_transWaitinPopup{this, "m_transWaitinPopup"};
  Child<CalendarPage> m_transPrimaryCal{this, "m_transPrimaryCal"};
  Child<CalendarPage> m_transSpecialCal{this, "m_transSpecialCal"};
  Child<RadioButton> m_btnPrimary{this, "m_btnPrimary"};
  Child<RadioButton> m_btnSpecial{this, "m_btnSpecial"};
  Child<Button> m_btnClose{this, "m_btnClose"};

  Child<Object> m_transRewardSection{this, "m_transRewardSection"};
  Child<Label> m_txtCalType{this, "m_txtCalType"};
  Child<Label> m_txtDay{this, "todays_calendar_day"};
  Child<Button> m_btnTapToCont{this, "m_btnTapToCont"};
};
