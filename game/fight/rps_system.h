#pragma once
#include <array>

#include "game/state/game_enums.h"

class RobotInfo;

/// The four elements beat each other in a circle: fire dark matter, dark matter electricity, electricity ice, ice fire.
/// This tells by how many percent the elements of two built robots change their blows. Fights and menus use it.
class RPSsystem {
 public:
  static const RPSsystem& Instance();

  /// The one that the element beats.
  static eElement GetNextElement(eElement element);
  /// The one that beats it; ice for a robot without element.
  static eElement GetPrevElement(eElement element);

  /// Of one part that comes from a robot of this category.
  float GetElementDamagePercent(eRobotCategory selfCategory) const;
  /// Of all elemental parts together.
  float GetDamagePercent(const RobotInfo& roboInfo) const;
  float GetDamagePercent(int iPartCount, eRobotCategory eCat) const;
  /// For my blows and for the opponent's. Who has the better element hits harder, the other one weaker (below 0).
  std::array<float, 2> GetRPSDamagePercent(const RobotInfo& myInfo, const RobotInfo& oppInfo) const;

 private:
  RPSsystem();
  std::array<float, 4> arrRPSParams{};  // by category
};
