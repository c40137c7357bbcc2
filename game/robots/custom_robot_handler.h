#pragma once
#include <memory>

#include "game/robots/custom_robot_data.h"

/// Keeps the robots that the player built, each in a numbered slot of the save. Main thread only, and after the
/// catalogue is loaded.
class CustomRobotHandler {
 public:
  static CustomRobotHandler& Instance();
  /// The one that the player has selected; null for a stock robot, and without any.
  static std::shared_ptr<CustomRobotData> Selected();

  /// Null when the slot is empty or can't be read.
  std::shared_ptr<CustomRobotData> GetCustomRobotInfo(int slot) const;
  /// Null is ignored.
  void SaveCustomRobot(const std::shared_ptr<CustomRobotData>& robot) const;
  bool IsBYORRobotExistInSlot(int slot) const;
  /// The first free one, or -1.
  int GiveBYOREmptySlot() const;
  /// A complete robot with an elemental part.
  bool IsElementRobotOwned() const;
};
