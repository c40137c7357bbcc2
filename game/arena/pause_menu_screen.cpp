#include "game/arena/pause_menu_screen.h"

#include "game/arena/command_list.h"
#include "game/arena/fight_mode.h"
#include "game/arena/in_game_controller.h"
#include "game/arena/result/retries.h"
#include "game/fight/game_state_machine.h"
#include "game/robots/robot_info.h"
#include "game/sound/sound_manager.h"
#include "game/state/globals.h"
#include "game/state/globals_saved.h"
#include "game/state/purse/user_data.h"

static const RegisterComponent<PauseMenuScreen> s_class;

void PauseMenuScreen::Start() {
  PopupMessageScreen::Start();
  m_objInGameControllerHandle = object->GetInParents<InGameController>();
  m_objButtonResume->clicked.Add(this, &PauseMenuScreen::ResumeLevel);
  m_objButtonRestartLevel->clicked.Add(this, &PauseMenuScreen::ReloadLevel);
  m_objButtonMainMenu->clicked.Add(this, &PauseMenuScreen::GotoMainMenu);
  m_objButtonCommandList->clicked.Add(this, &PauseMenuScreen::CommandListOptionClicked);
  m_objBackButton->clicked.Add(this, &PauseMenuScreen::BackButtonClicked);
  Command_List().Show(*m_objCommandListScroll);
}

void PauseMenuScreen::ShowScreen(int, int) {
  object->SetActive(true);
  ShowPauseMenu();
  GameStateMachine::SetState(GameState::GamePaused);
  Update();
}

/// Energy may come while the menu is open.
void PauseMenuScreen::Update() {
  // New players are led through their first own fight.
  const bool isLed =
      Globals::BYORTutorialModeActive && Globals::CurrTutorialState == eTutorialStates::MODESEL_FORCE_INTRO;
  m_objButtonRestartLevel->SetInteractable(!isLed && FightMode::Current().CanBeRestarted() && Retries::HasEnergy() &&
                                           !Globals::gIsEqualizeFromWarningPopup);
  m_objButtonMainMenu->SetInteractable(!isLed);
}

void PauseMenuScreen::ShowPauseMenu() {
  m_transPauseMenu->SetActive(true);
  m_transCommandList->SetActive(false);
}

void PauseMenuScreen::CommandListOptionClicked(Control&) {
  if (SoundMangerHandle) SoundMangerHandle->PlaySound(SoundEffect::Button_Tap);
  m_transPauseMenu->SetActive(false);
  m_transCommandList->SetActive(true);
  m_objCommandListScroll->SetOffset(0);
  m_objInGameControllerHandle->SendQVAEvent("Command_List");
}

void PauseMenuScreen::BackButtonClicked(Control&) {
  if (SoundMangerHandle) SoundMangerHandle->PlaySound(SoundEffect::Button_Tap);
  ShowPauseMenu();
}

void PauseMenuScreen::GoBack() {
  if (m_transCommandList->IsActive()) return ShowPauseMenu();
  m_objInGameControllerHandle->ResumeFight();
}

void PauseMenuScreen::ResumeLevel(Control&) { m_objInGameControllerHandle->ResumeFight(); }
void PauseMenuScreen::ReloadLevel(Control&) { m_objInGameControllerHandle->_ReloadLevel(false); }

void PauseMenuScreen::GotoMainMenu(Control&) {
  if (SoundMangerHandle) SoundMangerHandle->PlaySound(SoundEffect::Button_Tap);
  Globals::gIsEqualizeFromWarningPopup = false;
  Globals::playerRobot->ResetUpgradeBasedAPS();
  if (UserData& user = UserData::Instance(); user.bIsBuffLifeOver()) user.SetCurrentTinkerBuff(eBuff::INVALID);
  LeaveArena(FightMode::Current().GiveUp());
}
