// The abilities of robots and the counters of their mods: what brings them on, what they do, and when they end.
//
// Each robot has one ability and keeps all that belongs to it, also when the other robot suffers. Only fire and
// corrosion are kept by the victim.
#include "engine/core/clock.h"
#include "engine/core/random.h"
#include "game/fight/ability_icon.h"
#include "game/fight/animation_controller.h"
#include "game/fight/clip_events/animation_events.h"
#include "game/fight/fight_screens.h"
#include "game/fight/game_state_machine.h"
#include "game/fight/quantum_charge_vfx.h"
#include "game/fight/robot_health_system.h"
#include "game/robots/model/mesh_effect_replicator.h"
#include "game/robots/model/robot_config.h"
#include "game/robots/robot_info.h"
#include "game/state/fight_analysis_data.h"
#include "game/state/globals_robots.h"

using enum eRobotAbility;

namespace {

// Milliseconds until the damage of an ability falls.
constexpr int kShortly = 500;
constexpr int kAtOnce = 10;

constexpr float kCorrosionEndsAt = 4;     // health points
constexpr float kCombustNumberEvery = 1;  // seconds

const RobotInfo& InfoOf(const AnimationController& robot) { return *robot.robotConfiguration->m_objRobotInfo; }

bool IsDue(int hitsRequired, int hits) { return AnimationController::HasMeetRequiredHitCondition(hitsRequired, hits); }

}  // namespace

const RobotAbilityValues& RobotHealthSystem::Ability() const {
  return InfoOf(*m_objAnimController).m_RobotAbilityValues;
}
bool RobotHealthSystem::HasAbility(eRobotAbility ability) const {
  return InfoOf(*m_objAnimController).m_eRobotAbility == ability;
}
bool RobotHealthSystem::IsAbilityLucky() const { return Random::Value() <= Ability().m_fProbability; }

void RobotHealthSystem::StartAbility(float seconds, ePlayerType iconSide) {
  m_fAbilityTimer = m_fAbilityDuration = seconds;
  ShowIcon(InfoOf(*m_objAnimController).m_eRobotAbility, iconSide);
}

// ---- This robot strikes or blocks ----

void RobotHealthSystem::StrikeWithAbilities(CharacterState blow) {
  const AnimationController& other = *m_objAnimController->opponentAnimController;
  const bool isBlocked = other.IsInBlockReaction();
  const int hitsRequired = Ability().m_iOppHitCnt;
  if (HasAbility(EchoStrike) && IsAbilityLucky()) {
    m_fEcoStrikeAbilityTimer.push_back(static_cast<float>(Ability().m_iTimeInSecs));
  }
  if (HasAbility(AtomicCollapse) && !isBlocked) {
    if (m_bAtomicCollapseAbilityActive) {
      ChargeQuantum();
    } else if (FightStates::IsHeavyAttack(blow) && IsAbilityLucky()) {
      StartQuantumCharge();
    }
  }
  if (HasAbility(ShatterShock) && !m_bShatterShockAbilityActive && IsDue(hitsRequired, ++m_iAbilityHitCnt)) {
    m_bShatterShockAbilityActive = true;
    StartLock();
  }
  if (m_bInvincibleAbilityActive && other.IsInReaction()) {
    Tell(m_objInGameController.Get(), &FightScreens::UpdateAbliltyScore, ++m_iAbilityHitCnt, hitsRequired);
  }
  if (isBlocked) Opponent().CountBlockedBlow();
  CountModHits();
}

/// So many blocks scramble the other robot's system, with some luck.
void RobotHealthSystem::CountBlockedBlow() {
  if (!HasAbility(SystemScramble) || m_bSystemScrambleAbilityActive) return;
  if (!IsDue(Ability().m_iOppHitCnt, ++m_iAbilityHitCnt)) return;
  if (IsAbilityLucky()) {
    m_bSystemScrambleAbilityActive = true;
    StartLock();
  } else {
    m_iAbilityHitCnt = 0;
  }
}

