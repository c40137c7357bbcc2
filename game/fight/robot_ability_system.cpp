// Abilities. Mods are in robot_ability_system_mods.cpp.
#include "game/fight/robot_ability_system.h"

#include "engine/core/clock.h"
#include "engine/core/random.h"
#include "game/fight/ability_icon.h"
#include "game/fight/animation_controller.h"
#include "game/fight/clip_events/animation_events.h"
#include "game/fight/fight_screens.h"
#include "game/fight/game_events_screen.h"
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

const auto s_class = RegisterComponent<RobotAbilitySystem>();

// Milliseconds until the damage of an ability falls.
constexpr int kShortly = 500;
constexpr int kAtOnce = 10;

constexpr float kCorrosionEndsAt = 4;     // health points
constexpr float kCombustNumberEvery = 1;  // seconds

bool IsDue(int hitsRequired, int hits) { return AnimationController::HasMeetRequiredHitCondition(hitsRequired, hits); }

}  // namespace

void RobotAbilitySystem::Created() { health = object->Get<RobotHealthSystem>(); }

AnimationController& RobotAbilitySystem::Robot() const {
  return *Ref<AnimationController>(health->m_objAnimController);
}
RobotAbilitySystem& RobotAbilitySystem::Opponent() const { return Robot().opponentAnimController->Abilities(); }
FightScreens* RobotAbilitySystem::Screens() const { return health->m_objInGameController; }

eRobotAbility RobotAbilitySystem::Kind() const { return Robot().robotConfiguration->m_objRobotInfo->m_eRobotAbility; }
const RobotAbilityValues& RobotAbilitySystem::Ability() const {
  return Robot().robotConfiguration->m_objRobotInfo->m_RobotAbilityValues;
}
bool RobotAbilitySystem::IsAbilityLucky() const { return Random::Value() <= Ability().m_fProbability; }

void RobotAbilitySystem::LoadMeshEffect() {
  if (!HasAbility(SacredRage)) return;
  meshEffectReplicator = object->GetOrAdd<MeshEffectReplicator>();
  meshEffectReplicator->ReplicateMeshEffect(*object);
  meshEffectReplicator->EnableDisableMeshEffect(false);
}

void RobotAbilitySystem::StartAbility(float seconds, ePlayerType iconSide) {
  m_fAbilityTimer = m_fAbilityDuration = seconds;
  ShowIcon(Kind(), iconSide);
}

// ---- This robot strikes or blocks ----

void RobotAbilitySystem::StrikeWithAbilities(CharacterState blow) {
  const AnimationController& other = *Robot().opponentAnimController;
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
    Tell(Screens(), &FightScreens::UpdateAbliltyScore, ++m_iAbilityHitCnt, hitsRequired);
  }
  if (isBlocked) Opponent().CountBlockedBlow();
  CountModHits();
}

