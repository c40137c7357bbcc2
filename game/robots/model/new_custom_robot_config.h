#pragma once
#include "game/robots/model/robot_config.h"

/// A robot that was built from parts and fights. It has no clips of its own: each move comes from the robot that its
/// record names for it.
class NewCustomRobotConfig final : public RobotConfig {
 public:
  NewCustomRobotConfig(std::shared_ptr<RobotInfo> info, const std::string& cubeMap, eGameAnimationCategoryMode category,
                       const FighterOptions& options = {});

 protected:
  std::map<CharacterState, std::string> NameUniqueAnims() const override;
  std::string OwnerOfHeavyMove(const std::string& move) const override;
  std::string OwnerOfTaunt() const override { return "vantor"; }

 private:
  const std::string& DonorOf(eCustomRobotAnimTypes move) const;
};
