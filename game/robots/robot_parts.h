#pragma once
#include <string>
#include <string_view>
#include <vector>

#include "game/robots/aps.h"
#include "game/state/game_enums.h"

/// A part of a stock robot, as it is offered for built robots.
struct RobotPartsData {
  std::string m_robot_name;
  std::string m_robot_name_abbr;  ///< in capitals
  eBodyPartType m_part_type = eBodyPartType::HEAD;
  eTier m_tier = eTier::UW1;  ///< of the robot
  APS m_hps;
  int m_CoinsValue = 0;
  int m_CashValue = 0;
  std::string m_UnlockCondition;  ///< empty for none
  std::string m_Discount;
  bool m_IsHotSelling = false;
  bool m_IsNewSelling = false;
  std::string ToString() const;
};

/// The offers of parts by tier, from byor/byor_parts.txt. Robots above the fourth tier have none here. Needs the
/// catalogue. Main thread only.
class RobotParts {
 public:
  static const RobotParts& Instance();

  // For a tier without a list of its own these look into the first one.
  std::vector<const RobotPartsData*> GetRobotPartsByTierValue(int tier, eBodyPartType part) const;
  /// Null when it is not offered; the robot's name counts as it is written.
  const RobotPartsData* GetPartInfo(std::string_view robotName, int tier, eBodyPartType part) const;

 private:
  RobotParts();
  std::vector<RobotPartsData> m_parts;
};
