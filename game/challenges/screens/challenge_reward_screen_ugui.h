#pragma once
#include <array>

#include "engine/core/routine.h"
#include "engine/ui/controls/button.h"
#include "engine/ui/controls/taps.h"
#include "game/career/screens/fight_report.h"
#include "game/challenges/screens/ugui_grand_reward_popup.h"
#include "game/menu/named_panel.h"

/// The result of a challenge's fight: who has won, and which objectives the player has met. The first showing reveals
/// it, while `ChallengeResult` pays, step by step. From here the player fights once more, upgrades his robot and comes
/// back, or returns to the challenge.
class ChallengeRewardScreen_UGUI : public NamedPanel<eUGUIScreenPanels::ChallengeRewardScreenPanel> {
 public:
  void ShowScreen(int index, int subIndex) override;
  void HideScreen() override;
  void HandleBackKey();

  void Start() override;

 private:
  void ShowLostCause();
  /// Rematch, unless there is nothing more to win in this fight.
  void ShowRematch();
  void ShowWaysOut();
  void ShowWhatElse();

  /// The fight has brought some: shows them, and milestones that they have reached.
  void ShowDailyPoints();
  Routine Animate();
  Routine RevealRewards();

  void ClickedReplayButton();
  void CalllbackUpgradeBtnClicked();

  bool m_isShown = false;
  bool m_isRobotDuplicated = false;       // the grand reward; told when its popup closes
  std::array<TapBlock, 2> m_untouchable;  // the fight begins again

  Child<FightReport> m_report{this, "m_report"};
  Child<Object> lost_cause{this, "lost_cause"};
  Child<Object> m_trans_DC_ft_reward{this, "m_trans_DC_ft_reward"};
  Child<Label> m_ModLoseCause{this, "m_ModLoseCause"};
  Child<Label> rewardvalue_text{this, "rewardvalue_text"};
  Child<Button> m_objRematchButton{this, "m_objRematchButton"};
  Child<Object> RematchBtnCta{this, "RematchBtnCta"};
  Child<Button> m_objUpgradeButton{this, "m_objUpgradeButton"};
  Child<Button> m_objNextButton{this, "m_objNextButton"};
  Child<Object> NextBtnCta{this, "NextBtnCta"};
  Child<UGUI_GrandRewardPopup> grandRewardPopup{this, "grandRewardPopup"};
};
