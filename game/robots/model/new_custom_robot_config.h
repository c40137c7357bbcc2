#pragma once
#include "game/robots/model/robot_config.h"

/// A robot that was built from parts, in a fight. It has no clips of its own: each move comes from the robot that its
/// record names for it.
class NewCustomRobotConfig final : public RobotConfig {
 public:
  NewCustomRobotConfig(std::shared_ptr<RobotInfo> info, const std::string& cubeMap, eGameAnimationCategoryMode category,
                       const FighterOptions& options = {});

  /// Built robots have no tints for what the player equipped.
  void ApplyBuffColor(eBuff /*eEquippedBuff*/) override {}
};
