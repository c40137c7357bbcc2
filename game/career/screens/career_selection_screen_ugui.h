#pragma once
#include "engine/ui/controls/button.h"
#include "game/career/screens/ugui_career_mode_container.h"
#include "game/menu/i_screen.h"
#include "game/menu/i_ugui_screen.h"

/// Lets the player choose one of the career's three modes, on the way from the hub to the map. The first tutorial ends
/// here, once he has been shown time attack and taps on it or beside it.
class CareerSelectionScreen_UGUI final : public Component, public IScreen, public IUGUIScreen {
 public:
  // ---- As a screen ----
  void ShowScreen(int, int) override { ShowPanel(); }
  void HideScreen() override { object->SetActive(false); }
  void UpdateScreen() override;
  std::string GetBackScreenName() override;

  // ---- As a panel ----
  eUGUIScreenPanels PanelName() const override { return eUGUIScreenPanels::CareerSelectionPanel; }
  void ShowPanel() override;
  void HidePanel() override { HideScreen(); }
  bool IsActive() const override { return object->IsActive(); }

  void Start() override;

 private:
  static void GoOnToNewestTier();
  void OnModeSelection(eGameModes gamemode);
  void ShowTutorial();
  void HideTutorial();
  void EndTutorial();

  Child<Ugui_CareerModeContainer> FreeSparringModeContainer{this, "FreeSparringModeContainer"};
  Child<Ugui_CareerModeContainer> TournamentModeContainer{this, "TournamentModeContainer"};
  Child<Ugui_CareerModeContainer> TimeAttackModeContainer{this, "TimeAttackModeContainer"};
  Child<Object> m_transTutSection{this, "m_transTutSection"};
  Child<Label> m_txtTutText{this, "m_txtTutText"};
  Child<Button> m_btnTutOverlay{this, "m_btnTutOverlay"};
};
