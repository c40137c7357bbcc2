#pragma once
#include <string>
#include <string_view>
#include <vector>

#include "game/robots/robot_enums.h"

/// The stock robots with the finish that each wears until the player paints it. Names are in small letters.
class LegendRobots {
 public:
  static const LegendRobots& Instance();

  bool IsLegendRobot(std::string_view robotName) const { return Find(robotName) != nullptr; }
  /// METALLIC for a robot that the table lacks.
  eTextureType GetDefaultTextureType(std::string_view robotName) const;

  struct LegendRobotsData {
    std::string m_sRobotName;
    eTextureType m_eTextureType = eTextureType::METALLIC;
  };
  const std::vector<LegendRobotsData>& GetLegendRobotList() const { return m_lLegendRobotsData; }

 private:
  LegendRobots();
  const LegendRobotsData* Find(std::string_view robotName) const;

  std::vector<LegendRobotsData> m_lLegendRobotsData;
};
