#pragma once
#include "engine/core/routine.h"
#include "engine/tween/tween.h"
#include "engine/ui/controls/button.h"
#include "engine/ui/controls/scroll_list.h"
#include "engine/ui/label.h"
#include "game/daily/login/daily_reward_card.h"
#include "game/daily/login/daily_rewards.h"
#include "game/menu/i_screen.h"
#include "game/menu/popup_message_screen.h"
#include "game/menu/screen_names.h"
#include "game/menu/widgets/spark_burst.h"

/// The rewards for coming back on consecutive days: that of today, the next ones and a milestone to look forward to. It
/// leads home when the player has got today's. No button leads here, as players have the login calendar: see it with
/// `./run --screen daily_reward_screen`.
class DailyRewardScreen final : public PopupMessageScreen, public IScreen {
 public:
  void ShowScreen(int index, int subIndex) override;
  void HideScreen() override;
  std::string GetBackScreenName() override { return ScreenNames::TITLE; }
  int GetIndex() override { return m_iIndex; }
  int GetSubIndex() override { return m_iSubIndex; }
  /// The back key.
  void ShowExitConfirmation();
  void UpdateMilestonesData() { m_rewards.UpdateMilestonesData(); }

  void Describe(Members& m) override;
  void Start() override;

 private:
  Routine CheckDateFromServer();
  void UpdateScreenData();
  void DisplayLocalizedText();
  void DisplayTodaysReward(int day);
  void DisplayMilestoneReward(int day);
  void CollectReward(Control&);
  Routine animate();
  Routine animate_collection();

  static inline int m_iIndex = 0, m_iSubIndex = 0;
  DailyRewards m_rewards;
  float maxTimeOut = 10;  // seconds
  DateTime serverDate;
  RoutineHandle m_entrance;
  std::vector<TweenHandle> m_endless;  // what turns and glows until the screen closes
  Ref<Object> m_todaysCard;

  Child<Object> waiting_popup_bg{this, "waiting_popup_bg"};
  Child<Object> content{this, "content"};
  Child<Object> todays_reward{this, "todays_reward"};
  Child<Object> todays_reward_bg{this, "todays_reward_bg"};
  Child<Object> todays_reward_text{this, "todays_reward_text"};
  Child<Label> header_txt{this, "header_txt"};
  Child<Label> desc_txt{this, "desc_txt"};
  Child<Button> collect_button{this, "collect_button"};
  Child<Object> collectcta_btn{this, "collectcta_btn"};
  Child<SparkBurst> blast{this, "blast"};
  Child<Object> daily_reward{this, "daily_reward"};
  Child<Object> daily_reward_bg{this, "daily_reward_bg"};
  Child<Object> list{this, "list"};
  Child<ScrollList> dailyRewardsScrollList{this, "dailyRewardsScrollList"};
  Child<Object> milestone_reward{this, "milestone_reward"};
  Child<Object> dots[3] = {{this, "dot1"}, {this, "dot2"}, {this, "dot3"}};
};
