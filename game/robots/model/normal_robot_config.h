#pragma once
#include "game/robots/model/robot_config.h"

/// A stock robot that fights.
class NormalRobotConfig final : public RobotConfig {
 public:
  NormalRobotConfig(std::shared_ptr<RobotInfo> info, const std::string& cubeMap, eGameAnimationCategoryMode category,
                    const FighterOptions& options = {});

  void ApplyBuffColor(eBuff eEquippedBuff) override;
  void ChangeRobotTexture(eRobotStage eRstage) override;
  /// On each of its heads, as long as `Globals::bIsChristmaxFestivalFlag` is set.
  void LoadChristmaxDecorationHat();

 protected:
  std::map<CharacterState, std::string> NameUniqueAnims() const override;
  std::string OwnerOfHeavyMove(const std::string& move) const override;
  std::string OwnerOfTaunt() const override { return Robot_Name; }
};
