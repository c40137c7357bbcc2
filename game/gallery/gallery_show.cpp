#include "game/gallery/gallery_show.h"

#include "game/fight/animation_controller.h"
#include "game/fight/fighters.h"
#include "game/fight/game_camera.h"
#include "game/fight/game_state_machine.h"
#include "game/fight/robot_health_system.h"
#include "game/fight/special_camera.h"
#include "game/gallery/described_robot.h"
#include "game/loading/sdk_intialisation.h"
#include "game/robots/model/robot_config.h"
#include "game/robots/robot_info.h"
#include "game/state/globals.h"
#include "game/state/labels/globals_text.h"

using enum CharacterState;

static const RegisterComponent<GalleryShow> s_class;

void GalleryShow::Describe(Members& m) {
  m("robot", robot)("victim", victim)("moves", moves)("isOpponents", isOpponents);
}

AnimationController* GalleryShow::MakeRobot(const std::string& name, ePlayerType side) const {
  // Crossed, as in a fight.
  const Object* mark = FindObject(side == ePlayerType::USER_ROBOT ? "OpponentIntro" : "PlayerIntro");
  const auto model = RobotConfig::Make(DescribeRobot(name), "byor_arena", eGameAnimationCategoryMode::NORMAL_GAMEPLAY);
  if (!mark || !model->Torso) return nullptr;
  AnimationController& made = Fighters::Make(side, model);
  made.object->SetPosition(mark->Position());
  made.object->SetRotation(mark->Rotation());
  made.myPos = mark->Position();
  made.myRot = mark->Rotation();
  made.InitialTransform = FindObject(side == ePlayerType::USER_ROBOT ? "Player" : "Opponent");
  Fighters::Prepare(made);
  return &made;
}

void GalleryShow::Start() {
  SDKIntialisation::CheckForLDDevices();
  GameStateMachine::SetState(GameState::Fight_With_AI);
  m_robot = MakeRobot(robot, isOpponents ? ePlayerType::OPPONENT_ROBOT : ePlayerType::USER_ROBOT);
  m_victim = MakeRobot(victim, isOpponents ? ePlayerType::USER_ROBOT : ePlayerType::OPPONENT_ROBOT);
  if (!m_robot || !m_victim) return;
  AnimationController& player = isOpponents ? *m_victim : *m_robot;
  AnimationController& opponent = isOpponents ? *m_robot : *m_victim;
  Globals::playerRobot = player.robotConfiguration->m_objRobotInfo;
  Globals::opponentRobot = opponent.robotConfiguration->m_objRobotInfo;
  Fighters::Pair(player, opponent);
  if (Object* camera = FindObject("Game Camera")) {
    auto* follows = camera->GetOrAdd<GameCamera>();
    follows->Robot1 = player.object;
    follows->Robot2 = opponent.object;
  }
  for (AnimationController* each : {&player, &opponent}) Fighters::AddSpecialCamera(*each);
  StartRoutine(PlayAll());
}

Routine GalleryShow::PlayAll() {
  for (const std::string& name : Globals::Split(moves, ' ')) {
    const CharacterState move = EnumOf(name, Stance);
    for (AnimationController* each : {m_robot.Get(), m_victim.Get()}) {
      each->m_objHealthSystem->SetCurrentHealth(1000);
      each->SetState(Stance);
    }
    co_await Seconds(0.3);
    if (move == Intro || move == Win) {
      if (move == Win) m_victim->SetState(FallDown);
      m_victim->object->SetActive(move == Win);
      m_robot->SetState(move);
      m_robot->m_objSpecialCamera->SetSPCamState(move == Win ? eSpCameraState::Win : eSpCameraState::Intro);
      if (move == Win) co_return;
      co_await Until([this] { return m_robot->HasDoneIntro(); });
      m_victim->object->SetActive(true);
      m_robot->m_objSpecialCamera->SetSPCamState(eSpCameraState::None);
    } else if (move == RipOff) {
      m_victim->SetState(WeakStance);
      m_robot->PerformRipOffOnQTESuccess();
      co_return;
    } else {
      m_victim->object->SetPosition(m_robot->object->Position() + m_robot->object->Forward() * 1.5f);
      m_robot->PerformSpecialMove(move);
      co_await Until([this, move] { return m_robot->GetState() != move && m_victim->GetState() == Stance; });
    }
  }
}
