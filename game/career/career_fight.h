#pragma once
#include <memory>
#include <string>

#include "game/state/game_enums.h"

class APS;
class RobotInfo;
class TableLine;

/// How strong a table of the career makes an opponent.
struct OpponentSettings {
  float m_AI_A = 0;  // armor, power and speed
  float m_AI_P = 0;
  float m_AI_S = 0;
  eSP_LEVEL m_spLevel = eSP_LEVEL::LEVEL_1;
  eRobotAbility m_eAbility = eRobotAbility::None;
  std::string m_abilityVal;  ///< as `RobotAbilityValues` reads it

  /// Two columns begin with the strength and with the ability. Throws what `TableLine` throws.
  void Read(const TableLine& line, size_t strength, size_t ability);
  APS Strength() const;
  void ApplyTo(RobotInfo& robot) const;
};

/// The name stands for a robot that the game builds, not for one of the catalogue.
bool IsBuiltRobotCode(std::string_view name);

/// One fight of a tournament or a ladder, as a line of its table describes it.
struct CareerFight : OpponentSettings {
  std::string m_strRobotName = "vantor";
  std::string m_OpponentRobot;  ///< the code of a built robot, "CR41"; everything else means the robot above
  int m_fFightReward = 0;       ///< coins for a win
  std::string m_fRewardBox;     ///< comes with a win; none if it is empty or "none"
  std::string m_strArenaName = "abandon_factory";
  eRipOffLevel m_aiRipOffLevel = eRipOffLevel::Low;
  eTappableBuff m_objAITappableBuff = eTappableBuff::INVALID;
  float m_fTimeLimit = 0;  ///< seconds

  /// A new one at each call. Tiers count from 0.
  std::shared_ptr<RobotInfo> MakeOpponent(int tier) const;
};
