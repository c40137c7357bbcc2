// The moment at which a blow lands, and what it brings both robots.
#include "game/fight/animation_controller.h"
#include "game/fight/animation_controller_observer.h"
#include "game/fight/battle_gauge.h"
#include "game/fight/collision_controller.h"
#include "game/fight/fight_screens.h"
#include "game/fight/game_events_screen.h"
#include "game/fight/robot_ability_system.h"
#include "game/fight/robot_health_system.h"
#include "game/robots/abilities/robot_abilities_config_data.h"
#include "game/robots/robot_info.h"
#include "game/state/fight_analysis_data.h"
#include "game/state/globals.h"
#include "game/state/globals_saved.h"

using namespace FightStates;

namespace {

// Lands blows and settles what they cost and earn. CheckHitFrame waits for the hit time of the
// current move, tests reach and angle, and hands a good blow to StrikeOpponent.
// UpdateHealthAndBGWhenReactionSet runs on the robot that was struck and reads the blow from the
// attacker's current state, so the attacker must not have left that state yet. The combo counter
// grows with unblocked blows and is closed by CountCombo once the other robot no longer reels.
constexpr int kLongestCombo = 5;

}  // namespace

void AnimationController::CheckHitFrame() {
  const bool isStaged = FightStates::IsSpecialMove(state) || state == RipOff || IsStagedReaction(state);
  const float hit = Move(state).hitFrameTime;
  // A negative hit time means that the state has no blow. With a hit time of 0.3, a frame at 0.28
  // returns here and the next one at 0.31 strikes.
  if (!animState || isStaged || !hitFrameIsDue || hit < 0 || ClipTime() < hit) return;
  hitFrameIsDue = false;  // each blow lands once, also when its moment is exactly that of a frame
  // Reactions can end the fight and change both robots: what the blow was must be known before.
  const CharacterState blow = state;
  const bool isInRange = IsOpponentInRange(blow);
  if (isInRange && IsOpponentSufficientlyAligned()) {
    StrikeOpponent(blow);
  } else {
    FightAnalysisData::Instance().UnsuccessfulLPOrHP(m_ePlayerType, blow);
  }
  // Misses are reported too, and by now the state may no longer be the one that struck.
  if (observer) observer->OnHitFrame(this);
}

void AnimationController::StrikeOpponent(CharacterState blow) {
  FightAnalysisData& record = FightAnalysisData::Instance();
  const AnimationController& other = *opponentAnimController;
  if (opponentCollisionController->CollisionDetection()) {
    if (!other.IsInBlockReaction()) IncrementMyComboCount();
    if (m_ePlayerType == ePlayerType::USER_ROBOT && IsAction(blow)) record.SuccessfulLPOrHP(m_ePlayerType, blow);
  }
  record.HitEvent(m_ePlayerType, other.IsInReaction(), other.IsInBlockReaction(), other.IsInDodge());
  // Gets the saved blow, since state may have changed, and runs even when no collision was found.
  Abilities().StrikeWithAbilities(blow);
}

void AnimationController::IncrementMyComboCount() { comboCounter = std::min(comboCounter + 1, kLongestCombo); }

/// A combo lasts as long as the other robot reels.
void AnimationController::CountCombo() {
  if (opponentAnimController->IsInReaction()) return;
  // A single blow is no combo. Three blows give 3, which is announced; the reset to 0 keeps the
  // next frame from announcing it again.
  if (comboCounter > 1) {
    Announce(m_ePlayerType, &GameEventsScreen::ShowPlayerComboInfo, &GameEventsScreen::ShowOpponentComboInfo,
             comboCounter);
  }
  FightAnalysisData::Instance().SuccessfulMaxCombosPerformed(m_ePlayerType, comboCounter);
  comboCounter = 0;
}

// ---- Reach ----

float AnimationController::DistanceToOpponent() const {
  return glm::distance(object->Position(), opponent->Position());
}

// Measures the distance now, at the hit, whereas IsAttackAbleToHit uses the one from the start of
// the move.
bool AnimationController::IsOpponentInRange(CharacterState s) const { return DistanceToOpponent() <= Move(s).hitDist; }

