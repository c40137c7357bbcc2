#include "game/robots/equal_terms.h"

#include "game/robots/robot_info.h"
#include "game/robots/robot_rules.h"
#include "game/state/globals.h"

namespace {

/// The robot that fights with bought elements, and its own record.
std::weak_ptr<RobotInfo> s_robot;
std::shared_ptr<CustomRobotData> s_ownData;

}  // namespace

void EqualTerms::Begin(eElement element) {
  End();
  const std::shared_ptr<RobotInfo> robot = Globals::playerRobot;
  if (element != eElement::NONE && robot->CustomRobotData) {
    s_robot = robot;
    s_ownData = robot->CustomRobotData;  // the one that is saved
    robot->CustomRobotData = std::make_shared<CustomRobotData>(*s_ownData);
    for (eElement& part : robot->CustomRobotData->m_custom_robot_part_element) {
      if (part != eElement::NONE) part = element;
    }
  }
  const auto rank = static_cast<float>(Globals::opponentRobot->MyAPS().Rank());
  robot->SetOverriddenAPS(Globals::GetAPSFromRank(rank, *robot), robot->MyTier());
  Globals::gIsEqualizeFromWarningPopup = true;
}

void EqualTerms::End() {
  Globals::gIsEqualizeFromWarningPopup = false;
  if (Globals::playerRobot) Globals::playerRobot->ResetUpgradeBasedAPS();
  if (const std::shared_ptr<RobotInfo> robot = s_robot.lock()) robot->CustomRobotData = s_ownData;
  s_robot.reset();
  s_ownData.reset();
}
