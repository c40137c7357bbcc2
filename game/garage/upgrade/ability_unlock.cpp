#include "game/garage/upgrade/ability_unlock.h"

#include "game/garage/upgrade/upgrade_events.h"
#include "game/menu/screen_calls.h"
#include "game/robots/abilities/ability_text.h"
#include "game/robots/catalogue_records.h"
#include "game/robots/player_robot_info.h"
#include "game/state/globals_robots.h"

using ScreenCalls::Tell;

void CheckAbilityUnlock(PlayerRobotInfo& robot) {
  if (robot.m_bIsCustomRobot) {
    if (!robot.CustomRobotData || robot.CustomRobotData->GetFullyUpgradedLeague() == eLeague::NONE) return;
    Tell("full_upgrade_achieved_byor_title_text", "full_upgrade_achieved_byor_subtitle_text");
    return UpgradeEvents::SendSynergy(robot);
  }
  const std::string& name = robot.m_strRobotName;
  if (Globals::IsExclusiveRobot(name) || Globals::IsAbilitySpecialRobot(name)) return;  // they have theirs anyway
  const std::optional<UpgradeItem> item = UpgradeItem::Find(robot, eBodyPartType::HEAD);
  if (!item) return;
  const auto& record = static_cast<const CRobot&>(item->Record());
  robot.m_eRobotAbility = item->Stage() == kLastStage ? record.m_eAbility : eRobotAbility::None;
  if (item->Stage() != kLastStage) return;
  robot.m_RobotAbilityValues.LoadValues(record.m_AbilityValue, record.m_eAbility);
  UpgradeEvents::SendSynergy(robot);
  Tell("full_upgrade_achieved_legend_title_text", DescribeAbility(robot.m_RobotAbilityValues));
}
