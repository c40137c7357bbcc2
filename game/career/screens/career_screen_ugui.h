#pragma once
#include <array>

#include "engine/ui/controls/scroll_list.h"
#include "game/career/screens/fight_way.h"
#include "game/career/screens/ugui_career_mode_container.h"
#include "game/career/tournament.h"
#include "game/menu/named_panel.h"
#include "game/menu/screen_calls.h"

/// The career's map: one tier in the mode that the player chose. Free sparring has a button for each difficulty, the
/// tournament and the ladder a way of fights, of which the next one can be tapped. From here he comes to the screen
/// before the fight; after a won one the map shows how it takes him on.
class CareerScreen_UGUI : public NamedPanel<eUGUIScreenPanels::CareerScreenPanel> {
 public:
  // ---- As a screen ----
  void ShowScreen(int index, int subIndex) override;
  void UpdateScreen() override { ShowMode(); }
  std::string GetBackScreenName() override;

  /// The back key during the tutorial's first fight.
  void ShowQuitConfirmationPopup() { ScreenCalls::AskWhetherToQuit(); }

  void Created() override;
  void Start() override;

 protected:
  // ---- What the earlier menu does in its own way ----
  virtual void ShowChosenMode(eGameModes mode, int tier);
  virtual void ShowTutorial();
  virtual void ShowProgress();

  void ShowMode();
  static std::string WhatOpens(int tier);

  Child<Object> m_difficulties{this, "difficulties"};
  Child<Object> m_transTutSection{this, "m_transTutSection"};
  Child<Label> m_txtTutText{this, "m_txtTutText"};

 private:
  struct Tier {
    Ref<Toggle> tab;
    Ref<Button> lock;  // over the tab
    void SetLocked(bool isLocked) const;
  };

  void HandleBackKey();

  // ---- Tiers ----
  void ShowTiers();
  void CallBackTierBtnClicked(int tier, bool isOn);
  void CallBackTierLockClicked(int tier);

  // ---- Modes ----
  void ShowTournament(int tier);
  void ShowLadder(int tier);
  void CallBackFSDifficultySelected(eFreeSparringDifficulty difficulty);
  void GoToFight();
  void OnModeBtnClicked(eGameModes mode);

  void HideTutorial();

  // ---- Progress after a won fight, see career_progress.cpp ----
  Routine GoOnInLadder(int wonFight);
  Routine GoOnInTournament(int wonFight, bool opensTier);
  Routine OpenNewestTier();
  const Tier& NewestTier() const;

  std::array<Tier, Globals::TOTAL_TIERS> m_tiers;
  FightWay m_tournament, m_ladder;

  Child<Label> labelSelectFight{this, "labelSelectFight"};
  Child<Object> m_transFreeSparring{this, "m_transFreeSparring"};
  Child<Object> m_transTournament{this, "m_transTournament"};
  Child<Object> m_transEarn{this, "m_transEarn"};
  Child<Object> m_ListTournamentFightPos{this, "m_ListTournamentFightPos"};
  Child<ScrollList> m_ScrollRectLadder{this, "m_ScrollRectLadder"};
  Child<Ugui_CareerFightContainer> RefFightContainer{this, "RefFightContainer"};
  Child<Button> m_btnTournamentFightSymbol{this, "m_btnTournamentFightSymbol"};
  Child<Button> m_btnEarnFightSymbol{this, "m_btnEarnFightSymbol"};
  Child<Ugui_CareerModeContainer> m_modeCard{this, "ModeContainer"};
  Child<Object> m_btnTutOverlay{this, "m_btnTutOverlay"};
};