/// The other robot can't use some of its moves for a while, nor the player these buttons.
void RobotHealthSystem::StartLock() {
  StartAbility(static_cast<float>(Ability().m_iTimeInSecs), Opponent().m_objAnimController->m_ePlayerType);
  Tell(m_objInGameController.Get(), &FightScreens::OnAbilityStatusChange, m_objAnimController->m_ePlayerType, true,
       InfoOf(*m_objAnimController).m_eRobotAbility);
}

/// A raging robot hits critically more often. Each block can prolong it.
void RobotHealthSystem::CheckAbilityBlockConditions() {
  if (!HasAbility(SacredRage) || !IsAbilityLucky()) return;
  StartAbility(m_fAbilityTimer + static_cast<float>(Ability().m_iTimeInSecs), m_objAnimController->m_ePlayerType);
  if (meshEffectReplicator) meshEffectReplicator->EnableDisableMeshEffect(true);
}

int RobotHealthSystem::RageStacks() const {
  if (!HasAbility(SacredRage) || m_fAbilityTimer <= 0) return 0;
  return static_cast<int>(m_fAbilityTimer) / std::max(1, Ability().m_iTimeInSecs) + 1;
}

/// By which the chance of its critical hits is multiplied.
int RobotHealthSystem::CriticalHitFactor() const {
  return static_cast<int>(Ability().m_factor * static_cast<float>(RageStacks())) + 1;
}

/// Every so many light blows in a row make all later ones stronger.
void RobotHealthSystem::CountModHits() {
  PVPModValues* mod = Mod();
  if (!mod || mod->m_eMod != eMods::INCREASE_LP_DMG) return;
  if (!m_objAnimController->opponentAnimController->IsInLPReaction()) {
    mod->m_iValue1 = 0;
  } else if (mod->m_iValue1 < mod->m_iParam1) {
    ++mod->m_iValue1;
  } else {
    mod->m_iValue1 = 0;
    mod->m_fValue2 += static_cast<float>(mod->m_iParam2);
  }
  Tell(m_objInGameController.Get(), &FightScreens::UpdateModValues, m_objAnimController->m_ePlayerType);
}

// ---- Charges that fly into the other robot when they are complete ----

void RobotHealthSystem::StartQuantumCharge() {
  EndQuantumCharge();
  m_bAtomicCollapseAbilityActive = true;
  m_iAbilityHitCnt = 1;
  AnimationEvents* events = m_objAnimController->animevent;
  const Object* effect = events ? events->SpawnAbiltyVfx(AtomicCollapse, -1) : nullptr;
  objQuantumChargeVfx = effect ? effect->Get<QuantumChargeVfx>() : nullptr;
}

void RobotHealthSystem::ChargeQuantum() {
  if (!m_bAtomicCollapseAbilityActive) return;
  ++m_iAbilityHitCnt;
  if (objQuantumChargeVfx) objQuantumChargeVfx->ActiveNextQuantumCharge();
}

void RobotHealthSystem::ReleaseQuantumCharge() {
  Opponent().TakeDamage(m_objAPS.Power() * Ability().m_factor, kShortly);
  AnimationEvents* events = Opponent().m_objAnimController->animevent;
  Object* body = events ? events->GetTransformForSparkEffect(SparkingPartReactant::MiddleBody) : nullptr;
  if (objQuantumChargeVfx && body) {
    objQuantumChargeVfx->ShootCharges(body, [self = Ref(this)] {
      if (self) self->m_bAtomicCollapseAbilityActive = false;
    });
  } else {
    m_bAtomicCollapseAbilityActive = false;
  }
}

void RobotHealthSystem::EndQuantumCharge() {
  if (objQuantumChargeVfx) objQuantumChargeVfx->object->Destroy();
  objQuantumChargeVfx = nullptr;
}

// ---- This robot was struck ----

