// The course of a fight actor's life: its set-up, and what it does in each frame.
#include "game/fight/animation_controller.h"

#include "engine/animation/clip_player.h"
#include "engine/content/text_file.h"
#include "engine/core/clock.h"
#include "engine/input/input.h"
#include "engine/physics/collider.h"
#include "engine/physics/rigid_body.h"
#include "game/fight/collision_controller.h"
#include "game/fight/fight_screens.h"
#include "game/fight/game_camera.h"
#include "game/fight/game_events_screen.h"
#include "game/fight/game_state_machine.h"
#include "game/fight/robot_ability_system.h"
#include "game/fight/robot_health_system.h"
#include "game/fight/special_camera.h"
#include "game/fight/tag_team_controller.h"
#include "game/robots/model/robot_config.h"
#include "game/robots/model/root_motion_computer.h"
#include "game/robots/robot_info.h"
#include "game/state/fight_analysis_data.h"
#include "game/state/game_debug.h"
#include "game/state/globals.h"
#include "game/state/globals_saved.h"
#include "game/state/upper_game.h"

namespace {

// Prepares a fight actor and runs its frame. Start, or Tag_Setup for a robot of a team, finds the
// screens, the camera and the pivot; the move records must be filled by AnimationInfoLoader before
// that, because Start checks them. Update then lets the clip's time drive the state: it lands the
// blow, closes the combo, opens the robot for the next move, and passes to the record's successor
// when the clip has ended. A state asked for too early waits in a buffer, which Update tries last.
const auto s_class = RegisterComponent<AnimationController>()
                         .Operation("IncrementMyComboCount", &AnimationController::IncrementMyComboCount)
                         .Operation("SetToDead", &AnimationController::SetToDead);

constexpr float kBufferedStateLasts = 0.5f;  // seconds
constexpr float kVictoryIsShown = 1;         // seconds, at least
constexpr float kSwapTakes = 0.6f;           // seconds

bool IsSkipPressed() {
  const std::vector<Touch>& touches = Input::Touches();
  // Both signs hold for a single frame, and a second finger does not count. A press that comes too
  // early is therefore lost, not remembered.
  return (!touches.empty() && touches.front().phase == Touch::Phase::Began) || Input::IsKeyReleased("Escape");
}

}  // namespace

// ---- Set-up ----

void AnimationController::Created() {
  object->GetOrAdd<RigidBody>()->isKinematic = true;
  // SetDefaultCapsuleRadius returns to this value after the capsule was changed. Without a capsule
  // it stays 0.
  if (const auto* capsule = object->Get<CapsuleCollider>()) defaultCapsuleRadius = capsule->radius;
  QV::Debug::Debug::Log(" --------------- Loading AnimController --------------------");
}

void AnimationController::InitOtherCompObject() {
  rootMotionComputer = object->Get<RootMotionComputer>();
  // Needs the opponent to be set already. StrikeOpponent uses the result without a test, so the
  // opponent must carry a CollisionController before the first blow lands.
  opponentCollisionController = opponent ? opponent->Get<CollisionController>() : nullptr;
}

void AnimationController::Start() {
  if (Globals::isTagMode) {
    // The rest of the set-up is left to Tag_Setup, which calls EnterFight itself.
    EnterFight();
  } else {
    Tag_Setup();
  }
  CheckMoves();
  Abilities().LoadMeshEffect();
}

void AnimationController::Tag_Setup() {
  EnterFight();
  // The flag is static, so both robots share it and whoever lands the first unblocked blow takes
  // it. Every Tag_Setup clears it again.
  m_isFirstHitDone = false;
  ClearPositionCurves(object);
  myPivot = object->ChildAt(0);
  if (const auto* capsule = object->Get<CapsuleCollider>()) defaultCapsuleRadius = capsule->radius;
}

void AnimationController::EnterFight() {
  hIGM = FindFightScreens();
  if (Object* camera = FindObject("Game Camera")) m_objGameCamera = camera->Get<GameCamera>();
}

