#include "game/fight/tag_team_controller.h"

#include "engine/core/clock.h"
#include "engine/physics/collider.h"
#include "game/fight/animation_controller.h"
#include "game/fight/battle_gauge.h"
#include "game/fight/controls/user_input_controller.h"
#include "game/fight/fight_screens.h"
#include "game/fight/fighters.h"
#include "game/fight/game_camera.h"
#include "game/fight/game_state_machine.h"
#include "game/fight/new_ai_controller.h"
#include "game/fight/robot_ability_system.h"
#include "game/fight/robot_health_system.h"
#include "game/robots/model/robot_config.h"
#include "game/robots/model/root_motion_computer.h"
#include "game/robots/robot_info.h"
#include "game/state/fight_analysis_data.h"
#include "game/state/globals.h"

using enum ePlayerType;

namespace {

const RegisterComponent<TagTeamController> s_class;
const bool s_answers = (RootMotionComputer::IsTagTeamLoaded = &TagTeamController::IsLoaded, true);

constexpr float kLeastThreshold = 20;  // percent of the health

ePlayerType OtherSide(ePlayerType side) { return side == USER_ROBOT ? OPPONENT_ROBOT : USER_ROBOT; }

const RobotInfo& Info(const AnimationController& robot) { return *robot.robotConfiguration->m_objRobotInfo; }

float HealthPercent(const AnimationController& robot) {
  return robot.m_objHealthSystem->CurrentHealth() * 100 / Info(robot).MyAPS().Armor();
}

void EnableBody(AnimationController& robot, bool isEnabled) {
  if (auto* capsule = robot.object->Get<CapsuleCollider>()) capsule->SetEnabled(isEnabled);
}

/// Its clips carry it over the ropes.
void DisableRootMotion(AnimationController& robot) {
  if (auto* rootMotion = robot.object->Get<RootMotionComputer>()) rootMotion->SetEnabled(false);
}

}  // namespace

// ---- Set-up ----

void TagTeamController::Created() { Instance_TagteamController = this; }

bool TagTeamController::IsLoaded() {
  const TagTeamController* teams = Instance_TagteamController;
  return teams && teams->TeamOf(OPPONENT_ROBOT).current >= 0;
}

void TagTeamController::AddRobot(AnimationController& robot) {
  Team& team = At(robot.m_ePlayerType);
  const int index = static_cast<int>(team.robots.size());
  team.robots.emplace_back(&robot);
  team.sequence.push_back(index);
  if (robot.m_ePlayerType == OPPONENT_ROBOT) m_tagging.AddTagData(index, Info(robot));
  robot.object->SetActive(false);
}

void TagTeamController::InitTeam() {
  for (const ePlayerType side : {USER_ROBOT, OPPONENT_ROBOT}) {
    const Team& others = TeamOf(OtherSide(side));
    for (const auto& robot : TeamOf(side).robots) {
      // All that it may need later is there now, so that no change makes the fight stumble.
      for (const auto& other : others.robots) {
        robot->robotConfiguration->LoadUniqueReactionInfo(*other->robotConfiguration);
        robot->robotConfiguration->LoadUniqueReactions();
      }
      robot->Tag_Setup();
      Tell(robot->m_objAIComponent.Get(), &NewAIController::Tag_Setup, robot, &others.Robot(0));
    }
    At(side).current = 0;
    At(side).InRing().object->SetActive(true);
  }
  PairRobots();
  m_tagging.PerformTagInTagOut(-1, 0);
}

/// The display stands only now.
void TagTeamController::Start() {
  for (const Team& team : m_teams) team.InRing().battleGauge->Tag_Assign();
}