void RobotHealthSystem::CheckRobotAbilityConditions() {
  RobotHealthSystem& attacker = Opponent();
  const AnimationController& other = *attacker.m_objAnimController;
  const int hits = other.TotalHits();
  const int attackersTurn = attacker.Ability().m_iOppHitCnt, ownTurn = Ability().m_iOppHitCnt;
  if (attacker.m_bAtomicCollapseAbilityActive && IsDue(attackersTurn, attacker.m_iAbilityHitCnt)) {
    attacker.ReleaseQuantumCharge();
  } else if (attacker.HasAbility(ArmorRip) && attacker.IsAbilityLucky() && IsDue(attackersTurn, hits)) {
    attacker.RipArmor();
  } else if (HasAbility(eRobotAbility::ThrowBack) && IsDue(ownTurn, hits)) {
    ThrowBack();
  }
  if (attacker.HasAbility(Combust) && attacker.IsAbilityLucky() && !CollectCombustion()) return;
  if (HasAbility(RoyalShockWave) && !m_objAnimController->IsInSpecialMoveReaction() && IsDue(ownTurn, hits) &&
      IsAbilityLucky()) {
    ShockBack();
  }
  if (attacker.HasAbility(VenomousClaw) && !attacker.m_bVenomousClawAbilityActive &&
      other.GetState() < CharacterState::Intro && IsDue(attackersTurn, hits) && attacker.IsAbilityLucky()) {
    attacker.Claw();
  }
}

/// Its later blows are stronger, each time more.
void RobotHealthSystem::RipArmor() {
  m_objAnimController->increaseInPower += m_objAPS.Power() * Ability().m_factor;
  ShowIcon(ArmorRip, m_objAnimController->m_ePlayerType);
  if (objAbilityIcon) objAbilityIcon->UpdateQuantitiy(m_iAbilityHitCnt);
  ++m_iAbilityHitCnt;
  Opponent().ShowMod(eMods::REDUCE_OPP_HEALTH);
}

/// The attacker feels a part of its own blow.
void RobotHealthSystem::ThrowBack() {
  Opponent().TakeDamage(m_fDamageInflicted * Ability().m_factor, kAtOnce);
  StartAbility(static_cast<float>(Ability().m_iTimeInSecs), m_objAnimController->m_ePlayerType);
  ShowAbility(eRobotAbility::ThrowBack, Ability().m_iTimeInSecs);
}

/// The attacker is struck and can only block for a while.
void RobotHealthSystem::ShockBack() {
  isStunAbilityActive = true;
  StartAbility(static_cast<float>(Ability().m_iTimeInSecs), m_objAnimController->m_ePlayerType);
  Opponent().TakeDamage(Opponent().m_objAPS.Armor() * Ability().m_factor, kShortly);
  Opponent().ShowAbility(RoyalShockWave, Ability().m_iTimeInSecs);
}

/// The other robot is hurt and can only move for a while.
void RobotHealthSystem::Claw() {
  m_bVenomousClawAbilityActive = true;
  StartAbility(static_cast<float>(Ability().m_iTimeInSecs), m_objAnimController->m_ePlayerType);
  Opponent().TakeDamage(m_objAPS.Armor() * Ability().m_factor, kShortly);
  Opponent().ShowAbility(VenomousClaw, Ability().m_iTimeInSecs);
}

// ---- Fire and corrosion ----

/// Gathers heat. False: this robot has just caught fire, and nothing else happens to it.
bool RobotHealthSystem::CollectCombustion() {
  if (std::exchange(m_bCombustAbilityActiveHit, false)) return false;
  if (++abilityCombustCharges < Opponent().Ability().m_iPlayerHitCntFactor - 1) return true;
  abilityCombustCharges = 0;
  m_CombustAbilityActive = true;
  return true;
}

void RobotHealthSystem::CheckCorrosionStart() {
  if (!m_objAnimController->IsInReaction() && !m_objAnimController->IsInSpecialMoveReaction()) return;
  const RobotHealthSystem& attacker = Opponent();
  const RobotAbilityValues& ability = attacker.Ability();
  const bool isFire = attacker.HasAbility(Combust);
  if (isFire) {
    if (!std::exchange(m_CombustAbilityActive, false)) return;
    m_bCombustAbilityActiveHit = true;
    m_fCorrosionDamageDuration = static_cast<float>(ability.m_iTimeInSecs);
    m_fCorrosionDamageRate = ability.m_factor * m_fMaxHealth / 100;
    ShowAbility(Combust, ability.m_iTimeInSecs);
  } else if (attacker.HasAbility(CorrosiveFists) || attacker.HasAbility(SpectralBurn)) {
    m_fCorrosionDamageDuration = ability.m_primaryVal;
    m_fCorrosionDamageRate = ability.m_secondaryVal;
  } else {
    return;
  }
  m_fCorrosionDamageTimer = m_fCorrosionDamageDuration;
  if (Globals::IsAbilitySpecialRobot(InfoOf(*attacker.m_objAnimController).m_strRobotName)) {
    ShowIcon(isFire ? Combust : SpectralBurn, m_objAnimController->m_ePlayerType);
  }
}

