#include "game/gallery/described_robot.h"

#include "game/robots/robot_info.h"
#include "game/robots/robots_info.h"
#include "game/state/globals_text.h"

namespace {

std::shared_ptr<RobotInfo> BuildFrom(const std::vector<std::string>& donors) {
  auto build = std::make_shared<CustomRobotData>();
  for (size_t part = 0; part < CustomRobotData::kParts; ++part) {
    build->m_custom_robot_part_info[part] = donors[part % donors.size()];
  }
  build->m_custom_robot_anim_info.fill(donors.front());
  auto robot = std::make_shared<RobotInfo>(build->CustomRobotName());
  robot->CustomRobotData = build;
  if (const CRobot* strength = CRobotsInfo::Instance().GetRobotInfo(donors.front(), eLeague::BRONZE)) {
    robot->SetBaseAps(strength->GetUpgradeStageInfo(0).m_objStageAps);
  }
  return robot;
}

}  // namespace

std::shared_ptr<RobotInfo> DescribeRobot(const std::string& words) {
  CRobotsInfo::Instance().LoadNow();
  std::vector<std::string> robots;
  std::optional<COLOR_PACK_ID> colors;
  std::optional<eTextureType> finish;
  for (const std::string& word : Globals::Split(words, ' ')) {
    if (const auto pack = EnumOf<COLOR_PACK_ID>(word)) {
      colors = pack;
    } else if (const auto texture = EnumOf<eTextureType>(word)) {
      finish = texture;
    } else {
      robots.push_back(word);
    }
  }
  auto robot = robots.size() == 1 ? std::make_shared<RobotInfo>(robots.front()) : BuildFrom(robots);
  auto& paint = robot->m_objRobotColorPackInfo;
  if (finish) paint.SetSelectedTexture(*finish);
  for (int i = 0; colors && i < 3; ++i) {
    const auto option = static_cast<eRobotBodyColorOptions>(i);
    paint.GetSelectedColorProperties(option) = {option, *colors, i + 1};
  }
  return robot;
}
