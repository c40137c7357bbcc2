#pragma once
#include <string>

#include "game/liveevents/live_event.h"
#include "game/robots/aps.h"

class RobotInfo;

/// What the next opponent in a live event is like: drawn anew each time, by the event's selected difficulty and the
/// player's robot. `LiveEventsController::GetOpponentRobot` builds him.
struct OpponentRobot {
  /// The difficulty's buffs step on to the next fight.
  OpponentRobot(const RobotInfo& player, LiveEvent& event);

  std::string m_strRobotName = "CR21";
  eTappableBuff m_objAITappableBuff;
  APS aps;
  eRobotBehavior eBhavior;
  bool isElemental;
  // Of the parts that get an element.
  int noOfElementalParts = 0;
  eRobotCategory partCat = eRobotCategory::NONE;
  eRpsElementCond rpsCond = eRpsElementCond::NONE;
};