void RobotHealthSystem::UpdateCorrosion() {
  if (m_fCorrosionDamageTimer <= 0) return;
  const eRobotAbility kind = Opponent().HasAbility(Combust) ? Combust : SpectralBurn;
  m_fCorrosionDamageTimer -= Time::Frame();
  if (m_fCorrosionDamageTimer <= 0) {
    ResetAffectedHealth();
    return HideIcon(kind);
  }
  if (AbilityIcon* icon = IconOf(kind)) icon->UpdateProgress(m_fCorrosionDamageTimer / m_fCorrosionDamageDuration);
  const CharacterState state = m_objAnimController->GetState();
  const bool isStaged = FightStates::IsSpecialMove(state) || FightStates::IsSpecialMoveReaction(state) ||
                        FightStates::IsOneOf(state, CharacterState::RipOff, CharacterState::RipOffReaction);
  if (isStaged || m_bIsDEFENSE_Buff_BeingUsed || m_fCurrentHealth <= kCorrosionEndsAt ||
      GameStateMachine::GetState() != GameState::Fight_With_AI) {
    return;
  }
  m_fDamageInflicted += m_fCorrosionDamageRate * Time::Frame();
  combustTimer += Time::Frame();
  if (kind != Combust || combustTimer <= kCombustNumberEvery) return;
  combustTimer = 0;
  ShowInflictedDamageValueOnRobot(m_fCorrosionDamageRate, false);
}

// ---- Last Stand and Second Wind ----

/// A robot with this ability stops at a limit, and nothing hurts it for a while.
void RobotHealthSystem::CheckLastStand() {
  const RobotAbilityValues& ability = Ability();
  const float limit = m_fStartHealth * static_cast<float>(ability.m_iHPLimit) / 100;
  if (!HasAbility(Invincible) || m_iInvinciblePlayCnt > ability.m_iPlayCnt) return;
  if (m_fCurrentHealth - m_fDamageInflicted >= limit) return;
  m_fDamageInflicted = m_fCurrentHealth - limit;
  ++m_iInvinciblePlayCnt;
  m_bInvincibleAbilityActive = true;
  m_iAbilityHitCnt = 0;
  m_fAbilityTimer = m_fAbilityDuration = static_cast<float>(ability.m_iTimeInSecs);
  if (!m_objInGameController) return;
  FightScreens& screens = *Ref<FightScreens>(m_objInGameController);
  screens.SetAbilityActive(true);
  screens.SetAbilityActive(eExclusiveRobotAbility::LAST_STAND, true);
  if (ability.m_iOppHitCnt == -1) return;
  screens.SetAbilityActive(eExclusiveRobotAbility::SECOND_WIND, true);
  screens.UpdateAbliltyScore(0, ability.m_iOppHitCnt);
}

// ---- Each frame ----

void RobotHealthSystem::UpdateAbilities() {
  UpdateCorrosion();
  UpdateReconstruction();
  UpdateOwnAbility();
  UpdateFinalBreath();
  UpdateEchoes();
}

void RobotHealthSystem::UpdateReconstruction() {
  const AnimationController& robot = *m_objAnimController;
  const bool isReeling = robot.IsInReaction() || robot.IsInBlockReaction() || robot.IsInSpecialMoveReaction() ||
                         robot.IsInSpecialMoveBlockReaction();
  if (!HasAbility(Reconstruction) || isReeling || m_fCurrentHealth <= 0 || m_fCurrentHealth > m_fStartHealth) return;
  m_fCurrentHealth += m_fMaxHealth / 100 * Ability().m_primaryVal * Time::Frame();
}

