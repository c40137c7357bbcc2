// Special moves, from the press of the button to their end, and what robots wear and weigh in their big moves.
#include "engine/physics/collider.h"
#include "game/fight/animation_controller.h"
#include "game/fight/battle_gauge.h"
#include "game/fight/fight_screens.h"
#include "game/fight/game_events_screen.h"
#include "game/fight/game_state_machine.h"
#include "game/fight/robot_ability_system.h"
#include "game/fight/robot_health_system.h"
#include "game/fight/robot_staging.h"
#include "game/fight/special_camera.h"
#include "game/fight/tag_team_controller.h"
#include "game/robots/model/robot_config.h"
#include "game/robots/model/root_motion_computer.h"
#include "game/robots/robot_info.h"
#include "game/sound/sound_manager.h"
#include "game/state/fight_analysis_data.h"
#include "game/state/globals.h"

using namespace FightStates;

namespace {

struct SpecialMoveStates {
  CharacterState move;
  CharacterState fail;
  CharacterState reaction;
  CharacterState blockReaction;
  eSpCameraState camera;
};
constexpr SpecialMoveStates kSpecialMoves[] = {
    {SpecialMove1, SpecialMove1Fail, SpecialMove1Reaction, SpecialMove1BlockReaction, eSpCameraState::SpecialMove1},
    {SpecialMove2, SpecialMove2Fail, SpecialMove2Reaction, SpecialMove2BlockReaction, eSpCameraState::SpecialMove2},
    {SpecialMove3, SpecialMove3Fail, SpecialMove3Reaction, SpecialMove3BlockReaction, eSpCameraState::SpecialMove3},
};
const SpecialMoveStates& StatesOf(CharacterState move) {
  return move == SpecialMove3 ? kSpecialMoves[2] : move == SpecialMove2 ? kSpecialMoves[1] : kSpecialMoves[0];
}

constexpr float kMoveUnderStunCosts = 300;
constexpr float kStagedDistance = 0.95f;  // of the one at which the move hits
constexpr float kNarrowCapsule = 0.35f;   // of the usual radius

}  // namespace

// ---- Success, miss or block ----

void AnimationController::PerformSpecialMove(CharacterState value) {
  AnimationController& other = *opponentAnimController;
  const RobotHealthSystem& otherHealth = *other.m_objHealthSystem;
  if (other.Abilities().isStunAbilityActive || other.Abilities().m_bVenomousClawAbilityActive) {
    ShowSPMissVFX(value);
    battleGauge->DecreamentBGP(kMoveUnderStunCosts);
    return;
  }
  Globals::currSpecialMoveState = value;
  // A robot at zero health would fall in the middle of this and make the winner its victim.
  if (otherHealth.CurrentHealth() <= 0 || m_objHealthSystem->CurrentHealth() <= 0) return;
  const bool hits = IsOpponentInRange(value) && IsOpponentSufficientlyAligned();
  const bool isBlocked = other.IsInBlock() && Info().m_eRobotAbility != eRobotAbility::ShowStopper;
  if (IsTutorialFight() || (hits && !isBlocked)) {
    SuccessfulSpecialMove(value);
  } else if (hits) {
    BlockedSpecialMove(value);
  } else {
    MissedSpecialMove(value);
  }
  UpdateBGPSpecial();
  other.UpdateBGPSpecial();
}

