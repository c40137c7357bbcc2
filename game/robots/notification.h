#pragma once
#include <string>

#include "engine/core/enum_names.h"
#include "game/state/save/save_keys.h"
#include "game/state/save/saved_value.h"

/// Works out what the menu could suggest after a fight: a robot to buy, to play earlier fights again, to balance the
/// selected robot's strengths. The fight's result screens tell it how fights went. Main thread only.
class Notification {
 public:
  static Notification& Instance();

  // ---- From the result screens ----

  bool FightPlayed = false;         ///< since the menu was last told to play earlier fights again, or not to
  bool LossPrivoiousFight = false;  ///< the last one was lost

  // ---- Suggestions, and the operations that decide on them ----

  /// Looks for an opponent that the player doesn't have, in his tier of the career and the next three.
  void NotificationOccuranceOfRobot();
  bool bIsRobotDiscountNotifyEnabled = false;
  SavedValue<std::string> RobotToBuy{PlayerPrefData::Key_NotificationOfferRobotName};

  /// Half of the time it suggests nothing new.
  void StartNotificationOccurance();
  bool bIsGrindNotifyEnabled = false;  ///< to play earlier fights again

  /// Compares armor, power and speed of the selected robot.
  void UpgradeWarringNotification();
  bool IsUpgradeWarningNotificationEnabled = false;
  int UpgradeWarningElement = -1;  ///< the one that is too high: 0 armor, 1 power, 2 speed

  /// The player has never run out of energy.
  static bool bIsFirstBatteryExaust();

 private:
  Notification() = default;
  /// Looks at one tier's opponents, in an order that depends on the draw. Answers whether one is left to buy.
  bool SetRobotToBuyForCatagoryA(int draw, int tier);
  void StartNotificationForGrind();
};