/// Turns the robots in the ring against each other, and all that follows robots towards them.
void TagTeamController::PairRobots() {
  AnimationController &player = At(USER_ROBOT).InRing(), &opponent = At(OPPONENT_ROBOT).InRing();
  Globals::playerRobot = player.robotConfiguration->m_objRobotInfo;
  Globals::opponentRobot = opponent.robotConfiguration->m_objRobotInfo;
  Fighters::Pair(player, opponent);
  if (NewAIController* computer = opponent.m_objAIComponent) {
    computer->Tag_Assign(&opponent, &player);
    player.observer = opponent.observer = computer;
  }
  if (auto* hands = object->Get<UserInputController>()) {
    hands->Tag_InitController(&player);
    hands->ClearInputBuffer();
  }
  const int playerRank = Info(player).MyAPS().Rank(), opponentRank = Info(opponent).MyAPS().Rank();
  Tell(FindFightScreens(), &FightScreens::Tag_Assign, &player, &opponent);
  for (const Team& team : m_teams) {
    AnimationController& robot = team.InRing();
    robot.m_objHealthSystem->InitCriticalDamage(playerRank, opponentRank);
    robot.m_objHealthSystem->Tag_Assign();
    robot.battleGauge->Tag_Assign();
    // Those outside show how their element would do.
    const AnimationController& other = &robot == &player ? opponent : player;
    for (const auto& mate : team.robots) mate->m_objHealthSystem->SetRPSDamage(Info(*mate), Info(other));
  }
  if (GameCamera* camera = player.m_objGameCamera) {
    camera->Robot1 = player.object;
    camera->Robot2 = opponent.object;
  }
}

// ---- Questions ----

bool TagTeamController::IsRobotAlive(ePlayerType side, int index) const {
  return !TeamOf(side).Robot(index).m_objHealthSystem->WillDie();
}

bool TagTeamController::AreAllDead(ePlayerType side) const {
  return std::ranges::none_of(TeamOf(side).sequence, [&](int index) { return IsRobotAlive(side, index); });
}

int TagTeamController::GetNextIndex(ePlayerType side) const {
  const Team& team = TeamOf(side);
  const int count = static_cast<int>(team.robots.size()), next = (team.current + 1) % count;
  if (IsRobotAlive(side, next)) return next;
  for (int index = 0; index < count; ++index) {
    if (index != team.current && IsRobotAlive(side, index)) return index;
  }
  return team.current;
}

bool TagTeamController::CanSwap(ePlayerType side) const { return GetNextIndex(side) != TeamOf(side).current; }

bool TagTeamController::IsSwapLocked(ePlayerType side) const { return Time::Real() < TeamOf(side).lockedUntil; }

float TagTeamController::SwapLock(ePlayerType side) const {
  const float seconds = side == USER_ROBOT ? PLAYER_SWAP_LOCK_SEC : OPPONENT_SWAP_LOCK_SEC;
  return std::clamp(static_cast<float>(TeamOf(side).lockedUntil - Time::Real()) / seconds, 0.0f, 1.0f);
}

bool TagTeamController::IsReadyToSwap(ePlayerType side) const {
  const AnimationController& robot = TeamOf(side).InRing();
  const CharacterState own = robot.GetState(), other = TeamOf(OtherSide(side)).InRing().GetState();
  return GameStateMachine::GetState() == GameState::Fight_With_AI && robot.IsReadyToAct() && !IsThisReaction(own) &&
         !IsThisAction(own) && !IsThisSpecial(other) && !IsThisHp(other);
}

bool TagTeamController::MaySwapPlayer(int index) const {
  const int current = TeamOf(USER_ROBOT).current;
  return index != current && !IsSwapLocked(USER_ROBOT) && IsRobotAlive(USER_ROBOT, index) &&
         IsRobotAlive(USER_ROBOT, current) && IsReadyToSwap(USER_ROBOT);
}

// ---- Changes ----

/// A knock-out comes here in the middle of the leaving robot's change of state: after it, other robots are in the ring.
void TagTeamController::SwapRobot(ePlayerType side, int index, CharacterState exit) {
  Team& team = At(side);
  if (index == team.current) return;
  if (side == USER_ROBOT) pendingSwapIndex = -1;
  AnimationController &leaving = team.InRing(), &entering = team.Robot(index);
  const bool isKnockedOut = leaving.m_objHealthSystem->WillDie();
  if (!isKnockedOut && AreAllDead(OtherSide(side))) return;

  if (isKnockedOut) {
    leaving.m_objHealthSystem->ResetHealthToZero();
    leaving.m_objHealthSystem->ResetAffectedHealth();
  }
  leaving.Abilities().LeaveRing();
  EnableBody(leaving, false);
  leaving.SetState(exit);
  DisableRootMotion(leaving);

  const float height = entering.myPos.y;
  const glm::vec3 place = leaving.object->Position();
  if (side == OPPONENT_ROBOT) m_tagging.PerformTagInTagOut(team.current, index);
  team.current = index;
  std::iter_swap(team.sequence.begin(), std::ranges::find(team.sequence, index));
  team.lockedUntil = Time::Real() + (side == USER_ROBOT ? PLAYER_SWAP_LOCK_SEC : OPPONENT_SWAP_LOCK_SEC);
  m_bAIRobotNeedToSwap = false;
  if (side == USER_ROBOT) {
    ++FightAnalysisData::Instance().m_iTagPlayerSwapCount;
    Globals::bIsPlayerSwappedRobot = true;
  }

  entering.object->SetActive(true);
  entering.object->SetPosition({place.x, height, place.z});
  PairRobots();
  EnableBody(entering, true);
  entering.SetState(CharacterState::GetIn, 0);  // from above at once, wherever it was left
  DisableRootMotion(entering);
  // A pause or the end in the same frame stays, or the change would wait for a clock that stands.
  const GameState state = GameStateMachine::GetState();
  if (state == GameState::GamePaused || state == GameState::GameOver) return;
  GameStateMachine::SetState(GameState::GetIn_GetOut);
  entering.InvokeTimeScale();
}

