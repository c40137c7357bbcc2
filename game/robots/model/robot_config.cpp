#include "game/robots/model/robot_config.h"

#include "game/robots/robot_info.h"

RobotConfig::RobotConfig(std::shared_ptr<RobotInfo> info, eRobotPaintKind paintKind)
    : Robot_Name(info->m_strRobotName), m_objRobotInfo(std::move(info)), m_paint(paintKind) {}

void RobotConfig::ShowWeapons(eWeaponBodyPart /*part*/) {}
void RobotConfig::HideAllWeapons() {}