void AnimationController::AnimationInfoLoader() {
  const std::string common = LoadText("data/anim_frame/framedata").value_or("");
  const std::string unique = LoadText("data/anim_frame/unique_framedata").value_or("");
  const MoveTables::Fighter fighter{m_hitReachType, m_objHealthSystem->APS_Actual().Speed()};
  MoveTables::ReadCommonMoves(common, fighter, animInfoList);
  for (const auto& [move, clip] : robotConfiguration->UniqueAnimNames) {
    // The whole record is replaced, not merged, so this has to follow ReadCommonMoves. A clip
    // without an entry keeps the common record.
    if (const auto found = MoveTables::FindUniqueMove(unique, clip, fighter)) Move(move) = *found;
  }
  // In a fight of teams the opponent changes, so these records are loaded separately for each one.
  if (!Globals::isTagMode) UniqueReactionInfoLoader();
}

void AnimationController::UniqueReactionInfoLoader() {
  const std::string unique = LoadText("data/anim_frame/unique_framedata").value_or("");
  for (const auto& [move, clip] : robotConfiguration->UniqueReactionNames) {
    const auto found = MoveTables::FindUniqueReaction(unique, clip, m_objHealthSystem->APS_Actual().Speed());
    if (found) Move(move) = *found;
  }
}

/// A state that the tables forgot must not hold the robot.
void AnimationController::CheckMoves() {
  for (size_t i = 1; i < animInfoList.size(); ++i) {
    AnimationInfo& move = animInfoList[i];
    const std::string state = NameOf(static_cast<CharacterState>(i));
    if (move.animName.empty()) {
      LogError("{} has no record of {}: give it a line in data/anim_frame", object->Name(), state);
      const auto which = static_cast<CharacterState>(i);
      // None makes EnterSuccessorState end the fight, so just the end states get it. A finisher
      // without a record still leads to the victory, and everything else falls back to the stance.
      move.nextState = which == CharacterState::RipOff ? CharacterState::Win
                       : FightStates::IsEnd(which)     ? CharacterState::None
                                                       : CharacterState::Stance;
    } else if (!Player().State(move.animName)) {
      // A log entry is enough here: without a clip animState is empty, and Update moves on to the
      // record's successor in the next frame.
      QV::Debug::Debug::Log(object->Name() + " has no clip " + move.animName + " for " + state);
    }
  }
}

RobotAbilitySystem& AnimationController::Abilities() const {
  return *Ref<RobotAbilitySystem>(m_objHealthSystem->abilities);
}
const RobotInfo& AnimationController::Info() const { return *robotConfiguration->m_objRobotInfo; }
const std::string& AnimationController::RobotName() const { return robotConfiguration->Robot_Name; }
GameEventsScreen* AnimationController::Events() const { return hIGM ? hIGM->EventsScreen() : nullptr; }

// ---- Each frame ----

void AnimationController::Update() {
  if (Globals::isTagMode && !RootMotionComputer::IsTagTeamLoaded()) return;
  // While the opponent dodges the robot does not turn after it, so the dodge can carry it out of
  // the angle that IsOpponentSufficientlyAligned demands.
  if ((FightStates::IsStep(state) || IsInAction()) && !opponentAnimController->IsInDodge()) FaceOpponent();
  // Stopping the clip makes the test for an ended clip below succeed in this same frame.
  if (Is(CharacterState::Win) && MayVictoryBeSkipped()) Player().Stop();
  // Comes before CountCombo, so that a blow landing now can set the other robot reeling again
  // before the combo is closed.
  CheckHitFrame();
  CountCombo();
  // Abilities hurt without a blow. Then nobody asks for another state, and the robot would stand on.
  const bool isIdle = animState && animState->wrap == ClipWrap::Loop && !Is(CharacterState::WeakStance);
  // The request is a pretext: SetState looks at the health and can turn the stance into the
  // knock-out.
  if (isIdle && bIsReadyToAct && IsBeaten()) SetState(CharacterState::Stance);
  if (animState && ClipTime() >= Move(state).animOverFrameTime) bIsReadyToAct = true;
  if (!animState || !animState->IsPlaying()) EnterSuccessorState();
  PlayBufferedState();
}

