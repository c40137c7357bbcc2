#include "engine/ui/controls/progress_bar.h"
#include "engine/ui/controls/taps.h"
#include "game/career/chosen_fight.h"
#include "game/career/mode_progress.h"
#include "game/career/screens/career_screen_ugui.h"
#include "game/career/screens/mode_tutorial.h"
#include "game/career/tier_looks.h"
#include "game/career/tournament.h"
#include "game/menu/base_screen.h"
#include "game/menu/main_controller.h"
#include "game/state/globals_saved.h"

/// The career's map in the earlier menu. Tabs for the three modes tell how far the player is. He can look at every
/// tier: over a locked one lies what opens it. The first tutorial leads through the modes here, and ends with the last
/// one.
class CareerScreen final : public CareerScreen_UGUI {
 public:
  void ShowScreen(int index, int subIndex) override;
  std::string GetBackScreenName() override { return ScreenNames::MODE_SELECTION_SCREEN; }

  void Start() override;

 private:
  void ShowChosenMode(eGameModes mode, int tier) override;
  void ShowLockedTier(int tier);
  void CallBackModeSelected(eGameModes mode);

  void ShowTutorial() override;
  void HideTutorial();
  void EndTutorial();
  void ShowProgress() override {}  // nothing moves here

  TapBlock m_topBarRests;  // while a locked tier is shown

  Child<Label> selected_region_name{this, "selected_region_name"};
  Child<Object> locked_section{this, "locked_section"};
  Child<Label> locked_desc_text{this, "locked_desc_text"};
  Child<Button> back_button{this, "back_button"};
  Child<Button> m_btnTutOverlay{this, "m_btnTutOverlay"};
  Child<Object> earn_mode{this, "earn_mode"};
  Child<Object> earn_arrow{this, "earn_arrow"};
  Child<Object> rookie_arrow{this, "rookie_arrow"};
  Child<Object> m_btnRookie{this, "m_btnRookie"};
};

namespace {

const RegisterComponent<CareerScreen> s_class;

using enum eMODESEL_TUTORIALSTATES;
using enum eGameModes;

struct ModeTab {
  eGameModes mode;
  const char* place;  // holds the tab and its lock
  const char* button;
};
constexpr ModeTab kTabs[] = {{FREESPARRING, "freesparring_mode", "freesparring_sel"},
                             {TOURNAMENT, "tournament_mode", "tournament_sel"},
                             {LADDER, "earn_mode", "earn_sel"}};

bool IsFirstFight() {
  const eMODESEL_TUTORIALSTATES step = ModeTutorial::Step();
  return step == MODESEL_FIRST_ENTRY || step == MODESEL_FRESPARRING_INTRO;
}

/// The tutorial begins with one free fight. Then comes the tournament, with its first win free sparring for good, and
/// in the last step the ladder.
bool IsOpen(eGameModes mode) {
  if (!Globals::BYORTutorialModeActive || ModeTutorial::Step() == MODESEL_ALLMODES_UNLOCK) return true;
  if (IsFirstFight()) return mode == FREESPARRING;
  const Tournament& tournament = Tournament::Instance();
  const bool hasWon = tournament.CurrentProgressedTier() > 0 || tournament.PlayerProgressionFightIndex() > 0;
  return mode == TOURNAMENT || (mode == FREESPARRING && hasWon);
}

}  // namespace

void CareerScreen::Start() {
  for (const ModeTab& tab : kTabs) {
    object->Need<Control>(tab.button).changed.Add([this, mode = tab.mode](Control& button) {
      if (button.IsOn()) CallBackModeSelected(mode);
    });
    object->Need(tab.place).Need<Button>("lock_img").clicked.Add([](Control&) {
      ScreenCalls::PlayTap();
      ScreenCalls::Tell("earn_mode_lock_header_text", "earn_mode_lock_text");
    });
  }
  back_button->clicked.Add([](Control&) {
    ScreenCalls::PlayTap();
    ScreenCalls::Menu().BackButtonPress();
  });
  m_btnTutOverlay->clicked.Add([this](Control&) {
    if (ModeTutorial::Step() != MODESEL_ALLMODES_UNLOCK) return;
    ScreenCalls::PlayTap();
    EndTutorial();
  });
  CareerScreen_UGUI::Start();
}

void CareerScreen::ShowScreen(int index, int subIndex) {
  if (!IsOpen(ChosenFight::SelectedMode())) ChosenFight::SetSelectedMode(IsFirstFight() ? FREESPARRING : TOURNAMENT);
  if (ChosenFight::SelectedMode() == TOURNAMENT) ChosenFight::GoOnToNewestTier();
  CareerScreen_UGUI::ShowScreen(index, subIndex);
}

void CareerScreen::ShowChosenMode(eGameModes mode, int tier) {
  selected_region_name->SetText(TierName(tier));
  for (const ModeTab& tab : kTabs) {
    const Object& place = *object->FindDescendant(tab.place);
    place.Need("lock_img").SetActive(!IsOpen(tab.mode));
    if (tab.mode == mode) place.Need<Toggle>(tab.button).SetOnSilently(true);
    const ModeProgress progress = ModeProgress::Of(tab.mode, tier);
    auto& bar = place.Need<ProgressBar>("progressbar");
    bar.SetValue(progress.Share());
    bar.object->SetActive(progress.all > 0);
    place.Need<Label>("progress_text").SetText(progress.all > 0 ? fmt::format("{}%", progress.Percent()) : "");
  }
  ShowLockedTier(tier);
}

void CareerScreen::ShowLockedTier(int tier) {
  const bool isLocked = ChosenFight::IsTierLocked();
  locked_section->SetActive(isLocked);
  m_topBarRests = isLocked ? TapBlock(this, Kit::Canvas) : TapBlock();
  if (isLocked) locked_desc_text->SetText(WhatOpens(tier));
}

void CareerScreen::CallBackModeSelected(eGameModes mode) {
  ScreenCalls::PlayTap();
  ChosenFight::SetSelectedMode(mode);
  if (mode == LADDER && ModeTutorial::Step() == MODESEL_ALLMODES_UNLOCK) EndTutorial();
  ShowMode();
}

// ---- Tutorial ----

void CareerScreen::ShowTutorial() {
  HideTutorial();
  const bool isLast = ModeTutorial::Step() == MODESEL_ALLMODES_UNLOCK;
  for (int tier = Tournament::Instance().CurrentProgressedTier() + 1; tier < Globals::TOTAL_TIERS; ++tier) {
    const bool mayLookAhead = isLast || !Globals::BYORTutorialModeActive;
    object->Need<Control>(fmt::format("m_btnTier{}", tier + 1)).SetInteractable(mayLookAhead);
  }
  if (!isLast && !IsFirstFight()) return;
  ModeTutorial::Raise(isLast ? earn_mode : m_btnRookie);
  (isLast ? earn_arrow : rookie_arrow)->SetActive(true);
  m_btnTutOverlay->object->SetActive(true);
  m_transTutSection->SetActive(true);
  m_txtTutText->SetText(BaseScreen::GetValueText(isLast ? "ftue_earn_text" : "tut_map_freesparring_intro"));
}

void CareerScreen::HideTutorial() {
  ModeTutorial::PutBack(earn_mode);
  ModeTutorial::PutBack(m_btnRookie);
  for (const Ref<Object> part :
       {earn_arrow.Get(), rookie_arrow.Get(), m_btnTutOverlay->object, m_transTutSection.Get()}) {
    part->SetActive(false);
  }
}

void CareerScreen::EndTutorial() {
  ModeTutorial::End();
  HideTutorial();
}