void TagTeamController::SwapKnockedOut(ePlayerType side, CharacterState exit) {
  const auto chosen = side == OPPONENT_ROBOT ? m_tagging.GetNextPlayerToTagIn() : std::nullopt;
  SwapRobot(side, chosen.value_or(GetNextIndex(side)), exit);
}

/// A robot can be knocked out before the one before it is gone.
void TagTeamController::DisableRobot(ePlayerType side) {
  const Team& team = TeamOf(side);
  for (const auto& robot : team.robots) {
    if (robot.Get() != &team.InRing()) robot->object->SetActive(false);
  }
}

// ---- Each frame ----

void TagTeamController::Update() {
  if (GameStateMachine::GetState() != GameState::Fight_With_AI) return;
  if (auto_tag_time_sec > 0) {
    TagAutomatically();
  } else {
    SwapPendingRobot();
  }
  m_tagging.Update();
}

void TagTeamController::SetPendingSwapIndex(int index) {
  if (pendingSwapIndex == -1) pendingSwapIndex = index;
}

void TagTeamController::SwapPendingRobot() {
  if (pendingSwapIndex == -1) return;
  if (!IsRobotAlive(USER_ROBOT, pendingSwapIndex)) {
    pendingSwapIndex = -1;
  } else if (MaySwapPlayer(pendingSwapIndex)) {
    SwapRobot(USER_ROBOT, pendingSwapIndex);
  }
}

void TagTeamController::TagAutomatically() {
  temp_tag_sec += Time::Frame();
  if (temp_tag_sec < auto_tag_time_sec || !IsRobotAlive(USER_ROBOT, TeamOf(USER_ROBOT).current)) return;
  if (!CanSwap(USER_ROBOT) || !IsReadyToSwap(USER_ROBOT)) return;
  temp_tag_sec = 0;
  SwapRobot(USER_ROBOT, GetNextIndex(USER_ROBOT));
}

// ---- Opponents that change by their health alone ----

bool TagTeamController::CheckOpponentRobotSwapping() {
  if (!m_bAIRobotNeedToSwap) {
    m_bAIRobotNeedToSwap = HealthPercent(TeamOf(OPPONENT_ROBOT).InRing()) <= m_fHealthThreashHold;
    return false;
  }
  if (!CanSwap(OPPONENT_ROBOT)) return false;
  SwapRobot(OPPONENT_ROBOT, GetNextFesibleOpponentRobot());
  return true;
}

/// The strongest one. It must be above the threshold, which sinks until it is.
int TagTeamController::GetNextFesibleOpponentRobot() {
  const Team& team = TeamOf(OPPONENT_ROBOT);
  int best = GetNextIndex(OPPONENT_ROBOT);
  for (int index = 0; index < static_cast<int>(team.robots.size()); ++index) {
    const bool waits = index != team.current && IsRobotAlive(OPPONENT_ROBOT, index);
    if (waits && HealthPercent(team.Robot(index)) > HealthPercent(team.Robot(best))) best = index;
  }
  while (HealthPercent(team.Robot(best)) <= m_fHealthThreashHold) {
    m_fHealthThreashHold /= 2;
    if (m_fHealthThreashHold < kLeastThreshold) m_fHealthThreashHold = 0;
  }
  return best;
}
