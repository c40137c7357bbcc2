// What a blow costs.
#include "engine/core/random.h"
#include "game/fight/animation_controller.h"
#include "game/fight/new_ai_controller.h"
#include "game/fight/robot_health_system.h"
#include "game/robots/model/robot_config.h"
#include "game/robots/robot_info.h"
#include "game/state/fight_analysis_data.h"
#include "game/state/game_debug.h"
#include "game/state/upper_game.h"

namespace {

constexpr float kDrainTakes = 0.35f;  // seconds

/// Up to and with `percent`, so that one hit in a hundred passes even at 0.
bool Happens(int percent) { return Random::Range(0, 100) <= percent; }

}  // namespace

RobotHealthSystem& RobotHealthSystem::Opponent() const {
  return *Ref<RobotHealthSystem>(m_objAnimController->opponentAnimController->m_objHealthSystem);
}

float RobotHealthSystem::CalculateCriticalDamage(float aOppoHealth) const {
  return Happens(CDData.m_Probability * Opponent().CriticalHitFactor()) ? CDData.m_DamageInPercent * aOppoHealth : 0;
}

float RobotHealthSystem::CalculateDamageInflicted_HPS(float MoveDamageFactor, float OpponentPower,
                                                      bool& isCriticalHit) {
  isCriticalHit = false;
  if (m_bInvincibleAbilityActive) return m_fDamageInflicted = 0;
  float damage = OpponentPower / APS::AvgBaseDamageByHit * MoveDamageFactor;
  const float critical = CalculateCriticalDamage(Opponent().CurrentHealth());
  isCriticalHit = critical > 0;
  damage += critical;
  CheckCorrosionStart();
  if (m_objAnimController->IsInSpecialMoveReaction()) {
    m_fSpecialMoveDamage = damage;
    CheckRobotAbilityConditions();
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
    CheckLastStand();
  }
  ShowInflictedDamageValueOnRobot(damage, isCriticalHit);
  QV::Debug::Debug::Log("{0} Damage Inflicted : {1} Current Health : {2}", object->Name(), m_fDamageInflicted,
                        m_fCurrentHealth);
  CheckRobotAbilityConditions();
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
  const float mod = DamageByMods(isCriticalHit);
  m_fDamageInflicted += potion + mod;
}

/// What a mod adds to the blow. At most one works: the first whose case it is and whose chance holds.
float RobotHealthSystem::DamageByMods(bool isCriticalHit) {
  const AnimationController& robot = *m_objAnimController;
  const bool isHit = robot.IsInReaction();
  const bool hasBlocked = robot.IsInBlockReaction() || (robot.IsLastStateBlock() && robot.IsInHPBlockReaction());
  PVPModValues* own = Mod();
  const PVPModValues* other = Opponent().Mod();
  const auto part = [this](int percent) { return m_fDamageInflicted * static_cast<float>(percent) / 100; };
  const auto has = [](const PVPModValues* mod, eMods kind) { return mod && mod->m_eMod == kind; };

  if (has(own, eMods::PERFECT_BLOCK) && hasBlocked && Happens(own->m_iParam1)) {
    ShowMod(own->m_eMod);
    m_fDamageInflicted = 0;
    return 0;
  }
  if (has(other, eMods::INCREASE_LP_HP_DMG) && (isHit || robot.IsInBlockReaction())) return part(other->m_iParam1);
  if (has(own, eMods::CRIT_DMG_TO_HEALTH) && isCriticalHit && Happens(own->m_iParam1)) {
    m_fCurrentHealth = std::min(m_fCurrentHealth + part(own->m_iParam2), m_fStartHealth);
    m_fDamageInflicted = 0;
    ShowMod(own->m_eMod);
    return 0;
  }
  if (has(other, eMods::INCREASE_LP_DMG) && robot.IsInLPReaction()) {
    if (other->m_iValue1 >= other->m_iParam1) Opponent().ShowMod(other->m_eMod);
    return m_fDamageInflicted * other->m_fValue2 / 100;
  }
  if (has(own, eMods::REDUCE_OPP_HEALTH) && hasBlocked && Happens(own->m_iParam1)) {
    Opponent().m_fCurrentHealth -= Opponent().m_fStartHealth * static_cast<float>(own->m_iParam2) / 100;
    Opponent().ShowMod(own->m_eMod);
    return 0;
  }
  if (has(own, eMods::FINAL_BREATH) && own->m_iValue1 == 0) {
    if (m_fCurrentHealth - m_fDamageInflicted < m_fStartHealth * static_cast<float>(own->m_iParam1) / 100) {
      own->m_iValue1 = 1;
      own->m_fValue2 = static_cast<float>(own->m_iParam3);  // seconds of stronger blows
      ShowMod(own->m_eMod, own->m_iParam3);
    }
    return 0;
  }
  const bool hasFinalBreath = has(other, eMods::FINAL_BREATH) && other->m_fValue2 > 0;
  return hasFinalBreath && (isHit || robot.IsInBlockReaction()) ? part(other->m_iParam2) : 0;
}

PVPModValues* RobotHealthSystem::Mod() const {
  std::optional<PVPModValues>& mod = m_objAnimController->robotConfiguration->m_objRobotInfo->m_objModValues;
  return mod ? &*mod : nullptr;
}
