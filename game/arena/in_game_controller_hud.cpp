// What the fight tells of the robots' bars, abilities and mods goes to the display.
#include "game/arena/hud/hud_screen.h"
#include "game/arena/in_game_controller.h"

void InGameController::EnableBattleGuageAnim(ePlayerType side) {
  Tell(m_objHUDScreen.Get(), &HUDScreen::PlayBattleMeterGlowAnimation, side);
}
void InGameController::DisableBattleGuageAnim(ePlayerType side) {
  Tell(m_objHUDScreen.Get(), &HUDScreen::StopandHideBattleMeterGlowAnimation, side);
}
void InGameController::ShowBattleMeterSparkEffect(ePlayerType side) {
  Tell(m_objHUDScreen.Get(), &HUDScreen::ShowBattleMeterSparkEffect, side);
}
void InGameController::ShowHealthBarSparkEffect(ePlayerType side) {
  Tell(m_objHUDScreen.Get(), &HUDScreen::ShowHealthBarSparkEffect, side);
}
void InGameController::HideSparkEffect(ePlayerType side) {
  Tell(m_objHUDScreen.Get(), &HUDScreen::HideSparkEffect, side);
}

AbilityIcon* InGameController::AddAbilityIcon(eRobotAbility ability, ePlayerType side) {
  return m_objHUDScreen ? m_objHUDScreen->AddAbilityIcon(ability, side) : nullptr;
}
void InGameController::SetAbilityActive(bool isActive) {
  if (m_objHUDScreen) m_objHUDScreen->SetAbilityActive(isActive);
}
void InGameController::SetAbilityActive(eExclusiveRobotAbility ability, bool isActive) {
  if (m_objHUDScreen) m_objHUDScreen->SetAbilityActive(ability, isActive);
}
void InGameController::UpdateAbliltyProgress(float value) {
  Tell(m_objHUDScreen.Get(), &HUDScreen::UpdateAbliltyProgress, value);
}
void InGameController::UpdateAbliltyScore(int score, int wanted) {
  Tell(m_objHUDScreen.Get(), &HUDScreen::UpdateAbliltyScore, score, wanted);
}
void InGameController::UpdateModValues(ePlayerType side) {
  Tell(m_objHUDScreen.Get(), &HUDScreen::UpdateModValues, side);
}
