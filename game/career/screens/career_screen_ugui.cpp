#include "game/career/screens/career_screen_ugui.h"

#include "engine/ui/image.h"
#include "game/career/career_notes.h"
#include "game/career/chosen_fight.h"
#include "game/career/ladder.h"
#include "game/career/screens/mode_tutorial.h"
#include "game/career/tier_looks.h"
#include "game/career/tournament.h"
#include "game/effects/showroom/dealer_camera_controller.h"
#include "game/home/tool_tip_ugui.h"
#include "game/menu/base_screen.h"
#include "game/menu/main_controller.h"
#include "game/menu/ugui_screen_manager.h"
#include "game/robots/robot_figures.h"
#include "game/robots/robot_info.h"
#include "game/state/globals.h"
#include "game/state/globals_saved.h"
#include "game/state/labels/utility_text.h"
#include "game/state/utility_pictures.h"

namespace {

const auto s_class = RegisterComponent<CareerScreen_UGUI>().Operation("ShowQuitConfirmationPopup",
                                                                      &CareerScreen_UGUI::ShowQuitConfirmationPopup);

using enum eMODESEL_TUTORIALSTATES;

/// Of a way whose fights are all locked.
constexpr int kNone = -1;
/// Longer ladders than this are scrolled to the next fight.
constexpr int kLadderNodesInView = 5;

}  // namespace

void CareerScreen_UGUI::Created() {
  for (int i = 0; i < Globals::TOTAL_TIERS; ++i) {
    Tier& tier = m_tiers[static_cast<size_t>(i)];
    const std::string name = fmt::format("m_btnTier{}", i + 1);
    tier.tab = object->FindDescendant<Toggle>(name);
    tier.lock = object->FindDescendant<Button>(name + "Locked");
  }
  m_tournament.fightButton = m_btnTournamentFightSymbol;
  m_ladder.fightButton = m_btnEarnFightSymbol;
}

void CareerScreen_UGUI::Start() {
  for (int i = 0; i < Globals::TOTAL_TIERS; ++i) {
    const Tier& tier = m_tiers[static_cast<size_t>(i)];
    tier.tab->changed.Add([this, i](Control& tab) { CallBackTierBtnClicked(i, tab.IsOn()); });
    tier.lock->clicked.Add([this, i](Control&) { CallBackTierLockClicked(i); });
  }
  static constexpr std::pair<const char*, eFreeSparringDifficulty> kDifficulties[] = {
      {"m_btnPractice", eFreeSparringDifficulty::PRACTICE},
      {"m_btnRookie", eFreeSparringDifficulty::EASY},
      {"m_btnAmatuer", eFreeSparringDifficulty::MEDIUM},
      {"m_btnPro", eFreeSparringDifficulty::HARD}};
  for (const auto& [name, difficulty] : kDifficulties) {
    m_difficulties->Need<Button>(name).clicked.Add(
        [this, difficulty](Control&) { CallBackFSDifficultySelected(difficulty); });
  }
  for (const FightWay* way : {&m_tournament, &m_ladder}) {
    way->fightButton->clicked.Add([this](Control&) {
      ScreenCalls::PlayTap();
      GoToFight();
    });
  }
  HideScreen();
}

void CareerScreen_UGUI::ShowScreen(int, int) {
  ScreenCalls::ShowPanels({eUGUIScreenPanels::GenericBGPanel, eUGUIScreenPanels::UserDataPanel});
  object->SetActive(true);
  BaseScreen::ChangSpriteTextObject(object);
  MainController& menu = ScreenCalls::Menu();
  if (menu.m_objCamController) menu.m_objCamController->StopSwipeController();
  ChosenFight::ChooseNextTournamentFight();
  ShowTiers();
  ShowTutorial();
  ShowMode();
  ShowProgress();
}

// ---- The way back ----

std::string CareerScreen_UGUI::GetBackScreenName() {
  const bool comesFromHub = ModeTutorial::Step() == MODESEL_TOURNAMENTINTRO_COMPLETE &&
                            Tournament::Instance().PlayerProgressionFightIndex() == 0;
  return comesFromHub ? ScreenNames::MODE_SELECTION_SCREEN : ScreenNames::CAREER_SELECTION_SCREEN;
}

