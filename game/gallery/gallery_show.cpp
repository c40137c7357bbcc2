/*
 * Stages two robots and plays a list of states with them, one after the other. Start makes the
 * fighters and their special cameras and sorts out who is on show: m_robot is that one on either
 * side of the fight. PlayAll then drives both through their states and waits for the end of each
 * moment. Win and RipOff end the routine, so names after them in the list aren't reached.
 */
#include "game/gallery/gallery_show.h"

#include "game/fight/animation_controller.h"
#include "game/fight/fighters.h"
#include "game/fight/game_state_machine.h"
#include "game/fight/robot_health_system.h"
#include "game/fight/special_camera.h"
#include "game/gallery/shown_fighters.h"
#include "game/state/labels/globals_text.h"

using enum CharacterState;

static const RegisterComponent<GalleryShow> s_class;

void GalleryShow::Describe(Members& m) {
  m("robot", robot)("victim", victim)("moves", moves)("isOpponents", isOpponents);
}

void GalleryShow::Start() {
  GameStateMachine::SetState(GameState::Fight_With_AI);
  // Crossed, as in a fight: each begins with its intro at the mark of the other.
  AnimationController* player =
      ShownFighters::Make(isOpponents ? victim : robot, ePlayerType::USER_ROBOT, FindObject("OpponentIntro"));
  AnimationController* opponent =
      ShownFighters::Make(isOpponents ? robot : victim, ePlayerType::OPPONENT_ROBOT, FindObject("PlayerIntro"));
  if (!player || !opponent) return;
  player->InitialTransform = FindObject("Player");
  opponent->InitialTransform = FindObject("Opponent");
  ShownFighters::Pair(*player, *opponent);
  for (AnimationController* each : {player, opponent}) Fighters::AddSpecialCamera(*each);
  m_robot = isOpponents ? opponent : player;
  m_victim = isOpponents ? player : opponent;
  StartRoutine(PlayAll());
}

Routine GalleryShow::PlayAll() {
  for (const std::string& name : Globals::Split(moves, ' ')) {
    const CharacterState move = EnumOf(name, Stance);
    for (AnimationController* each : {m_robot.Get(), m_victim.Get()}) {
      // Both begin each move in the same condition, so that damage from one move doesn't carry
      // over into the next.
      each->m_objHealthSystem->SetCurrentHealth(1000);
      each->SetState(Stance);
    }
    co_await Seconds(0.3);
    if (move == Intro || move == Win) {
      if (move == Win) m_victim->SetState(FallDown);
      // The robot has its intro alone, while after a victory the fallen victim stays in the
      // picture.
      m_victim->object->SetActive(move == Win);
      m_robot->SetState(move);
      m_robot->m_objSpecialCamera->SetSPCamState(move == Win ? eSpCameraState::Win : eSpCameraState::Intro);
      if (move == Win) co_return;
      co_await Until([this] { return m_robot->HasDoneIntro(); });
      // Undoes what the intro changed; without this the next move would have no visible victim.
      m_victim->object->SetActive(true);
      m_robot->m_objSpecialCamera->SetSPCamState(eSpCameraState::None);
    } else if (move == RipOff) {
      // The same state in which GalleryFight has its opponent torn apart.
      m_victim->SetState(WeakStance);
      m_robot->PerformRipOffOnQTESuccess();
      co_return;
    } else {
      // Moves can shift the robots, so the distance is set anew: with the robot at z = 2 and
      // facing along +z, the victim stands at z = 3.5.
      m_victim->object->SetPosition(m_robot->object->Position() + m_robot->object->Forward() * 1.5f);
      m_robot->PerformSpecialMove(move);
      // Both conditions are needed: the robot can be done while the victim is still reeling, and
      // the next round would cut that short by setting Stance.
      co_await Until([this, move] { return m_robot->GetState() != move && m_victim->GetState() == Stance; });
    }
  }
}
