#include "game/fight/robot_health_system.h"

#include "engine/core/clock.h"
#include "game/fight/animation_controller.h"
#include "game/fight/fight_screens.h"
#include "game/robots/robot_info.h"
#include "game/state/globals.h"

namespace {

const auto s_class = RegisterComponent<RobotHealthSystem>();

constexpr float kDrainTakes = 0.35f;  // seconds

/// Of what is left at the start, by the damage that the robot brings from earlier fights.
constexpr float kHealthAtStart[] = {1, 0.9f, 0.75f, 0.5f};

}  // namespace

void RobotHealthSystem::Created() {
  if (Globals::isTagMode) return;
  m_objAnimController = object->Get<AnimationController>();
  m_objInGameController = FindFightScreens();
}

void RobotHealthSystem::InitHealthSystemSpecs(const RobotInfo& MyRobotInfo) {
  m_objAPS = MyRobotInfo.MyAPS();
  m_fMaxHealth = m_objAPS.Armor() * m_objAnimController->CHIncreasedHealth;
  m_fStartHealth = m_fMaxHealth * kHealthAtStart[static_cast<size_t>(MyRobotInfo.RobotDamageLevel())];
  m_fCurrentHealth = m_fStartHealth;
}

float RobotHealthSystem::CalculateDamageInflicted_HPS(float MoveDamageFactor, float OpponentPower,
                                                      bool& isCriticalHit) {
  isCriticalHit = false;
  const float damage = OpponentPower / APS::AvgBaseDamageByHit * MoveDamageFactor;
  if (m_objAnimController->IsInSpecialMoveReaction()) {
    m_fSpecialMoveDamage = damage;
    return m_fDamageInflicted;
  }
  m_fDamageInflicted += damage * m_objAnimController->CHDamageFactor * m_objAnimController->CH_Easy_DamageFactor;
  m_fDamageInflicted = std::min(m_fDamageInflicted, m_fCurrentHealth);
  m_fHealthReductionRate = m_fDamageInflicted / kDrainTakes;
  return m_fDamageInflicted;
}

void RobotHealthSystem::SetHealthInstantenousOnSpMoveReaction(float spMoveQTEdamagefactor) {
  const float damage = std::exchange(m_fSpecialMoveDamage, 0.0f) * spMoveQTEdamagefactor;
  Drain(std::exchange(m_fDamageInflicted, 0.0f) + damage * m_objAnimController->CHSPDamageFactor);
}

void RobotHealthSystem::Update() {
  if (m_fDamageInflicted <= 0 || m_objAnimController->IsInSpecialMoveReaction()) return;
  const float step = std::min(m_fDamageInflicted, Time::Frame() * m_fHealthReductionRate);
  m_fDamageInflicted -= step;
  Drain(step);
}

void RobotHealthSystem::Drain(float damage) { m_fCurrentHealth = std::max(0.0f, m_fCurrentHealth - damage); }

void RobotHealthSystem::ResetHealthToZero() { m_fDamageInflicted = m_fHealthReductionRate = m_fCurrentHealth = 0; }