void CareerScreen_UGUI::HandleBackKey() { ScreenCalls::Open(GetBackScreenName()); }

/// The card leads back to the choice of modes, once the tutorial has shown that.
void CareerScreen_UGUI::OnModeBtnClicked(eGameModes) {
  if (!Globals::BYORTutorialModeActive || Globals::CurrTutorialState > eTutorialStates::MODESEL_TOURNAMENT_INTRO) {
    HandleBackKey();
  }
}

// ---- Tiers ----

void CareerScreen_UGUI::Tier::SetLocked(bool isLocked) const {
  tab->object->Need<Label>().SetIcon(isLocked ? "lock" : "");
  lock->object->SetActive(isLocked);
}

void CareerScreen_UGUI::ShowTiers() {
  const Tournament& tournament = Tournament::Instance();
  const int progressed = tournament.CurrentProgressedTier();
  for (int i = 0; i < Globals::TOTAL_TIERS; ++i) {
    const Tier& tier = m_tiers[static_cast<size_t>(i)];
    tier.tab->SetText(TierName(i));
    tier.SetLocked(i > progressed);
    const bool isCleared = i < progressed || tournament.IsAllTournamentFightComplete();
    if (isCleared) tier.tab->object->Need<Label>().SetIcon("tiercleared");
  }
  m_tiers[static_cast<size_t>(ChosenFight::SelectedTier())].tab->SetOnSilently(true);
}

void CareerScreen_UGUI::CallBackTierBtnClicked(int tier, bool isOn) {
  if (!isOn) return;
  ScreenCalls::PlayTap();
  ChosenFight::SetSelectedTier(tier);
  ShowMode();
}

void CareerScreen_UGUI::CallBackTierLockClicked(int tier) {
  ScreenCalls::PlayTap();
  ToolTip_UGUI* toolTip = ToolTip_UGUI::Instance();
  if (!toolTip) {
    LogError("ToolTip_UGUI instance not initialized.");
    return;
  }
  const bool isLast = tier == Globals::TOTAL_TIERS - 1;
  // Below the tab, as the top bar is above it.
  toolTip->ShowTooltip(m_tiers[static_cast<size_t>(tier)].lock->object, "",
                       Utility::ConvertUGUIColorTag(WhatOpens(tier)), ToolTip_UGUI::Direction::DOWN, 0, 0,
                       isLast ? 650 : 400, isLast ? 50 : 20);
}

std::string CareerScreen_UGUI::WhatOpens(int tier) {
  const std::string text = fmt::format("{}  {} {}", BaseScreen::GetValueText("beat_text"), TierName(tier - 1),
                                       BaseScreen::GetValueText("unlock_tier_text"));
  const bool isLast = tier == Globals::TOTAL_TIERS - 1;
  return isLast ? text + " " + BaseScreen::GetValueText("unlock_tier_text_elemental") : text;
}

// ---- Modes ----

void CareerScreen_UGUI::ShowMode() {
  const int tier = ChosenFight::SelectedTier();
  const eGameModes mode = ChosenFight::SelectedMode();
  const bool isSparring = mode == eGameModes::FREESPARRING;
  m_transFreeSparring->SetActive(isSparring);
  m_transTournament->SetActive(mode == eGameModes::TOURNAMENT);
  m_transEarn->SetActive(mode == eGameModes::LADDER);
  labelSelectFight->SetText(
      BaseScreen::GetValueText(isSparring ? "fressparring_selectfight_text" : "selectfight_text"));
  if (mode == eGameModes::TOURNAMENT) ShowTournament(tier);
  if (mode == eGameModes::LADDER) ShowLadder(tier);
  ShowChosenMode(mode, tier);
}

void CareerScreen_UGUI::ShowChosenMode(eGameModes mode, int tier) {
  m_modeCard->EnableContainer(
      mode, [this](eGameModes chosen) { OnModeBtnClicked(chosen); }, tier, false);
}

