#pragma once
#include <array>

#include "engine/core/routine.h"
#include "engine/ui/controls/button.h"
#include "engine/ui/controls/taps.h"
#include "engine/ui/label.h"
#include "game/career/screens/fight_report.h"
#include "game/menu/named_panel.h"

/// The result of a fight of the career: who has won, how both have fought, and what the player gets for it. The first
/// showing reveals it step by step; `CareerResult` counts and pays, each thing once for a fight. From here the player
/// goes on to the map, or upgrades his robot and comes back.
class CareerRewardScreen_UGUI : public NamedPanel<eUGUIScreenPanels::CareerRewardScreenPanel> {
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

  void Start() override;

 protected:
  /// Next and upgrade, as far as the tutorial has come.
  virtual void SetupLBRB();
  virtual Routine RevealRewards();
  /// The coins of the prize.
  void UpdateUserdataWithDelay();
  /// What "next" does, without a page of advertisement.
  void GoOn();

  bool m_bIsFShareButtonClicked = false;  // for analytics; only the earlier screen can share

  Child<FightReport> m_report{this, "m_report"};
  Child<Object> m_transRewardDoubler{this, "m_transRewardDoubler"};
  Child<Object> m_transTotalReward{this, "m_transTotalReward"};
  Child<Object> m_RB{this, "m_RB"};
  Child<Button> m_objRematchButton{this, "m_objRematchButton"};

 private:
  // ---- What it shows ----
  void UpdateRewardSection();
  bool IsRewardWon(size_t tile) const;
  void DisplayRewardDoubler();
  /// `isDoubled`: with what the coin doubler adds, if the player had it when the result came.
  void DisplayTotalReward(bool isDoubled);
  void SetupScreenWithoutAnimation();
  void ShowTutorial();
  void ShowMoneyButtons();

  // ---- The reveal, see career_reward_reveal.cpp ----
  Routine Animate();
  void ShowWhatElse();

  void GiveExperience();

  // ---- Ways out, see career_reward_ways_out.cpp ----
  void CalllbackUpgradeBtnClicked();
  void ClickedReplayButton();
  void LoadFightAgain();
  /// What the player has bought for this one fight is gone.
  void EndBoughtStrength();

  bool is2xdoublerPurchasedBeforeResult = false;
  bool m_isShown = false;
  bool m_isLeaving = false;  // the fight begins again
  std::array<TapBlock, 2> m_untouchable;

  Child<Label> reward_doubler_amt{this, "reward_doubler_amt"};
  Child<Label> TotalRewardTxt{this, "TotalRewardTxt"};

  Child<Object> m_LB{this, "m_LB"};
  Child<Button> m_objNextButton{this, "m_objNextButton"};
  Child<Button> m_objUpgradeButton{this, "m_objUpgradeButton"};
  Child<Object> upgrade_ripple{this, "upgrade_ripple"};
  Child<Button> m_objPlayVideoBtn{this, "m_objPlayVideoBtn"};

  Child<Object> m_transTutorial{this, "m_transTutorial"};
  Child<Label> m_objMaxText{this, "m_objMaxText"};
  Child<Object> tut_arrow{this, "tut_arrow"};
};