bool AnimationController::IsOpponentSufficientlyAligned() {
  // Both tests also note the opponent's special moves.
  if (IsInSpecialMoveSuccess() || IsInSpecialMoveReaction()) return true;
  const glm::vec3 way = opponent->Position() - object->Position();
  const float length = glm::length(way);
  if (length < 1e-15f) return true;
  // Rounding can push the cosine slightly past 1, where acos yields NaN. The comparison would then
  // fail, and a perfectly straight blow would miss.
  const float cosine = std::clamp(glm::dot(object->Forward(), way) / length, -1.0f, 1.0f);
  return glm::degrees(std::acos(cosine)) < Globals::MaxAngleAllowed;
}

int AnimationController::TotalHits() const {
  const RobotFightAnalysis& player = FightAnalysisData::Instance().m_objUserRobotAnalysisData;
  return m_ePlayerType == ePlayerType::USER_ROBOT ? player.m_iTotalHits : player.m_iTotalHitsTaken;
}

// ---- What the robot that was struck loses ----

void AnimationController::UpdateHealthAndBGWhenReactionSet() {
  AnimationController& attacker = *opponentAnimController;
  const AnimationInfo& blow = attacker.Move(attacker.GetState());
  const RobotInfo& attackerInfo = attacker.Info();
  if (IsInReaction()) {
    attacker.UpdateBGPNormal();
    const bool isSwift = attackerInfo.m_eRobotAbility == eRobotAbility::SwiftStrikes && attacker.IsInLPAttack();
    TakeBlow(blow.damageVal * (isSwift ? attackerInfo.m_RobotAbilityValues.m_primaryVal : 1));
    // The exchange returns the old value while setting the flag, so the words appear for the first
    // unblocked blow alone.
    if (!std::exchange(m_isFirstHitDone, true)) {
      Announce(attacker.m_ePlayerType, &GameEventsScreen::ShowPlayerFirstAttack,
               &GameEventsScreen::ShowOpponentFirstAttack);
    }
  } else if (IsInBlockReaction()) {
    Abilities().CheckAbilityBlockConditions();
    attacker.UpdateBGPNormal();
    // This ability belongs to the robot that blocks, while SwiftStrikes above belongs to the
    // attacker. A value of 0.5 would turn a blocked damage of 10 into 5.
    const bool isBulwark = Info().m_eRobotAbility == eRobotAbility::SteelBulwark && attacker.IsInHPAttack();
    TakeBlow(blow.blockDamageVal * (isBulwark ? Info().m_RobotAbilityValues.m_primaryVal : 1));
  } else if (IsInSpecialMoveReaction() && TakeBlow(blow.damageVal)) {
    // The damage was already taken inside the condition; just the words depend on the critical
    // hit.
    Announce(attacker.m_ePlayerType, &GameEventsScreen::ShowPlayerCriticalHit,
             &GameEventsScreen::ShowOpponentCriticalHit);
  }
}

/// True: it was a critical hit.
bool AnimationController::TakeBlow(float damage) {
  const AnimationController& attacker = *opponentAnimController;
  bool isCriticalHit = false;
  m_objHealthSystem->CalculateDamageInflicted_HPS(
      attacker.m_fATTACK_Buff_Multiplier * damage,
      attacker.increaseInPower + attacker.m_objHealthSystem->APS_Actual().Power(), isCriticalHit);
  return isCriticalHit;
}

/// The blow that has just landed fills this robot's gauge.
void AnimationController::UpdateBGPNormal() {
  if (!IsInAction()) return;
  if (IsTutorialFight() && hIGM && hIGM->TutorialPage() >= 1 && hIGM->TutorialPage() <= 4) return;
  const float points = CHBGFactor * Move(state).bgp;
  if (opponentAnimController->IsInBlockReaction()) {
    // Half the points for a blocked blow: a move worth 10 with a factor of 1.5 brings 7.5 instead
    // of 15. The return also spares the opponent's gauge from PowerDrain.
    battleGauge->IncreamentBGP(points * 0.5f);
    return;
  }
  battleGauge->IncreamentBGP(points);
  if (Info().m_eRobotAbility != eRobotAbility::PowerDrain) return;
  opponentAnimController->battleGauge->DecreamentBGP(
      IsInLPAttack() ? Info().m_RobotAbilityValues.m_primaryVal
                     : RobotAbilitiesConfigData::Instance().PowerDrainData.BGDrainByHP);
}

bool AnimationController::IsTutorialFight() { return Globals::TutorialScreenInfo::IsFirstFight(); }