void RobotHealthSystem::UpdateOwnAbility() {
  if (m_fAbilityTimer <= 0) return;
  m_fAbilityTimer -= Time::Frame();
  if (m_fAbilityTimer <= 0) return EndAbility();
  const float left = m_fAbilityTimer / m_fAbilityDuration;
  if (AbilityIcon* icon = IconOf(InfoOf(*m_objAnimController).m_eRobotAbility)) {
    icon->UpdateProgress(left);
    icon->UpdateQuantitiy(RageStacks());
  }
  if (m_bInvincibleAbilityActive) Tell(m_objInGameController.Get(), &FightScreens::UpdateAbliltyProgress, 1 - left);
}

void RobotHealthSystem::EndAbility() {
  const RobotAbilityValues& ability = Ability();
  const eRobotAbility kind = InfoOf(*m_objAnimController).m_eRobotAbility;
  if (m_bInvincibleAbilityActive) {
    const bool hasSecondWind = ability.m_iOppHitCnt != -1 && m_iAbilityHitCnt >= ability.m_iOppHitCnt;
    if (hasSecondWind) m_fCurrentHealth += m_fStartHealth * static_cast<float>(ability.m_iHPIncreaseFact) / 100;
    if (m_objInGameController) m_objInGameController->SetAbilityActive(false);
  }
  if (m_bShatterShockAbilityActive || m_bSystemScrambleAbilityActive) {
    Tell(m_objInGameController.Get(), &FightScreens::OnAbilityStatusChange, m_objAnimController->m_ePlayerType, false,
         kind);
  }
  if (kind == SacredRage && meshEffectReplicator) meshEffectReplicator->EnableDisableMeshEffect(false);
  isStunAbilityActive = m_bVenomousClawAbilityActive = m_bShatterShockAbilityActive = m_bSystemScrambleAbilityActive =
      m_bInvincibleAbilityActive = false;
  m_fAbilityTimer = 0;
  m_iAbilityHitCnt = 0;
  HideIcon(kind);
}

void RobotHealthSystem::UpdateFinalBreath() {
  PVPModValues* mod = Mod();
  if (!mod || mod->m_eMod != eMods::FINAL_BREATH || mod->m_fValue2 <= 0) return;
  mod->m_fValue2 = std::max(0.0f, mod->m_fValue2 - Time::Frame());
  Tell(m_objInGameController.Get(), &FightScreens::UpdateModValues, m_objAnimController->m_ePlayerType);
}

/// A blow hurts once more some seconds later, whatever the other robot does then.
void RobotHealthSystem::UpdateEchoes() {
  std::erase_if(m_fEcoStrikeAbilityTimer, [this](float& timer) {
    timer -= Time::Frame();
    if (timer > 0) return false;
    RobotHealthSystem& other = Opponent();
    const float damage = m_objAPS.Power() * Ability().m_factor;
    other.m_fCurrentHealth -= damage;
    other.ShowAbility(EchoStrike, -1);
    other.ShowInflictedDamageValueOnRobot(damage, false);
    return true;
  });
}

// ---- Icons and effects ----

void RobotHealthSystem::ShowIcon(eRobotAbility ability, ePlayerType side) {
  HideIcon(currentIcon);
  if (m_objInGameController) objAbilityIcon = m_objInGameController->AddAbilityIcon(ability, side);
  currentIcon = ability;
}

AbilityIcon* RobotHealthSystem::IconOf(eRobotAbility ability) const {
  return currentIcon == ability ? objAbilityIcon.Get() : nullptr;
}

void RobotHealthSystem::HideIcon(eRobotAbility ability) {
  if (AbilityIcon* icon = IconOf(ability)) icon->object->Destroy();
}

void RobotHealthSystem::ShowAbility(eRobotAbility ability, int seconds) const {
  if (AnimationEvents* events = m_objAnimController->animevent) events->SpawnAbiltyVfx(ability, seconds);
}

void RobotHealthSystem::ShowMod(eMods mod, int seconds) const {
  const bool isOfFists = mod == eMods::INCREASE_LP_DMG;
  AnimationEvents* events = m_objAnimController->animevent;
  if (!events) return;
  events->SpawnAbiltyVfx(isOfFists ? SparkingPartReactant::RightHand : SparkingPartReactant::MiddleBody, seconds, mod);
}