void AnimationController::FaceOpponent() {
  if (!opponent) return;
  const glm::vec3 other = opponent->Position();
  // Takes the robot's own height, so that it turns without tilting. At height 0.1 with the
  // opponent at (3, 0.4, 5) it looks at (3, 0.1, 5).
  object->LookAt({other.x, object->Position().y, other.z});
}

bool AnimationController::MayVictoryBeSkipped() const {
  return !animState || (ClipTime() >= kVictoryIsShown && IsSkipPressed());
}

ClipPlayer& AnimationController::Player() const { return *Ref<ClipPlayer>(object->Get<ClipPlayer>()); }
float AnimationController::ClipTime() const { return animState ? animState->Time() : 0; }

// The order of the tests matters. A missing successor ends the fight first, and special moves and
// their reactions come before the test for Win, so one that leads to Win still goes through its
// own ending.
void AnimationController::EnterSuccessorState() {
  const CharacterState next = Move(state).nextState;
  if (next == CharacterState::None) return EndFight();
  if (Globals::isTagMode && IsInGetInGetOut()) {
    Tell(TagTeamController::Instance_TagteamController.Get(), &TagTeamController::DisableRobot, m_ePlayerType);
    // A robot that has left gets no further state; one that came in gets its root motion back and
    // goes on to its successor.
    if (FightStates::IsGetOut(state)) return;
    if (rootMotionComputer) rootMotionComputer->SetEnabled(true);
  }
  if (IsInSpecialMoveSuccess()) return EndSpecialMove(next);
  if (IsInSpecialMoveReaction()) return EndSpecialMoveReaction(next);
  if (next == CharacterState::Win) return Triumph();
  SetState(next);
}

void AnimationController::SetBufferedState(CharacterState value) {
  bufferedState = value;
  bufferFlushTime = Time::Game() + kBufferedStateLasts;
}

void AnimationController::PlayBufferedState() {
  if (bufferedState == CharacterState::None) return;
  if (bIsReadyToAct && opponentAnimController->IsInReaction()) {
    SetState(bufferedState);
    // Cleared even if SetState refused, so a buffered state is tried once.
    SetBufferedState(CharacterState::None);
  }
  // Tested after the attempt, so the last frame still has its chance. A state stored at 10.0
  // seconds is dropped in the first frame later than 10.5.
  if (Time::Game() > bufferFlushTime) SetBufferedState(CharacterState::None);
}

// ---- Intro, lamps, clock ----

bool AnimationController::HasDoneIntro() const { return !Player().IsPlaying(Move(CharacterState::Intro).animName); }

bool AnimationController::CheckForSkipIntro() const {
  const bool isLastBoss = FightAnalysisData::Instance().m_eFightModePlayed == eGameModes::TOURNAMENT &&
                          m_ePlayerType == ePlayerType::OPPONENT_ROBOT && UpperGame::IsItLastBossFight();
  return !isLastBoss && Is(CharacterState::Intro) && !HasDoneIntro() && IsSkipPressed();
}

void AnimationController::SetLightState(Light_State value) {
  if (value == LState) return;
  // Noted before the lamps are looked for. If they or the clip are missing, asking for the same
  // value again does nothing; the same holds for a first Light_On, which is the initial value.
  LState = value;
  ClipPlayer* lamps = myPivot ? myPivot->Get<ClipPlayer>() : nullptr;
  if (!lamps || lamps->States().empty()) return;
  const auto clip = robotConfiguration->LightAnimNames.find(NameOf(value));
  if (clip != robotConfiguration->LightAnimNames.end()) lamps->Play(clip->second);
}

void AnimationController::InvokeTimeScale() { In<&AnimationController::ResetTimeScale>(kSwapTakes); }
/// Unless the fight was decided meanwhile.
void AnimationController::ResetTimeScale() {
  if (GameStateMachine::GetState() == GameState::GetIn_GetOut) GameStateMachine::SetState(GameState::Fight_With_AI);
}
