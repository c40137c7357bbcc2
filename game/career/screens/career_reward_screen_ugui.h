#pragma once
#include <array>

#include "engine/core/routine.h"
#include "engine/ui/controls/button.h"
#include "engine/ui/controls/taps.h"
#include "engine/ui/image.h"
#include "engine/ui/label.h"
#include "game/career/screens/ugui_ch_fight_reward.h"
#include "game/career/screens/ugui_robot_info.h"
#include "game/menu/named_panel.h"

class Prefight3dRobots;

/// The result of a fight of the career: who has won, how both have fought, and what the player gets for it. The first
/// showing reveals it step by step; `CareerResult` counts and pays, each thing once for a fight. From here the player
/// goes on to the map, or upgrades his robot and comes back.
class CareerRewardScreen_UGUI final : public NamedPanel<eUGUIScreenPanels::CareerRewardScreenPanel> {
 public:
  // ---- As a screen. The back key does nothing here ----
  void ShowScreen(int index, int subIndex) override;
  void HideScreen() override;

  /// On to the map, as after a tap on "next".
  void ClickedNextButton();
  /// The same fight once more; it costs energy like any other. Popups lead here too.
  void RestartFightFromBuff();
  /// The player has seen the video after the fight.
  void AddFreeReward();
  /// He has bought something without leaving the screen.
  void CallbackDirectBuy();

  void Created() override;
  void Start() override;

 private:
  // ---- What it shows ----
  void UpdateStatsSection();
  void UpdateRewardSection();
  void ShowMatchResult();
  bool IsRewardWon(size_t tile) const;
  void DisplayRewardDoubler();
  /// `isDoubled`: with what the coin doubler adds, if the player had it when the result came.
  void DisplayTotalReward(bool isDoubled);
  void SetupScreenWithoutAnimation();
  /// Next and upgrade, as far as the tutorial has come.
  void SetupLBRB();
  void ShowTutorial();
  void ShowMoneyButtons();

  // ---- The reveal, see career_reward_reveal.cpp ----
  Routine Animate();
  Routine RevealStatistics();
  Routine RevealRewards();
  void ShowWhatElse();

  // ---- What it pays ----
  void GiveExperience();
  void UpdateUserdataWithDelay();

  // ---- Ways out, see career_reward_ways_out.cpp ----
  void CalllbackUpgradeBtnClicked();
  void ClickedReplayButton();
  void LoadFightAgain();

  bool is2xdoublerPurchasedBeforeResult = false;
  bool m_isShown = false;
  bool m_isLeaving = false;  // the fight begins again
  std::array<TapBlock, 2> m_untouchable;
  Ref<Prefight3dRobots> m_robots;
  std::vector<Ref<Ugui_ChFightReward>> _ChFightRewards;

  Child<Object> matchresult_section{this, "matchresult_section"};
  Child<Label> result_txt{this, "result_txt"};
  Child<Image> result_glow{this, "result_glow"};
  Child<Ugui_RobotInfo> m_PlayerRobotInfo{this, "m_PlayerRobotInfo"};
  Child<Ugui_RobotInfo> m_OpponentRobotInfo{this, "m_OpponentRobotInfo"};

  Child<Object> m_Statssection{this, "m_Statssection"};
  Child<Label> m_objFightText{this, "m_objFightText"};
  Child<Label> m_objTimeValueText{this, "m_objTimeValueText"};
  Child<Object> m_transSuccessSection{this, "m_transSuccessSection"};
  Child<Label> m_objSuccessValueText{this, "m_objSuccessValueText"};
  Child<Label> m_objOppSuccessValueText{this, "m_objOppSuccessValueText"};
  Child<Object> m_transHitSection{this, "m_transHitSection"};
  Child<Label> m_objHitValueText{this, "m_objHitValueText"};
  Child<Label> m_objOppHitValueText{this, "m_objOppHitValueText"};
  Child<Object> m_transComboSection{this, "m_transComboSection"};
  Child<Label> m_objComboValueText{this, "m_objComboValueText"};
  Child<Label> m_objOppComboValueText{this, "m_objOppComboValueText"};

  Child<Object> reward_heading{this, "reward_heading"};
  Child<Object> ft_rew_pos{this, "ft_rew_pos"};
  Child<Object> m_transRewardDoubler{this, "m_transRewardDoubler"};
  Child<Label> reward_doubler_amt{this, "reward_doubler_amt"};
  Child<Object> m_transTotalReward{this, "m_transTotalReward"};
  Child<Label> TotalRewardTxt{this, "TotalRewardTxt"};

  Child<Object> m_LB{this, "m_LB"};
  Child<Object> m_RB{this, "m_RB"};
  Child<Button> m_objNextButton{this, "m_objNextButton"};
  Child<Button> m_objUpgradeButton{this, "m_objUpgradeButton"};
  Child<Button> m_objRematchButton{this, "m_objRematchButton"};
  Child<Button> m_objPlayVideoBtn{this, "m_objPlayVideoBtn"};

  Child<Object> m_transTutorial{this, "m_transTutorial"};
  Child<Label> m_objMaxText{this, "m_objMaxText"};
  Child<Object> tut_arrow{this, "tut_arrow"};
};
