#pragma once
#include "game/robots/model/robot_config.h"

/// A stock robot in a fight.
class NormalRobotConfig final : public RobotConfig {
 public:
  NormalRobotConfig(std::shared_ptr<RobotInfo> info, const std::string& cubeMap, eGameAnimationCategoryMode category,
                    const FighterOptions& options = {});

  void ApplyBuffColor(eBuff eEquippedBuff) override;
};
