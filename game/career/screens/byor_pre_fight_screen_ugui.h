#pragma once
#include <array>

#include "engine/ui/controls/button.h"
#include "engine/ui/controls/taps.h"
#include "engine/ui/controls/toggle.h"
#include "engine/ui/image.h"
#include "engine/ui/label.h"
#include "game/career/screens/ugui_ch_fight_reward.h"
#include "game/career/screens/ugui_robot_info.h"
#include "game/menu/named_panel.h"

class Prefight3dRobots;
class Tween;

/// The last screen before a fight of the career: both robots face to face, how hard it will be, and what there is to win.
/// The player can still take a boost or upgrade. The map has chosen the fight; the fight button takes the energy and
/// loads the arena, unless a popup comes between.
class ByorPreFightScreen_UGUI final : public NamedPanel<eUGUIScreenPanels::ByorPreFightScreenPanel> {
 public:
  /// Where the needle stands: 0 for a walk-over, 0.5 for robots of one rank, 1 for an opponent out of reach. Elements
  /// count.
  static float GetPointerValue(const RobotInfo& player, const RobotInfo& opponent);

  // ---- As a screen ----
  void ShowScreen(int index, int subIndex) override;
  void HideScreen() override;
  void UpdateScreen() override;
  std::string GetBackScreenName() override;

  void HandleBackKey();

  // ---- For popups: the menu's controller passes it on ----
  /// Takes the energy and goes to the arena. Only once.
  void FightFunctionality();
  /// The player may have another boost.
  void ShowPlayerBuffSectionContents();
  /// His robot may have become stronger.
  void UpdatePlayerRankLabel();
  // After the video before the fight.
  void AddFreeBuffReward();
  void NavigateToFightAfterAdReward();

  void Created() override;
  void Start() override;

 private:
  // ---- What it shows ----
  void ShowHeading();
  void ShowRobots();
  void TurnNeedle();
  void ShowRewards();
  void ShowOpponentBuff();
  void OfferSomething();

  // ---- Buttons ----
  void CallbackInfoBtnClicked(Control& toggle);
  void CallBackPlayerBuffButtonClicked();
  void CallbackElementIconClicked();
  void ClickedUpgradeButton();

  // ---- Into the fight, see byor_pre_fight_start.cpp ----
  void ClickedFightButton();
  void AskBeforeFight();
  void ShowBonusOfUpgrades();
  void Fight();

  bool m_isLeaving = false;  // the energy is taken
  std::array<TapBlock, 2> m_untouchable;
  std::shared_ptr<Tween> m_turning;  // of the needle
  Ref<Prefight3dRobots> m_robots;
  std::vector<Ref<Ugui_ChFightReward>> _ChFightRewards;

  Child<Label> _PrefightHeadingtxt{this, "_PrefightHeadingtxt"};
  Child<Label> fight_info_text{this, "fight_info_text"};
  Child<Object> m_SpeedoMeter{this, "m_SpeedoMeter"};
  Child<Ugui_RobotInfo> m_PlayerRobotInfo{this, "m_PlayerRobotInfo"};
  Child<Ugui_RobotInfo> m_OpponentRobotInfo{this, "m_OpponentRobotInfo"};
  Child<Label> rewardvalue_text{this, "rewardvalue_text"};
  Child<Object> ft_rew_pos{this, "ft_rew_pos"};
  Child<Object> m_transPlayerBuffSection{this, "m_transPlayerBuffSection"};
  Child<Button> m_objPlayerBuffBuyBtn{this, "m_objPlayerBuffBuyBtn"};
  Child<Object> m_objPlayerAddBuffIcon{this, "m_objPlayerAddBuffIcon"};
  Child<Image> m_objPlayerBuffIcon{this, "m_objPlayerBuffIcon"};
  Child<Object> m_OpponentBuff_bg{this, "m_OpponentBuff_bg"};
  Child<Image> m_objOpponentBuffIcon{this, "m_objOpponentBuffIcon"};
  Child<Toggle> m_btnInfo{this, "m_btnInfo"};
  Child<Object> _transinfosection{this, "_transinfosection"};
  Child<Button> m_objPlayVideoBtn{this, "m_objPlayVideoBtn"};
  Child<Button> m_objUpgradeButton{this, "m_objUpgradeButton"};
  Child<Button> m_objFightButton{this, "m_objFightButton"};
};
