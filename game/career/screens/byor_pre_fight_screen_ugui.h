#pragma once
#include <array>

#include "engine/ui/controls/button.h"
#include "engine/ui/controls/taps.h"
#include "engine/ui/controls/toggle.h"
#include "game/career/screens/fight_preview.h"
#include "game/menu/named_panel.h"

/// The last screen before a fight of the career: both robots face to face, how hard it will be, and what there is to
/// win. The player can still take a boost or upgrade. The map has chosen the fight; the fight button takes the energy
/// and loads the arena, unless a popup comes between.
class ByorPreFightScreen_UGUI : public NamedPanel<eUGUIScreenPanels::ByorPreFightScreenPanel> {
 public:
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
  void ShowPlayerBuffSectionContents() { m_preview->ShowPlayerBuffSectionContents(); }
  /// His robot may have become stronger.
  void UpdatePlayerRankLabel() { m_preview->UpdatePlayerRankLabel(); }
  // After the video before the fight.
  void AddFreeBuffReward();
  void NavigateToFightAfterAdReward();

  void Start() override;

 private:
  void ShowRewards();
  void OfferSomething();
  void ClickedUpgradeButton();

  // ---- Into the fight, see byor_pre_fight_start.cpp ----
  void ClickedFightButton();
  void AskBeforeFight();
  void ShowBonusOfUpgrades();
  /// For the energy to be seen going, before the loading screen comes.
  virtual double SecondsBeforeFight() const { return 0.1; }
  void Fight();

  bool m_isLeaving = false;  // the energy is taken
  std::array<TapBlock, 2> m_untouchable;

  Child<FightPreview> m_preview{this, "m_preview"};
  Child<Toggle> m_btnInfo{this, "m_btnInfo"};
  Child<Button> m_objPlayVideoBtn{this, "m_objPlayVideoBtn"};
  Child<Button> m_objUpgradeButton{this, "m_objUpgradeButton"};
  Child<Button> m_objFightButton{this, "m_objFightButton"};
};
