#include "game/career/screens/career_selection_screen_ugui.h"

#include "game/career/chosen_fight.h"
#include "game/career/screens/mode_tutorial.h"
#include "game/menu/base_screen.h"
#include "game/menu/main_controller.h"
#include "game/menu/screen_calls.h"
#include "game/state/globals_saved.h"
#include "game/state/labels/utility_text.h"
#include "game/state/screen_return.h"

static const RegisterComponent<CareerSelectionScreen_UGUI> s_class;

using enum eMODESEL_TUTORIALSTATES;

void CareerSelectionScreen_UGUI::Start() {
  m_btnTutOverlay->clicked.Add([this](Control&) {
    ScreenCalls::PlayTap();
    EndTutorial();
  });
  HideScreen();
}

void CareerSelectionScreen_UGUI::ShowPanel() {
  ScreenCalls::ShowPanels({eUGUIScreenPanels::GenericBGPanel, eUGUIScreenPanels::UserDataPanel});
  object->SetActive(true);
  BaseScreen::ChangSpriteTextObject(object);
  UpdateScreen();
}

std::string CareerSelectionScreen_UGUI::GetBackScreenName() {
  const std::string& from = Globals::LastScreenInfo::m_ScreenNameNavigateFrom;
  return from.empty() ? ScreenNames::MODE_SELECTION_SCREEN : from;
}

void CareerSelectionScreen_UGUI::UpdateScreen() {
  GoOnToNewestTier();
  const int tier = ChosenFight::SelectedTier();
  const bool isLadderLocked = Globals::BYORTutorialModeActive && ModeTutorial::Step() != MODESEL_ALLMODES_UNLOCK;
  const auto choose = [this](eGameModes mode) { OnModeSelection(mode); };
  FreeSparringModeContainer->EnableContainer(eGameModes::FREESPARRING, choose, tier, false);
  TournamentModeContainer->EnableContainer(eGameModes::TOURNAMENT, choose, tier, false);
  TimeAttackModeContainer->EnableContainer(eGameModes::LADDER, choose, tier, isLadderLocked);
  ShowTutorial();
}

/// Once for each start of the game: who has come to a new tier since then finds it chosen.
void CareerSelectionScreen_UGUI::GoOnToNewestTier() {
  static bool isFirstVisitAfterLaunch = true;
  if (std::exchange(isFirstVisitAfterLaunch, false)) ChosenFight::GoOnToNewestTier();
}

void CareerSelectionScreen_UGUI::OnModeSelection(eGameModes gamemode) {
  ChosenFight::SetSelectedMode(gamemode);
  if (gamemode == eGameModes::LADDER && ModeTutorial::Step() == MODESEL_ALLMODES_UNLOCK) EndTutorial();
  ScreenCalls::PlayTap();
  ScreenCalls::Open(ScreenNames::CAREER_SCREEN);
}

// ---- Tutorial ----

void CareerSelectionScreen_UGUI::ShowTutorial() {
  HideTutorial();
  if (ModeTutorial::Step() != MODESEL_ALLMODES_UNLOCK) return;
  m_transTutSection->SetActive(true);
  m_btnTutOverlay->object->SetActive(true);
  ModeTutorial::Raise(TimeAttackModeContainer->object);
  ModeTutorial::Raise(TournamentModeContainer->object);  // he may want to try a lost fight again first
  m_txtTutText->SetText(Utility::ConvertUGUIColorTag(BaseScreen::GetValueText("ftue_earn_text")));
}

void CareerSelectionScreen_UGUI::HideTutorial() {
  ModeTutorial::PutBack(TimeAttackModeContainer->object);
  ModeTutorial::PutBack(TournamentModeContainer->object);
  m_transTutSection->SetActive(false);
  m_btnTutOverlay->object->SetActive(false);
}

void CareerSelectionScreen_UGUI::EndTutorial() {
  ModeTutorial::End();
  HideTutorial();
}
