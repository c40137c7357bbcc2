#pragma once
#include <array>
#include <string>

#include "game/robots/custom_robot_data.h"

class CustomRobot;

/// Parts that the player chose for a built robot but did not save with it. They wait in the save, and fill the places
/// that are still empty when the menu next shows his robot. Main thread only, and after the catalogue is loaded.
class TempRobotData {
 public:
  static constexpr const char* Key_Temp_Parts_Data = "Temp_Parts_Data";
  static constexpr const char* Key_Temp_Slot_Index = "Temp_Slot_Index";

  static TempRobotData& Instance();

  /// Robots from which the parts come, by eBodyPartType; empty: none was chosen.
  std::array<std::string, CustomRobotData::kParts> m_objTempPartsInfo;
  int m_iSlotIndex = -1;  ///< of the robot that they are for; -1: none

  void ReadDataFromPrefs();
  void SaveTempDataToPrefs() const;
  /// Reads the save again first.
  bool IsDataAvailableInPrefs();
  void ResetTempData();
  /// Puts the waiting parts on their robot and saves it.
  void UpdateCustomRobotDataFromTempData();
  /// The same for a robot that is being edited, and for the model on show, if it is this robot's. Nothing happens when
  /// the parts are for another one.
  void PutOn(const std::shared_ptr<CustomRobotData>& robot, CustomRobot* model = nullptr);

 private:
  TempRobotData() { ReadDataFromPrefs(); }
};