/// So many blocks scramble the other robot's system, with some luck.
void RobotAbilitySystem::CountBlockedBlow() {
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
void RobotAbilitySystem::StartLock() {
  StartAbility(static_cast<float>(Ability().m_iTimeInSecs), Opponent().Robot().m_ePlayerType);
  Tell(Screens(), &FightScreens::OnAbilityStatusChange, Robot().m_ePlayerType, true, Kind());
}

/// A raging robot hits critically more often. Each block can prolong it.
void RobotAbilitySystem::CheckAbilityBlockConditions() {
  if (!HasAbility(SacredRage) || !IsAbilityLucky()) return;
  StartAbility(m_fAbilityTimer + static_cast<float>(Ability().m_iTimeInSecs), Robot().m_ePlayerType);
  if (meshEffectReplicator) meshEffectReplicator->EnableDisableMeshEffect(true);
}

int RobotAbilitySystem::RageStacks() const {
  if (!HasAbility(SacredRage) || m_fAbilityTimer <= 0) return 0;
  return static_cast<int>(m_fAbilityTimer) / std::max(1, Ability().m_iTimeInSecs) + 1;
}

/// By which the chance of its critical hits is multiplied.
int RobotAbilitySystem::CriticalHitFactor() const {
  return static_cast<int>(Ability().m_factor * static_cast<float>(RageStacks())) + 1;
}

// ---- Charges that fly into the other robot when they are complete ----

void RobotAbilitySystem::StartQuantumCharge() {
  EndQuantumCharge();
  m_bAtomicCollapseAbilityActive = true;
  m_iAbilityHitCnt = 1;
  AnimationEvents* events = Robot().animevent;
  const Object* effect = events ? events->SpawnAbiltyVfx(AtomicCollapse, -1) : nullptr;
  objQuantumChargeVfx = effect ? effect->Get<QuantumChargeVfx>() : nullptr;
}

void RobotAbilitySystem::ChargeQuantum() {
  if (!m_bAtomicCollapseAbilityActive) return;
  ++m_iAbilityHitCnt;
  if (objQuantumChargeVfx) objQuantumChargeVfx->ActiveNextQuantumCharge();
}

void RobotAbilitySystem::ReleaseQuantumCharge() {
  m_iAbilityHitCnt = 0;  // blows that land while it flies release nothing more
  Opponent().health->TakeDamage(health->APS_Actual().Power() * Ability().m_factor, kShortly);
  AnimationEvents* events = Opponent().Robot().animevent;
  Object* body = events ? events->GetTransformForSparkEffect(SparkingPartReactant::MiddleBody) : nullptr;
  if (objQuantumChargeVfx && body) {
    objQuantumChargeVfx->ShootCharges(body, [self = Ref(this)] {
      if (self) self->m_bAtomicCollapseAbilityActive = false;
    });
  } else {
    m_bAtomicCollapseAbilityActive = false;
  }
}

void RobotAbilitySystem::EndQuantumCharge() {
  if (objQuantumChargeVfx) objQuantumChargeVfx->object->Destroy();
  objQuantumChargeVfx = nullptr;
}

// ---- This robot was struck ----

void RobotAbilitySystem::CheckRobotAbilityConditions() {
  RobotAbilitySystem& attacker = Opponent();
  const AnimationController& other = attacker.Robot();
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
  if (HasAbility(RoyalShockWave) && !Robot().IsInSpecialMoveReaction() && IsDue(ownTurn, hits) && IsAbilityLucky()) {
    ShockBack();
  }
  if (attacker.HasAbility(VenomousClaw) && !attacker.m_bVenomousClawAbilityActive &&
      other.GetState() < CharacterState::Intro && IsDue(attackersTurn, hits) && attacker.IsAbilityLucky()) {
    attacker.Claw();
  }
}

/// Its later blows are stronger, each time more.
void RobotAbilitySystem::RipArmor() {
  Robot().increaseInPower += health->APS_Actual().Power() * Ability().m_factor;
  ShowIcon(ArmorRip, Robot().m_ePlayerType);
  if (objAbilityIcon) objAbilityIcon->UpdateQuantitiy(m_iAbilityHitCnt);
  ++m_iAbilityHitCnt;
  Opponent().ShowMod(eMods::REDUCE_OPP_HEALTH);
}

/// The attacker feels a part of its own blow.
void RobotAbilitySystem::ThrowBack() {
  Opponent().health->TakeDamage(health->PendingDamage() * Ability().m_factor, kAtOnce);
  StartAbility(static_cast<float>(Ability().m_iTimeInSecs), Robot().m_ePlayerType);
  ShowAbility(eRobotAbility::ThrowBack, Ability().m_iTimeInSecs);
}

/// The attacker is struck and can only block for a while.
void RobotAbilitySystem::ShockBack() {
  isStunAbilityActive = true;
  StartAbility(static_cast<float>(Ability().m_iTimeInSecs), Robot().m_ePlayerType);
  Opponent().health->TakeDamage(Opponent().health->APS_Actual().Armor() * Ability().m_factor, kShortly);
  Opponent().ShowAbility(RoyalShockWave, Ability().m_iTimeInSecs);
}

/// The other robot is hurt and can only move for a while.
void RobotAbilitySystem::Claw() {
  m_bVenomousClawAbilityActive = true;
  StartAbility(static_cast<float>(Ability().m_iTimeInSecs), Robot().m_ePlayerType);
  Opponent().health->TakeDamage(health->APS_Actual().Armor() * Ability().m_factor, kShortly);
  Opponent().ShowAbility(VenomousClaw, Ability().m_iTimeInSecs);
}

// ---- Fire and corrosion ----

/// Gathers heat. False: this robot has just caught fire, and nothing else happens to it.
bool RobotAbilitySystem::CollectCombustion() {
  if (std::exchange(m_bCombustAbilityActiveHit, false)) return false;
  if (++abilityCombustCharges < Opponent().Ability().m_iPlayerHitCntFactor - 1) return true;
  abilityCombustCharges = 0;
  m_CombustAbilityActive = true;
  return true;
}

void RobotAbilitySystem::CheckCorrosionStart() {
  if (!Robot().IsInReaction() && !Robot().IsInSpecialMoveReaction()) return;
  const RobotAbilitySystem& attacker = Opponent();
  const RobotAbilityValues& ability = attacker.Ability();
  const bool isFire = attacker.HasAbility(Combust);
  if (isFire) {
    if (!std::exchange(m_CombustAbilityActive, false)) return;
    m_bCombustAbilityActiveHit = true;
    m_fCorrosionDamageDuration = static_cast<float>(ability.m_iTimeInSecs);
    m_fCorrosionDamageRate = ability.m_factor * health->MaxHealth() / 100;
    ShowAbility(Combust, ability.m_iTimeInSecs);
  } else if (attacker.HasAbility(CorrosiveFists) || attacker.HasAbility(SpectralBurn)) {
    m_fCorrosionDamageDuration = ability.m_primaryVal;
    m_fCorrosionDamageRate = ability.m_secondaryVal;
  } else {
    return;
  }
  m_fCorrosionDamageTimer = m_fCorrosionDamageDuration;
  HideIcon(std::exchange(m_corrosion, isFire ? Combust : SpectralBurn));  // a team-mate's
  if (Globals::IsAbilitySpecialRobot(attacker.Robot().robotConfiguration->m_objRobotInfo->m_strRobotName)) {
    ShowIcon(m_corrosion, Robot().m_ePlayerType);
  }
}

void RobotAbilitySystem::UpdateCorrosion() {
  if (m_fCorrosionDamageTimer <= 0) return;
  m_fCorrosionDamageTimer -= Time::Frame();
  if (m_fCorrosionDamageTimer <= 0) {
    health->ResetAffectedHealth();
    return HideIcon(m_corrosion);
  }
  if (AbilityIcon* icon = IconOf(m_corrosion))
    icon->UpdateProgress(m_fCorrosionDamageTimer / m_fCorrosionDamageDuration);
  const CharacterState state = Robot().GetState();
  const bool isStaged = FightStates::IsSpecialMove(state) || FightStates::IsSpecialMoveReaction(state) ||
                        FightStates::IsOneOf(state, CharacterState::RipOff, CharacterState::RipOffReaction);
  const GameEventsScreen* events = Screens() ? Screens()->EventsScreen() : nullptr;
  if (isStaged || health->m_bIsDEFENSE_Buff_BeingUsed || health->CurrentHealth() <= kCorrosionEndsAt ||
      (events && events->RipOffBubblePopQTEventsON()) || GameStateMachine::GetState() != GameState::Fight_With_AI) {
    return;
  }
  health->AddHealthPoints(-m_fCorrosionDamageRate * Time::Frame());
  combustTimer += Time::Frame();
  if (m_corrosion != Combust || combustTimer <= kCombustNumberEvery) return;
  combustTimer = 0;
  health->ShowInflictedDamageValueOnRobot(m_fCorrosionDamageRate, false);
}

// ---- Last Stand and Second Wind ----

/// A robot with this ability stops at a limit, and nothing hurts it for a while.
void RobotAbilitySystem::CheckLastStand() {
  const RobotAbilityValues& ability = Ability();
  const float limit = health->StartHealth() * static_cast<float>(ability.m_iHPLimit) / 100;
  if (!HasAbility(Invincible) || m_iInvinciblePlayCnt > ability.m_iPlayCnt) return;
  if (health->CurrentHealth() - health->PendingDamage() >= limit) return;
  health->SetPendingDamage(health->CurrentHealth() - limit);
  ++m_iInvinciblePlayCnt;
  m_bInvincibleAbilityActive = true;
  m_iAbilityHitCnt = 0;
  m_fAbilityTimer = m_fAbilityDuration = static_cast<float>(ability.m_iTimeInSecs);
  FightScreens* screens = Screens();
  if (!screens) return;
  screens->SetAbilityActive(true);
  screens->SetAbilityActive(eExclusiveRobotAbility::LAST_STAND, true);
  if (ability.m_iOppHitCnt == -1) return;
  screens->SetAbilityActive(eExclusiveRobotAbility::SECOND_WIND, true);
  screens->UpdateAbliltyScore(0, ability.m_iOppHitCnt);
}

// ---- Each frame ----

void RobotAbilitySystem::UpdateAbilities() {
  UpdateCorrosion();
  UpdateReconstruction();
  UpdateOwnAbility();
  UpdateFinalBreath();
  UpdateEchoes();
}

void RobotAbilitySystem::UpdateReconstruction() {
  const AnimationController& robot = Robot();
  const bool isReeling = robot.IsInReaction() || robot.IsInBlockReaction() || robot.IsInSpecialMoveReaction() ||
                         robot.IsInSpecialMoveBlockReaction();
  if (!HasAbility(Reconstruction) || isReeling || health->CurrentHealth() <= 0 ||
      health->CurrentHealth() > health->StartHealth()) {
    return;
  }
  health->ChangeHealth(health->MaxHealth() / 100 * Ability().m_primaryVal * Time::Frame());
}

void RobotAbilitySystem::UpdateOwnAbility() {
  if (m_fAbilityTimer <= 0) return;
  m_fAbilityTimer -= Time::Frame();
  if (m_fAbilityTimer <= 0) return EndAbility();
  const float left = m_fAbilityTimer / m_fAbilityDuration;
  if (AbilityIcon* icon = IconOf(Kind())) {
    icon->UpdateProgress(left);
    icon->UpdateQuantitiy(RageStacks());
  }
  if (m_bInvincibleAbilityActive) Tell(Screens(), &FightScreens::UpdateAbliltyProgress, 1 - left);
}

void RobotAbilitySystem::EndAbility() {
  const RobotAbilityValues& ability = Ability();
  const bool hasSecondWind =
      m_bInvincibleAbilityActive && ability.m_iOppHitCnt != -1 && m_iAbilityHitCnt >= ability.m_iOppHitCnt;
  if (hasSecondWind) health->ChangeHealth(health->StartHealth() * static_cast<float>(ability.m_iHPIncreaseFact) / 100);
  StopAbility();
}

void RobotAbilitySystem::StopAbility() {
  const eRobotAbility kind = Kind();
  FightScreens* screens = Screens();
  if (m_bInvincibleAbilityActive && screens) screens->SetAbilityActive(false);
  if (m_bShatterShockAbilityActive || m_bSystemScrambleAbilityActive) {
    Tell(screens, &FightScreens::OnAbilityStatusChange, Robot().m_ePlayerType, false, kind);
  }
  if (kind == SacredRage && meshEffectReplicator) meshEffectReplicator->EnableDisableMeshEffect(false);
  isStunAbilityActive = m_bVenomousClawAbilityActive = m_bShatterShockAbilityActive = m_bSystemScrambleAbilityActive =
      m_bInvincibleAbilityActive = false;
  m_fAbilityTimer = 0;
  if (kind != AtomicCollapse && kind != ArmorRip) m_iAbilityHitCnt = 0;  // these gather for the whole fight
  HideIcon(kind);
}

void RobotAbilitySystem::LeaveRing() {
  StopAbility();
  HideIcon(currentIcon);
}

/// A blow hurts once more some seconds later, whatever the other robot does then.
void RobotAbilitySystem::UpdateEchoes() {
  std::erase_if(m_fEcoStrikeAbilityTimer, [this](float& timer) {
    timer -= Time::Frame();
    if (timer > 0) return false;
    RobotAbilitySystem& other = Opponent();
    const float damage = health->APS_Actual().Power() * Ability().m_factor;
    other.health->ChangeHealth(-damage);
    other.ShowAbility(EchoStrike, -1);
    other.health->ShowInflictedDamageValueOnRobot(damage, false);
    return true;
  });
}

// ---- Icons and effects ----

void RobotAbilitySystem::ShowIcon(eRobotAbility ability, ePlayerType side) {
  HideIcon(currentIcon);
  if (FightScreens* screens = Screens()) objAbilityIcon = screens->AddAbilityIcon(ability, side);
  currentIcon = ability;
}

AbilityIcon* RobotAbilitySystem::IconOf(eRobotAbility ability) const {
  return currentIcon == ability ? objAbilityIcon.Get() : nullptr;
}

void RobotAbilitySystem::HideIcon(eRobotAbility ability) {
  if (AbilityIcon* icon = IconOf(ability)) icon->object->Destroy();
}

void RobotAbilitySystem::ShowAbility(eRobotAbility ability, int seconds) const {
  if (AnimationEvents* events = Robot().animevent) events->SpawnAbiltyVfx(ability, seconds);
}