void AnimationController::SuccessfulSpecialMove(CharacterState value) {
  AnimationController& other = *opponentAnimController;
  const SpecialMoveStates& states = StatesOf(value);
  if (value != SpecialMove1) Globals::bIsSwipeEnable = true;
  const RobotStaging::Pose pose =
      RobotStaging::ForSpecialMove(RobotName(), value, m_ePlayerType, {myPos, myRot}, {other.myPos, other.myRot});
  TakePose(pose.position, pose.rotation);
  PlaceOpponentAhead(kStagedDistance * Move(value).hitDist);
  SetState(value);
  other.SetState(states.reaction);
  FilmWith(states.camera);
  Announce(m_ePlayerType, &GameEventsScreen::ShowPlayerSpecialName, &GameEventsScreen::ShowOpponentSpecialName, value);
  Tell(Events(), &GameEventsScreen::StartSpecialMoveTapping, m_ePlayerType);
  if (IsTutorialFight() && hIGM) {
    hIGM->SetTutorialPage(m_ePlayerType == ePlayerType::USER_ROBOT ? 7 : 8);
    hIGM->ShowScreen("IngameTutorialScreen");
    GameStateMachine::SetState(GameState::GamePaused);
  }
  SoundManager::Play(SoundEffect::SP_Move_Start);
  FightAnalysisData::Instance().SuccessfulSpecialMovesPerformed(m_ePlayerType, value,
                                                                other.m_objHealthSystem->CurrentHealth());
}

void AnimationController::SnapMe(CharacterState s) {
  if (!FightStates::IsSpecialMove(s) && s != RipOff) return;
  FaceOpponent();
  const glm::vec3 way = object->Forward() * (DistanceToOpponent() - kStagedDistance * Move(s).hitDist);
  if (!RunsInto("Ring", defaultCapsuleRadius, way)) object->SetPosition(object->Position() + way);
}

void AnimationController::MissedSpecialMove(CharacterState value) {
  SetState(StatesOf(value).fail);
  ShowSPMissVFX(value);
}

void AnimationController::ShowSPMissVFX(CharacterState value) {
  Announce(m_ePlayerType, &GameEventsScreen::ShowPlayerSpecialMissed, &GameEventsScreen::ShowOpponentSpecialMissed);
  SoundManager::Play(SoundEffect::SP_Move_Missed);
  FightAnalysisData::Instance().SpecialMovesMissed(m_ePlayerType, value);
}

void AnimationController::BlockedSpecialMove(CharacterState value) {
  Announce(m_ePlayerType, &GameEventsScreen::ShowPlayerSpecialBlocked, &GameEventsScreen::ShowOpponentSpecialBlocked);
  opponentAnimController->SetState(StatesOf(value).blockReaction);
  SetState(StatesOf(value).fail);
  SoundManager::Play(SoundEffect::SP_Move_Missed);
  FightAnalysisData::Instance().SpecialMovesBlocked(m_ePlayerType, value);
}

/// The attacker pays, whatever came of it; who was hit gets something for it.
void AnimationController::UpdateBGPSpecial() {
  if (IsInSpecialMoveReaction() || IsInSpecialMoveBlockReaction()) {
    battleGauge->IncreamentBGP(CHBGFactor * Move(state).bgp);
    return;
  }
  const bool hasSucceeded = IsInSpecialMoveSuccess();
  if (!hasSucceeded && !IsInSpecialMoveFail()) return;
  battleGauge->DecreamentBGP(BattleGauge::SP_BattleguagePoints(battleGauge->mCurrentSplevel));
  if (hasSucceeded && Info().m_eRobotAbility == eRobotAbility::PowerDrain) {
    opponentAnimController->battleGauge->DecreamentBGP(Info().m_RobotAbilityValues.m_secondaryVal);
  }
}

void AnimationController::EndSpecialMove(CharacterState next) {
  FilmWith(eSpCameraState::None);
  ResetPosition();
  // Whom it knocked out of a team still lies where the fight's camera now stands, and would leap up before it.
  Tell(TagTeamController::Instance_TagteamController.Get(), &TagTeamController::DisableRobot, OtherSide());
  Tell(Events(), &GameEventsScreen::StopSpecialMoveTapping);
  SetState(next);
  EnableRootMotionComputer();
  if (next != Win) Tell(hIGM.Get(), &FightScreens::PlayMusic, eIngameMusicType::THEME_MUSIC);
}

