// What the mods of league fights do: counters that robots build up, and what they add to a blow or take off it.
#include "engine/core/clock.h"
#include "engine/core/random.h"
#include "game/fight/animation_controller.h"
#include "game/fight/clip_events/animation_events.h"
#include "game/fight/fight_screens.h"
#include "game/fight/robot_ability_system.h"
#include "game/fight/robot_health_system.h"
#include "game/robots/model/robot_config.h"
#include "game/robots/robot_info.h"

PVPModValues* RobotAbilitySystem::Mod() const {
  std::optional<PVPModValues>& mod = Robot().robotConfiguration->m_objRobotInfo->m_objModValues;
  return mod ? &*mod : nullptr;
}

/// Every so many light blows in a row make all later ones stronger.
void RobotAbilitySystem::CountModHits() {
  PVPModValues* mod = Mod();
  if (!mod || mod->m_eMod != eMods::INCREASE_LP_DMG) return;
  if (!Robot().opponentAnimController->IsInLPReaction()) {
    mod->m_iValue1 = 0;
  } else if (mod->m_iValue1 < mod->m_iParam1) {
    ++mod->m_iValue1;
  } else {
    mod->m_iValue1 = 0;
    mod->m_fValue2 += static_cast<float>(mod->m_iParam2);
  }
  Tell(Screens(), &FightScreens::UpdateModValues, Robot().m_ePlayerType);
}

void RobotAbilitySystem::UpdateFinalBreath() {
  PVPModValues* mod = Mod();
  if (!mod || mod->m_eMod != eMods::FINAL_BREATH || mod->m_fValue2 <= 0) return;
  mod->m_fValue2 = std::max(0.0f, mod->m_fValue2 - Time::Frame());
  Tell(Screens(), &FightScreens::UpdateModValues, Robot().m_ePlayerType);
}

/// At most one works: the first whose case it is and whose chance holds.
float RobotAbilitySystem::DamageByMods(bool isCriticalHit) {
  const AnimationController& robot = Robot();
  const bool isHit = robot.IsInReaction();
  const bool hasBlocked = robot.IsInBlockReaction() || (robot.IsLastStateBlock() && robot.IsInHPBlockReaction());
  PVPModValues* own = Mod();
  const PVPModValues* other = Opponent().Mod();
  const auto part = [this](int percent) { return health->PendingDamage() * static_cast<float>(percent) / 100; };
  const auto has = [](const PVPModValues* mod, eMods kind) { return mod && mod->m_eMod == kind; };

  if (has(own, eMods::PERFECT_BLOCK) && hasBlocked && RobotHealthSystem::Happens(own->m_iParam1)) {
    ShowMod(own->m_eMod);
    health->SetPendingDamage(0);
    return 0;
  }
  if (has(other, eMods::INCREASE_LP_HP_DMG) && (isHit || robot.IsInBlockReaction())) return part(other->m_iParam1);
  if (has(own, eMods::CRIT_DMG_TO_HEALTH) && isCriticalHit && RobotHealthSystem::Happens(own->m_iParam1)) {
    health->SetCurrentHealth(std::min(health->CurrentHealth() + part(own->m_iParam2), health->StartHealth()));
    health->SetPendingDamage(0);
    ShowMod(own->m_eMod);
    return 0;
  }
  if (has(other, eMods::INCREASE_LP_DMG) && robot.IsInLPReaction()) {
    if (other->m_iValue1 >= other->m_iParam1) Opponent().ShowMod(other->m_eMod);
    return health->PendingDamage() * other->m_fValue2 / 100;
  }
  if (has(own, eMods::REDUCE_OPP_HEALTH) && hasBlocked && RobotHealthSystem::Happens(own->m_iParam1)) {
    const float wholeHealth = Opponent().health->StartHealth();
    Opponent().health->ChangeHealth(-wholeHealth * static_cast<float>(own->m_iParam2) / 100);
    Opponent().ShowMod(own->m_eMod);
    return 0;
  }
  if (has(own, eMods::FINAL_BREATH) && own->m_iValue1 == 0) {
    if (health->CurrentHealth() - health->PendingDamage() <
        health->StartHealth() * static_cast<float>(own->m_iParam1) / 100) {
      own->m_iValue1 = 1;
      own->m_fValue2 = static_cast<float>(own->m_iParam3);  // seconds of stronger blows
      ShowMod(own->m_eMod, own->m_iParam3);
    }
    return 0;
  }
  const bool hasFinalBreath = has(other, eMods::FINAL_BREATH) && other->m_fValue2 > 0;
  return hasFinalBreath && (isHit || robot.IsInBlockReaction()) ? part(other->m_iParam2) : 0;
}

void RobotAbilitySystem::ShowMod(eMods mod, int seconds) const {
  const bool isOfFists = mod == eMods::INCREASE_LP_DMG;
  AnimationEvents* events = Robot().animevent;
  if (!events) return;
  events->SpawnAbiltyVfx(isOfFists ? SparkingPartReactant::RightHand : SparkingPartReactant::MiddleBody, seconds, mod);
}
