#include "game/arena/pause_menu_screen.h"

#include "engine/content/content_check.h"
#include "game/arena/command_list.h"
#include "game/arena/energy_reminders.h"
#include "game/arena/fight_mode.h"
#include "game/arena/in_game_controller.h"
#include "game/arena/result/retries.h"
#include "game/fight/game_state_machine.h"
#include "game/menu/screen_calls.h"
#include "game/robots/equal_terms.h"
#include "game/sound/sound_manager.h"
#include "game/state/fight_analysis_data.h"
#include "game/state/globals.h"
#include "game/state/globals_saved.h"
#include "game/state/purse/user_data.h"

using enum ePauseSubMenuTypes;

namespace {

const RegisterComponent<PauseMenuScreen> s_class;

/// Its object below the screen, the key of its heading, and what analytics call it. "_button" and the object's name
/// make the button that opens it.
struct Page {
  const char* object;
  const char* heading;
  const char* event;
};
constexpr Page kPages[] = {
    // by ePauseSubMenuTypes
    {"pausemenuoptions", "game_paused_text", ""},
    {"button_config", "button_config_text", "Button_Config"},
    {"command_list", "command_list_text", "Command_List"},
    {"sound", "sound_text", "Sound"},
};
const Page& Of(ePauseSubMenuTypes page) { return kPages[static_cast<size_t>(page)]; }

const ContentQuestions s_questions([](ContentCheck& check) {
  for (const Page& page : kPages) check.Wants("text", page.heading);
});

void Play(SoundEffect sound) {
  if (BaseScreen::SoundMangerHandle) BaseScreen::SoundMangerHandle->PlaySound(sound);
}

}  // namespace

void PauseMenuScreen::Start() {
  PopupMessageScreen::Start();
  m_objInGameControllerHandle = object->GetInParents<InGameController>();
  m_objButtonResume->clicked.Add(this, &PauseMenuScreen::ResumeLevel);
  m_objButtonRestartLevel->clicked.Add(this, &PauseMenuScreen::ReloadLevel);
  m_objButtonMainMenu->clicked.Add(this, &PauseMenuScreen::CallbackQuitBtnClicked);
  m_objBackButton->clicked.Add(this, &PauseMenuScreen::BackButtonClicked);
  for (const auto page : {BUTTON_CONFIG, COMMAND_LIST, SOUND_SETTING}) {
    object->Need<Button>(fmt::format("{}_button", Of(page).object)).clicked.Add([this, page](Control&) {
      PageClicked(page);
    });
  }
  Command_List().Show(*m_objCommandListScroll);
}

void PauseMenuScreen::ShowScreen(int, int) {
  object->SetActive(true);
  ShowPage(PAUSE_MENU);
  GameStateMachine::SetState(GameState::GamePaused);
  Update();
}

void PauseMenuScreen::HideScreen() {
  PlanReminders();
  object->SetActive(false);
}

/// Energy may come while the menu is open.
void PauseMenuScreen::Update() {
  // New players are led through their first own fight.
  const bool isLed =
      Globals::BYORTutorialModeActive && Globals::CurrTutorialState == eTutorialStates::MODESEL_FORCE_INTRO;
  m_lacksEnergy = !Retries::HasEnergy();
  m_objButtonRestartLevel->SetInteractable(!isLed && FightMode::Current().CanBeRestarted() && !m_lacksEnergy &&
                                           !Globals::gIsEqualizeFromWarningPopup &&
                                           !m_objInGameControllerHandle->HasPlayerWon());
  m_objButtonMainMenu->SetInteractable(!isLed);
}

/// For the player who can't fight again yet.
void PauseMenuScreen::PlanReminders() {
  if (std::exchange(m_lacksEnergy, false)) EnergyReminders::Schedule();
}

// ---- Pages ----

void PauseMenuScreen::ShowPage(ePauseSubMenuTypes page) {
  curPauseSubMenuType = page;
  for (const Page& each : kPages) object->Need(each.object).SetActive(&each == &Of(page));
  m_objPopupHeader->SetText(GetValueText(Of(page).heading));
  m_objBackButton->object->SetActive(page != PAUSE_MENU);
}

void PauseMenuScreen::PageClicked(ePauseSubMenuTypes page) {
  Play(SoundEffect::Button_Tap);
  ShowPage(page);
  if (page == COMMAND_LIST) {
    Globals::bIsCmdBtnClickedInPauseMenu = true;
    m_objCommandListScroll->SetOffset(0);
  }
  m_objInGameControllerHandle->SendQVAEvent(Of(page).event);
}

void PauseMenuScreen::BackButtonClicked(Control&) {
  Play(SoundEffect::Button_Tap);
  ShowPage(PAUSE_MENU);
}

void PauseMenuScreen::GoBack() {
  if (curPauseSubMenuType != PAUSE_MENU) return ShowPage(PAUSE_MENU);
  m_objInGameControllerHandle->ResumeFight();
}

// ---- Back to the fight, or away from it ----

void PauseMenuScreen::ResumeLevel(Control&) {
  m_objInGameControllerHandle->ResumeFight();
  m_objInGameControllerHandle->SendQVAEvent("Resume");
}

/// Who has no boost for the next fight may take one first. That shop then begins the fight anew.
void PauseMenuScreen::ReloadLevel(Control&) {
  using namespace Globals::TutorialScreenInfo;
  InGameController& fight = *m_objInGameControllerHandle;
  const bool isInTutorial = TutorialModeActive && TutorialNotification <= eTutorialNotification::TN_5;
  const bool hasBoost = UserData::Instance().CurrentTappableBuff() != eTappableBuff::INVALID;
  if (isInTutorial || hasBoost || !fight.m_objTappableBuffPopUpScreen) return fight._ReloadLevel(false);
  Play(SoundEffect::Button_Tap);
  HideScreen();
  fight.ShowInGameCustomPopUp(eInGameCustomPopUp::TAPPABLE_BUFF);
}

/// Who has won already gives nothing up.
void PauseMenuScreen::CallbackQuitBtnClicked(Control&) {
  if (m_objInGameControllerHandle->HasPlayerWon()) return m_objInGameControllerHandle->ShowResult();
  const std::string question = FightMode::Current().QuestionBeforeGivingUp();
  if (question.empty()) return GiveUp();
  ScreenCalls::Ask(question + "_title", question + "_description", [this](bool isSure) {
    if (isSure) GiveUp();
  });
}

void PauseMenuScreen::GiveUp() {
  if (!m_objInGameControllerHandle->LeavesNow()) return;
  Play(SoundEffect::Button_Tap);
  PlanReminders();
  m_objInGameControllerHandle->NoteHealth();
  FightAnalysisData::Instance().m_ePlayerWon = ePlayerType::OPPONENT_ROBOT;
  m_objInGameControllerHandle->SendQVAEvent("Quit");
  EqualTerms::End();
  if (UserData& user = UserData::Instance(); user.bIsBuffLifeOver()) user.SetCurrentTinkerBuff(eBuff::INVALID);
  FightMode::Current().ReportQuit();
  LeaveArena(FightMode::Current().GiveUp());
}