/// Now the duel is decided, and with it how much the move hurts.
void AnimationController::EndSpecialMoveReaction(CharacterState next) {
  GameEventsScreen* events = Events();
  const float factor = events ? events->SpecaialMoveHealthDamageFactor() : 0;
  const bool isPlayer = m_ePlayerType == ePlayerType::USER_ROBOT;
  Tell(events, isPlayer ? &GameEventsScreen::ShowPlayerSpecialDefence : &GameEventsScreen::ShowPlayerSpecialDamage,
       factor);
  m_objHealthSystem->SetHealthInstantenousOnSpMoveReaction(isPlayer ? 1 - factor : 1 + factor);
  SetState(next);
  EnableRootMotionComputer();
  if (!isPlayer && IsTutorialFight()) Tell(hIGM.Get(), &FightScreens::ShowTutorialAfterSpecialMove);
}

// The opponent's buffs ask whether it has tried one.
void AnimationController::NoteSpecialMove() {
  if (m_ePlayerType == ePlayerType::OPPONENT_ROBOT) bBUFF_IsSPExecutedOnce = true;
}

bool AnimationController::IsInSpecialMoveSuccess() {
  const bool isIn = FightStates::IsSpecialMove(state);
  if (isIn) NoteSpecialMove();
  return isIn;
}

bool AnimationController::IsInSpecialMoveFail() {
  const bool isIn = FightStates::IsSpecialMoveFail(state);
  if (isIn) NoteSpecialMove();
  return isIn;
}

void AnimationController::FilmWith(eSpCameraState camera) {
  Tell(m_objSpecialCamera.Get(), &SpecialCamera::SetSPCamState, camera);
}

// ---- Bodies and weapons ----

void AnimationController::SetCapsuleRadius(float radius) {
  if (auto* capsule = object->Get<CapsuleCollider>()) capsule->radius = radius;
}

/// In staged moves robots come nearer to each other than their bodies allow.
void AnimationController::NarrowCapsule() {
  const bool isStruck = IsInSpecialMoveReaction();
  if ((isStruck || FightStates::IsSpecialMove(state)) && Move(state).bCapsuleReduction) {
    SetCapsuleRadius(defaultCapsuleRadius * kNarrowCapsule);
  }
  if (isStruck && opponent->Name().find("crusher") != std::string::npos) SetCapsuleRadius(0);
}

void AnimationController::EnableColliders(bool areEnabled) {
  for (AnimationController* robot : {this, opponentAnimController.Get()}) {
    robot->SetCapsuleRadius(areEnabled ? robot->defaultCapsuleRadius : 0);
    if (auto* capsule = robot->object->Get<CapsuleCollider>()) capsule->SetEnabled(areEnabled);
  }
}

void AnimationController::DressForState() {
  if (Is(WeakStance, Win, RipOff, RipOffReaction)) Abilities().EndQuantumCharge();
  const std::string& name = RobotName();
  const bool isStaged = IsOneOf(state, Intro, Win, RipOff) || FightStates::IsSpecialMove(state);
  if (!isStaged) {
    robotConfiguration->HideAllWeapons();
  } else if (name.find("chiller") == std::string::npos) {
    robotConfiguration->ShowWeapons(eWeaponBodyPart::R_Hand);
  }
  if (Is(Win) && RobotStaging::HidesLoser(name)) {
    opponent->SetActive(false);
    EnableColliders(false);
  }
  if (name != "grenholm") return;
  if (FightStates::IsSpecialMove(state) || Is(RipOff)) {
    EnableColliders(false);
  } else if (FightStates::IsSpecialMove(lastState)) {
    EnableColliders(true);
  }
  if (Is(RipOff, RipOffReaction) && opponentAnimController->RobotName() == name) DisableRootMotionComputer();
}

void AnimationController::EnableRootMotionComputer() { SetRootMotion(true); }
void AnimationController::DisableRootMotionComputer() { SetRootMotion(false); }

void AnimationController::SetRootMotion(bool isOn) {
  // A robot that has just left the ring leaps over the ropes by its clip.
  if (!RobotStaging::HasOwnWays(RobotName()) || IsInGetInGetOut()) return;
  if (rootMotionComputer) rootMotionComputer->SetEnabled(isOn);
  RootMotionComputer* other = opponentAnimController->rootMotionComputer;
  if (other && RobotName() == "ironchord") other->SetEnabled(isOn);
}
