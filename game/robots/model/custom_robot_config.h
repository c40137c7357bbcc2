#pragma once
#include "game/robots/model/robot_config.h"

/// A robot that is put together from whole limbs of stock robots, as two tables say. The robots that players build are
/// `NewCustomRobotConfig`.
class CustomRobotConfig final : public RobotConfig {
 public:
  /// Both are texts of tables, whose lines begin with the robot that they are for. Parts: whose torso, head, left and
  /// right arm, left and right leg. Moves: its clips of intro, victory, first special move and its failure, two unused
  /// ones, finisher and its failure. For the garage ("hlx_garage") it gets no clips.
  CustomRobotConfig(const std::string& RobotPartDataFile, std::string RobotUniqueMovesDataFile,
                    std::shared_ptr<RobotInfo> RobInfo, const std::string& CubeMapName);

 protected:
  std::map<CharacterState, std::string> NameUniqueAnims() const override;
  std::string OwnerOfHeavyMove(const std::string& /*move*/) const override { return "common"; }
  std::string OwnerOfTaunt() const override { return Torso_RobotName; }

 private:
  std::string m_uniqueMoves;
  std::string Torso_RobotName;
};
