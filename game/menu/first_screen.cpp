// Which screen opens when the player comes into the menu.
#include "engine/content/content_check.h"
#include "engine/storage/preferences.h"
#include "game/menu/game_controller.h"
#include "game/menu/main_controller.h"
#include "game/menu/menu_routes.h"
#include "game/menu/popup_message_screen.h"
#include "game/menu/screen_calls.h"
#include "game/menu/upper_menu.h"
#include "game/sound/music_controller.h"
#include "game/state/globals_moments.h"
#include "game/state/globals_saved.h"
#include "game/state/save/save_keys.h"
#include "game/state/screen_return.h"
#include "game/state/upper_game.h"

namespace {

using namespace Globals;
using State = eTutorialStates;

constexpr const char* kSaveRestored = "save_restored_text";
const ContentQuestions s_questions([](ContentCheck& check) { check.Wants("text", kSaveRestored); });

/// The upgrade tutorial of old versions.
SavedValue<int> s_upgradeTutorial(PlayerPrefData::Key_Upgarde_state);
constexpr int kNone = 0, kExhibitionFightStarted = 8, kCompleted = 9;

bool IsBetween(State state, State first, State last) { return state >= first && state <= last; }

/// Where a player goes on who is building his first robot.
const char* ScreenOfFirstRobot() {
  const State state = CurrTutorialState;
  if (state == State::NEWOWN_UPGRADE_ROBOT) {
    CurrTutorialState = State::UPGRADE_INTRO;
    return ScreenNames::UPGRADE_NEW;
  }
  if (IsBetween(state, State::NEWOWN_CREATE_ROBOT, State::NEWOWN_FIRST_CHAMP_FIGHT)) {
    return ScreenNames::NEW_OWNED_ROBOT_SCREEN;
  }
  if (state == State::PARTSEL_PERSONALIZE_ROBOT) {
    CurrTutorialState = State::NEWOWN_INFO_INTRO;
    return ScreenNames::NEW_OWNED_ROBOT_SCREEN;
  }
  if (IsBetween(state, State::PARTSEL_INTRODUCTION, State::PARTSEL_CUSTOMIZATION_COMPLETE)) {
    MainController::m_eSelectedTier = eTier::UW1;
    MainController::bIsEditRobot = false;
    return ScreenNames::NEW_PARTS_SELECTION_SCREEN;
  }
  if (state == State::MODESEL_FORCE_INTRO) {
    MainController::bIsEditRobot = false;
    return ScreenNames::CAREER_SCREEN;
  }
  if (state == State::MODESEL_TOURNAMENTINTRO_COMPLETE && UpperGame::GetProgress().fightIndex > 2) {
    CurrTutorialState = State::UPGRADE_INTRO;
    return ScreenNames::UPGRADE_NEW;
  }
  return bIsInUpgradeTutorial() ? ScreenNames::UPGRADE_NEW : ScreenNames::TITLE;
}

/// Whoever played before the inbox had a tutorial needs none.
void FTUTCheckExistingUsers() {
  const State state = CurrTutorialState;
  const bool isThroughTutorials =
      !BYORTutorialModeActive || state == State::UPGRADE_FTUE_END || state == State::MODESEL_ALLMODES_UNLOCK;
  if (isThroughTutorials && !CustomPlayerPref::HasKey(PlayerPrefData::Key_Is_Inbox_Tutorial_Active)) {
    bIsInboxTutorialActive = false;
  }
}

/// Null: none opens.
const char* ScreenOfFreshStart() {
  if (CurrTutorialState == State::TITLE_GAME_INTRODUCTION) BYORTutorialModeActive = true;
  FTUTCheckExistingUsers();
  if (BYORTutorialModeActive) return ScreenOfFirstRobot();
  if (TutorialScreenInfo::bDelayUpgradeFTUEByOneMatch) {
    TutorialScreenInfo::bDelayUpgradeFTUEByOneMatch = false;
    TutorialScreenInfo::bIsUpgradeFTUEActive = true;
    s_upgradeTutorial = kNone;
  }
  if (TutorialScreenInfo::bIsUpgradeFTUEActive) {
    if (s_upgradeTutorial == kExhibitionFightStarted) s_upgradeTutorial = kCompleted;
    return nullptr;  // only old saves lead here
  }
  return UpperMenu::IsDailyRewardAvailable() ? ScreenNames::CALENDAR_SCREEN : ScreenNames::TITLE;
}

}  // namespace

void MainController::SetMenuScreen() {
  EnableDisable2DChristmaxDecoration(object);
  const std::string recorded = LastScreenInfo::m_CurrentScreen.value_or("");
  if (recorded.empty()) {
    if (const char* first = ScreenOfFreshStart()) ShowScreen(first, true);
  } else if (LastScreenInfo::m_Contoller == eController::TAG_CONTROLLER ||
             LastScreenInfo::m_Contoller == eController::LIVE_ENVENT_CONTROLLER) {
    const eGameControllers next = GetGameControllers(LastScreenInfo::m_Contoller);
    if (GameController::Instance().GetController(next)) {
      GameController::Instance().Show(next, ScreenNames::NONE);
    } else {
      ShowScreen(ScreenNames::TITLE, true);
    }
  } else {
    ShowScreen(FindRoute(recorded) ? recorded : ScreenNames::TITLE, true);
    if (recorded == ScreenNames::REWARD) UpperMenu::EndCareerReward();
  }
  m_isOpen = true;
  if (MusicController* music = GameController::Instance().MusicControllerHandle()) music->Play(eMusicType::THEME_MUSIC);
  UpdateUpgradeTimers();
  UpperMenu::OnMenuOpened();
  if (Preferences::Shared().TakeRestored()) {
    PopupMessageScreen::WhenAnswered(*this, [] { ScreenCalls::Tell("", kSaveRestored); });
  }
}
