#include "game/career/legend_robots.h"

#include "game/robots/robot_color_pack_info.h"
#include "game/state/labels/globals_text.h"
#include "game/state/table_lines.h"

static const bool s_answers = (
    RobotColorPackInfo::GetDefaultTextureType =
        [](const std::string& robotName) { return LegendRobots::Instance().GetDefaultTextureType(robotName); },
    true);

const LegendRobots& LegendRobots::Instance() {
  static const LegendRobots instance;
  return instance;
}

LegendRobots::LegendRobots() {
  constexpr const char* kTable = "byor/legend_robots.txt";
  ReadTable(kTable, [this](const TableLine& line) {
    if (line.Contains('#')) return;
    m_lLegendRobotsData.push_back({Globals::ToLower(line.Text(0)), line.Enum<eTextureType>(1)});
  });
}

const LegendRobots::LegendRobotsData* LegendRobots::Find(std::string_view robotName) const {
  const auto robot = std::ranges::find(m_lLegendRobotsData, robotName, &LegendRobotsData::m_sRobotName);
  return robot == m_lLegendRobotsData.end() ? nullptr : &*robot;
}

eTextureType LegendRobots::GetDefaultTextureType(std::string_view robotName) const {
  const LegendRobotsData* robot = Find(robotName);
  return robot ? robot->m_eTextureType : eTextureType::METALLIC;
}
