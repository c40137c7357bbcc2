// What a blow costs.
#include "engine/core/random.h"
#include "game/fight/animation_controller.h"
#include "game/fight/new_ai_controller.h"
#include "game/fight/robot_ability_system.h"
#include "game/fight/robot_health_system.h"
#include "game/state/fight_analysis_data.h"
#include "game/state/game_debug.h"
#include "game/state/upper_game.h"

namespace {

constexpr float kDrainTakes = 0.35f;  // seconds

}  // namespace

bool RobotHealthSystem::Happens(int percent) { return Random::Range(0, 100) <= percent; }

float RobotHealthSystem::CalculateCriticalDamage(float aOppoHealth) const {
  return Happens(CDData.m_Probability * m_objAnimController->opponentAnimController->Abilities().CriticalHitFactor())
             ? CDData.m_DamageInPercent * aOppoHealth
             : 0;
}

float RobotHealthSystem::CalculateDamageInflicted_HPS(float MoveDamageFactor, float OpponentPower,
                                                      bool& isCriticalHit) {
  isCriticalHit = false;
  if (abilities->m_bInvincibleAbilityActive) return m_fDamageInflicted = 0;
  float damage = OpponentPower / APS::AvgBaseDamageByHit * MoveDamageFactor;
  const float critical =
      CalculateCriticalDamage(m_objAnimController->opponentAnimController->m_objHealthSystem->CurrentHealth());
  isCriticalHit = critical > 0;
  damage += critical;
  abilities->CheckCorrosionStart();
  if (m_objAnimController->IsInSpecialMoveReaction()) {
    m_fSpecialMoveDamage = damage;
    abilities->CheckRobotAbilityConditions();
    return m_fDamageInflicted;
  }
  damage *=
      m_fDEFENSE_Buff_ReductionFactor * m_objAnimController->CHDamageFactor * m_objAnimController->CH_Easy_DamageFactor;
  if (!isCriticalHit) damage *= 1 + m_oppRPSdamagePercent / 100;
  m_fDamageInflicted = std::min(m_fDamageInflicted + damage, m_fCurrentHealth);
  if (NewAIController::bPracticeModeFight) SetHealthInstantaneous();
  m_fHealthReductionRate = m_fDamageInflicted / kDrainTakes;
  if (FightAnalysisData::Instance().m_eFightModePlayed == eGameModes::PVP) {
    AddPotionAndMods(isCriticalHit);
    damage = m_fDamageInflicted;
  } else {
    abilities->CheckLastStand();
  }
  ShowInflictedDamageValueOnRobot(damage, isCriticalHit);
  QV::Debug::Debug::Log("{0} Damage Inflicted : {1} Current Health : {2}", object->Name(), m_fDamageInflicted,
                        m_fCurrentHealth);
  abilities->CheckRobotAbilityConditions();
  return m_fDamageInflicted;
}

void RobotHealthSystem::SetHealthInstantenousOnSpMoveReaction(float spMoveQTEdamagefactor) {
  const float damage = std::exchange(m_fSpecialMoveDamage, 0.0f) * m_fDEFENSE_Buff_ReductionFactor *
                       spMoveQTEdamagefactor * m_objAnimController->CHSPDamageFactor;
  m_fDamageInflicted += damage;
  ShowInflictedDamageValueOnRobot(damage, false);
  SetHealthInstantaneous();
}

// ---- Fights against other players ----

void RobotHealthSystem::AddPotionAndMods(bool isCriticalHit) {
  const float potion = IsPlayers() ? 0 : m_fDamageInflicted * UpperGame::PotionPercent(ePotion::POTION_DAMAGE) / 100;
  const float mod = abilities->DamageByMods(isCriticalHit);
  m_fDamageInflicted += potion + mod;
}
