#include "game/liveevents/opponent_robot.h"

#include "engine/core/log.h"
#include "game/liveevents/live_events_controller.h"
#include "game/robots/robot_rules.h"

OpponentRobot::OpponentRobot(const RobotInfo& player, LiveEvent& event) {
  DifficultyMode& mode = event.SelectedMode();
  const int rank = player.MyAPS().Rank();
  const eElement element = Globals::ElementOf(player);
  m_objAITappableBuff = mode.GetAI1Buff();
  aps = Globals::GetAPSFromRank(static_cast<float>(mode.GetOpponetRank(rank)));
  eBhavior = mode.GetAIbehavior(event.maxMilestoneReached, event.winsteak);
  isElemental = mode.IsAiElemental(rank, element);
  if (!isElemental) return;
  noOfElementalParts = mode.GetAIElemetalPartNo(rank, element);
  partCat = mode.GetAIPartCategory();
  rpsCond = mode.GetRPSCondition();
}

std::shared_ptr<RobotInfo> LiveEventsController::GetOpponentRobot(const RobotInfo& player, LiveEvent& event) {
  const OpponentRobot drawn(player, event);
  const auto robot = Globals::GenerateCustomRobot(eTier::UW1, drawn.m_strRobotName);
  if (!robot) return nullptr;
  event.SelectedMode().SetUp(*robot, drawn.aps, drawn.eBhavior);
  robot->tappableBuff = drawn.m_objAITappableBuff;
  const eElement element = Globals::GetConditionalElement(player, drawn.rpsCond);
  if (drawn.noOfElementalParts > 0 && element != eElement::NONE) {
    LogInfo("The opponent has {} parts of {}", drawn.noOfElementalParts, NameOf(element));
    Globals::GenerateElementalParts(*robot->CustomRobotData, element, drawn.noOfElementalParts, drawn.partCat);
  }
  return robot;
}
