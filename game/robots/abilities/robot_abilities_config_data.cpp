#include "game/robots/abilities/robot_abilities_config_data.h"

#include "game/state/game_enums.h"
#include "game/state/table_lines.h"

const RobotAbilitiesConfigData& RobotAbilitiesConfigData::Instance() {
  static const RobotAbilitiesConfigData instance;
  return instance;
}

/// Columns 1 and 3 say in words what the numbers behind them are.
RobotAbilitiesConfigData::RobotAbilitiesConfigData() {
  constexpr const char* kTable = "robot_info/robot_abilities_config.txt";
  ReadTable(kTable, [this](const TableLine& line) {
    switch (line.Enum<eRobotAbility>(0)) {
      case eRobotAbility::CorrosiveFists:
        CorrosionFistsData = {line.Float(2), line.Float(4)};
        break;
      case eRobotAbility::PowerDrain:
        PowerDrainData = {line.Float(2), line.Float(4)};
        break;
      case eRobotAbility::SteelBulwark:
        SteelBulwarkData = {line.Float(2)};
        break;
      case eRobotAbility::Reconstruction:
        ReconstructionData = {line.Float(2)};
        break;
      case eRobotAbility::SwiftStrikes:
        SwiftStrikesData = {line.Float(2)};
        break;
      default:
        break;
    }
  });
}
