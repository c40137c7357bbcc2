#pragma once
#include <string>

#include "game/robots/aps.h"
#include "game/state/game_enums.h"

/// What all descriptions of a robot for a fight begin with: its name, tier and strength.
class BaseRobotInfo {
 public:
  BaseRobotInfo() = default;
  explicit BaseRobotInfo(std::string robotName) : m_strRobotName(std::move(robotName)) {}
  virtual ~BaseRobotInfo() = default;

  const std::string& RobotName() const { return m_strRobotName; }
  /// Its strength now.
  virtual APS MyAPS() const = 0;
  virtual int MyTier() const = 0;
  virtual eDamageLevel RobotDamageLevel() const { return m_eDamageLevelStatus; }

  std::string m_strRobotName;
  int m_eRobotTier = 0;
  APS m_objBaseAPS;
  APS m_objAPS;  ///< in place of the base strength in one fight
  eDamageLevel m_eDamageLevelStatus = eDamageLevel::Level_0;
};
