#include "game/robots/custom_robot_data.h"

std::string CustomRobotData::CustomRobotName() const {
  return fmt::format("custom_robot_{}_{}", static_cast<int>(m_custom_robot_tier) + 1, m_custom_robot_slot);
}

bool CustomRobotData::IsRobotCreationComplete() const {
  return std::none_of(m_custom_robot_part_info.begin(), m_custom_robot_part_info.end(),
                      [](const std::string& robot) { return robot.empty(); });
}

eElement CustomRobotData::IsAnyPartElement() const {
  for (size_t part = 0; part < kParts; ++part) {
    if (!m_custom_robot_part_info[part].empty() && m_custom_robot_part_element[part] != eElement::NONE) {
      return m_custom_robot_part_element[part];
    }
  }
  return eElement::NONE;
}
