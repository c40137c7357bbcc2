// The stick and the buttons of a fight.
#include "engine/scene/template.h"
#include "game/arena/in_game_controller.h"

void InGameController::MakeControls() {
  m_transControls = MakeFromTemplate("ingame_menuprefabs/controls/controls", object);
  if (m_transControls) m_transControls->SetName("controls");
}

void InGameController::ShowControls() {
  if (m_transControls) m_transControls->SetActive(true);
}
void InGameController::HideControls() {
  if (m_transControls) m_transControls->SetActive(false);
}

void InGameController::ShowControlsOfFight() { ShowControls(); }
void InGameController::ShowControlsOfTutorial() { ShowControls(); }

void InGameController::EnableControls() {}
void InGameController::DisableControls() {}
void InGameController::SetButtonLayout(eButtonConfig) {}
void InGameController::EnableSPButton() { EnableBattleGuageAnim(ePlayerType::USER_ROBOT); }
void InGameController::DisableSPButton() { DisableBattleGuageAnim(ePlayerType::USER_ROBOT); }
void InGameController::ShowSPButtons() {}
void InGameController::HideSPButtons() {}
void InGameController::OnAbilityStatusChange(ePlayerType, bool, eRobotAbility) {}