void CareerScreen_UGUI::ShowTournament(int tier) {
  const Tournament& tournament = Tournament::Instance();
  const int count = tournament.GetTotalFights(tier);
  const std::vector<Object*> places = m_ListTournamentFightPos->Children();
  for (int i = static_cast<int>(m_tournament.nodes.size()); i < std::min(count, static_cast<int>(places.size())); ++i) {
    m_tournament.nodes.push_back(
        Ugui_CareerFightContainer::Make(*RefFightContainer, i, places[static_cast<size_t>(i)]));
  }
  if (m_tournament.nodes.empty()) return;
  m_tournament.nodes.back()->imgBoss->SetPicture(PortraitOfBoss(tier));
  m_tournament.nodes.back()->ShowFace(PortraitOfBoss(tier));  // stays when he is beaten
  for (int i = 0; i + 1 < static_cast<int>(m_tournament.nodes.size()); ++i) {
    const std::shared_ptr<RobotInfo> opponent = tournament.GetTournamentFightInfo(tier, i).MakeOpponent(tier);
    if (opponent) m_tournament.nodes[static_cast<size_t>(i)]->ShowFace(RobotFigures::FaceOf(*opponent));
  }
  const int progressed = tournament.CurrentProgressedTier();
  const bool isComplete = tier < progressed || tournament.IsAllTournamentFightComplete();
  const int next = tier == progressed ? tournament.PlayerProgressionFightIndex() : kNone;
  m_tournament.Show(isComplete ? count : next, true);
}

void CareerScreen_UGUI::ShowLadder(int tier) {
  const Ladder& ladder = LadderHandler::Instance().Of(tier);
  const int count = ladder.GetMaxLadderFights();
  m_ladder.Fill(*m_ScrollRectLadder, *RefFightContainer, count);
  for (int i = 0; i < count; ++i) m_ladder.At(i)->ShowFace(Utility::GetRobotPortrait(ladder.GetOpponentName(i)));
  const bool isComplete = Ladder::IsLadderCompleted(tier);
  const int next = isComplete ? count : ChosenFight::IsTierLocked() ? kNone : Ladder::GetLadderFightNoFinished(tier);
  m_ladder.Show(next, false);
  UGUIScreenManager::ScrollToItem(m_ScrollRectLadder, next >= kLadderNodesInView ? next : 0);
}

void CareerScreen_UGUI::CallBackFSDifficultySelected(eFreeSparringDifficulty difficulty) {
  ScreenCalls::PlayTap();
  CareerNotes::eSelDifficulty = difficulty;
  GoToFight();
}

void CareerScreen_UGUI::GoToFight() {
  if (!ChosenFight::Prepare()) return;
  Globals::InstiatePrefight3dRobots = true;
  ScreenCalls::Open(ScreenNames::BYOR_PREFIGHT_SCREEN);
}

// ---- Tutorial ----

/// Only for the first fight: whoever comes here later has chosen it himself.
void CareerScreen_UGUI::ShowTutorial() {
  HideTutorial();
  const eMODESEL_TUTORIALSTATES step = ModeTutorial::Step();
  if (step != MODESEL_FIRST_ENTRY && step != MODESEL_FRESPARRING_INTRO) return;
  ChosenFight::SetSelectedMode(eGameModes::FREESPARRING);
  ModeTutorial::Raise(m_difficulties);
  // Nobody wins a practice fight, and this one can't be left.
  m_difficulties->Need("m_btnPractice").SetActive(false);
  m_transTutSection->SetActive(true);
  m_btnTutOverlay->SetActive(true);
  m_txtTutText->SetText(Utility::ConvertUGUIColorTag(BaseScreen::GetValueText("tut_map_freesparring_intro")));
}

void CareerScreen_UGUI::HideTutorial() {
  ModeTutorial::PutBack(m_difficulties);
  m_difficulties->Need("m_btnPractice").SetActive(true);
  m_transTutSection->SetActive(false);
  m_btnTutOverlay->SetActive(false);
}
