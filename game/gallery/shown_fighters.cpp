#include "game/gallery/shown_fighters.h"

#include "game/fight/animation_controller.h"
#include "game/fight/fighters.h"
#include "game/fight/game_camera.h"
#include "game/gallery/described_robot.h"
#include "game/robots/model/robot_config.h"
#include "game/state/globals.h"

AnimationController* ShownFighters::Make(const std::string& words, ePlayerType side, Object* mark) {
  const auto model = RobotConfig::Make(DescribeRobot(words), "byor_arena", eGameAnimationCategoryMode::NORMAL_GAMEPLAY);
  if (!mark || !model->Torso) return nullptr;
  AnimationController& robot = Fighters::Make(side, model);
  robot.object->SetPosition(mark->Position());
  robot.object->SetRotation(mark->Rotation());
  robot.InitialTransform = mark;
  robot.myPos = mark->Position();
  robot.myRot = mark->Rotation();
  Fighters::Prepare(robot);
  return &robot;
}

void ShownFighters::Pair(AnimationController& player, AnimationController& opponent) {
  Globals::playerRobot = player.robotConfiguration->m_objRobotInfo;
  Globals::opponentRobot = opponent.robotConfiguration->m_objRobotInfo;
  Fighters::Pair(player, opponent);
  Object* camera = FindObject("Game Camera");
  if (!camera) return;
  auto* follows = camera->GetOrAdd<GameCamera>();
  follows->Robot1 = player.object;
  follows->Robot2 = opponent.object;
  follows->Snap();
}
