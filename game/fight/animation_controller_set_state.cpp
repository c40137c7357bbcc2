// Changes of state: who may refuse or replace them, and what follows from them.
#include "engine/animation/clip_player.h"
#include "engine/physics/collider.h"
#include "game/fight/animation_controller.h"
#include "game/fight/animation_controller_observer.h"
#include "game/fight/clip_events/animation_events.h"
#include "game/fight/fight_screens.h"
#include "game/fight/game_events_screen.h"
#include "game/fight/robot_ability_system.h"
#include "game/fight/robot_health_system.h"
#include "game/robots/model/root_motion_computer.h"
#include "game/state/fight_analysis_data.h"
#include "game/state/game_debug.h"
#include "game/state/globals.h"

using namespace FightStates;

namespace {

constexpr float kDashBackTime = 1.0f / 6;  // seconds
constexpr float kNormalReach = 7;          // metres between the robots
constexpr float kIntroReach = 20;
constexpr float kBannerBeforeEnd = 1;  // seconds

}  // namespace

void AnimationController::SetState(CharacterState value, float fadeLength) {
  if (value == state && animState && animState->wrap == ClipWrap::Loop && !IsBeaten()) return;
  if (Globals::isTagMode) {
    if (!IsThisGetInGetOut(value) && rootMotionComputer) rootMotionComputer->SetEnabled(true);
    if (value == state && IsInGetInGetOut()) return;
  }
  // Nothing may refuse the end of a fight, or there would be none: neither a clip that still runs, nor an ability, nor
  // a blow that the winner feels too late.
  if (!IsEnd(value)) {
    if (IsEnd(state) && !Globals::isTagMode) return;
    // The order counts: zero health may replace the state, and the tests after it see the new one.
    if (FightStates::IsReaction(value) && !IsReadyToReactState()) return;
    const bool leavesTeam = Globals::isTagMode && IsThisGetInGetOut(value);
    if (!leavesTeam && !CheckIfHealthIsZeroInSetState(value)) return;
    if (IsStunnedFor(value) || IsDisarmedFor(value)) return;
  }

  // Nothing is kept from above: the tests may have changed both robots, this one too.
  lastState = state;
  if (value != Intro) FaceOpponent();
  MAX_DISTANCE_BETWEEN_ROBOTS = value == Intro ? kIntroReach : kNormalReach;
  dist_between_on_state_change = opponent ? DistanceToOpponent() : 0;
  if (value == Win && RobotName() == "gemstone") TakePose(myPos, myRot);
  CountCounterHit(value);
  if (IsInBlockReaction()) FightAnalysisData::Instance().BlockEvent(m_ePlayerType);
  value = WithOpponentsAbilities(value);
  if (IsInSpecialMoveReaction()) opponentAnimController->Abilities().ChargeQuantum();

  state = value;
  hitFrameIsDue = true;
  if (IsOneOf(value, GetUp, Stance)) m_objHealthSystem->ResetAffectedHealth();
  PlayClip(fadeLength);
  dashBackRate = Move(value).dashBackDistance / kDashBackTime;
  SetDefaultCapsuleRadius();
  if (value == Win) BeginVictory();
  NarrowCapsule();
  if (IsInSpecialMoveSuccess()) NoteSpecialMove();
  bIsReadyToAct = false;
  UpdateHealthAndBGWhenReactionSet();
  Tell(hIGM.Get(), &FightScreens::UpdateIngameTutorialParam, m_ePlayerType);
  if (observer) observer->StateSet(state, this);
  DressForState();
}

/// The other robot's stun leaves only blocks, reactions and the way down.
bool AnimationController::IsStunnedFor(CharacterState value) const {
  if (!opponentAnimController->Abilities().isStunAbilityActive) return false;
  const bool isStunned = IsBetween(value, Forward, DodgeRight) || IsBetween(value, LeftPunch, UpperBlock) ||
                         IsBetween(value, SpecialMove1, RipOff);
  if (isStunned) {
    QV::Debug::Debug::Log("InRobotStunned STATE: " + NameOf(value) + " Robot name = " + RobotName() +
                          "  opponenState = " + NameOf(opponentAnimController->GetState()));
  }
  return isStunned;
}

/// The other robot's claw leaves only steps, reactions and the way down.
bool AnimationController::IsDisarmedFor(CharacterState value) const {
  return opponentAnimController->Abilities().m_bVenomousClawAbilityActive &&
         (IsBlock(value) || IsAction(value) || IsBetween(value, SpecialMove1, RipOff));
}

/// Blocks and light blows that an ability of the other robot breaks off. What others do to a robot goes on, and so does
/// the end of the fight.
CharacterState AnimationController::WithOpponentsAbilities(CharacterState value) const {
  if (IsEnd(value) || value == WeakStance || IsThisGetInGetOut(value)) return value;
  if (IsThisReaction(value) || IsBlockReaction(value)) return value;
  const RobotAbilitySystem& other = opponentAnimController->Abilities();
  const bool breaksBlock = other.m_bShatterShockAbilityActive && IsBlock(value);
  const bool breaksBlow = other.m_bSystemScrambleAbilityActive && IsInLPAttack();
  if (!breaksBlock && !breaksBlow) return value;
  QV::Debug::Debug::LogError("{0} State change from {1} to {2}", RobotName(), NameOf(value), NameOf(Stance));
  return Stance;
}

/// Whoever is struck in the middle of a blow was countered.
void AnimationController::CountCounterHit(CharacterState value) {
  if (!IsInAction() || !IsThisReaction(value)) return;
  const ePlayerType winner = OtherSide();
  if (FightStates::IsSpecialMoveReaction(value)) {
    Announce(winner, &GameEventsScreen::ShowPlayerSpecialCounterHit, &GameEventsScreen::ShowOpponentSpecialCounterHit);
    FightAnalysisData::Instance().CounterWithSPAttk(winner);
  } else {
    Announce(winner, &GameEventsScreen::ShowPlayerCounterHit, &GameEventsScreen::ShowOpponentCounterHit);
    FightAnalysisData::Instance().CounterWithAttk(winner);
  }
}

void AnimationController::PlayClip(float fadeLength) {
  if (animevent) animevent->EndClip();
  const AnimationInfo& move = Move(state);
  animState = Player().CrossFadeAfresh(move.animName, fadeLength);
  if (!animState) return;  // the next state follows at once
  const CharacterState blow = opponentAnimController->GetState();
  const bool isTuned =
      (blow == RightPunch && state == RightPunchReaction) || (blow == RightLowercut && state == RightLowercutReaction);
  animState->speed = move.animSpeed * (isTuned ? AnimFactor : 1);
}

void AnimationController::BeginVictory() {
  if (RobotName() == "gemstone" && rootMotionComputer) rootMotionComputer->SetEnabled(false);
  if (GameEventsScreen* events = Events(); events && animState) {
    const double delay = std::max(0.0f, animState->Length() - kBannerBeforeEnd);
    if (m_ePlayerType == ePlayerType::USER_ROBOT) {
      events->In<&GameEventsScreen::ShowYouWin>(delay);
    } else {
      events->In<&GameEventsScreen::ShowYouLose>(delay);
    }
  }
  if (PassesThroughRopes() && Move(state).bCapsuleReduction) {
    for (AnimationController* robot : {this, opponentAnimController.Get()}) {
      auto* capsule = robot->object->Get<CapsuleCollider>();
      if (capsule) capsule->radius = capsule->height = 0;
    }
  }
}

bool AnimationController::IsReadyToReactState() const {
  return !animState || ClipTime() >= Move(state).reactOverFrameTime;
}
