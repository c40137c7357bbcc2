#pragma once
#include <string>
#include <vector>

#include "engine/core/enum_names.h"
#include "game/state/save/save_keys.h"
#include "game/state/save/saved_value.h"

/// The kinds of suggestions.
NAMED_ENUM(NOTIFICATION_TYPE, INVALID = -1, ROBOT_DISCOUNT = 1, UPGARDE, CUSTOM, GRIND, UPGRADE_SETUP_WARNING,
           ROBOT_TINKER1, ROBOT_TINKER2)
NAMED_ENUM(eRobotInternalParts, INVALID = -1, MainFrame, PowerCore, MotherBoard, Hydraulics, Coolent, MAX_PARTS)
NAMED_ENUM(eCustomizationDecal, INVALID_INDEX = -1, Base, Decal1, Decal2, Decal3, Decal4, Decal5, Decal6, Decal7,
           MAX_COUNT)

/// Works out what the menu could suggest after a fight: a robot to buy, an upgrade, to play earlier fights again, to
/// balance the selected robot's strengths. The fight's result screens tell it how fights went. Main thread only.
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

  /// Half of the time it suggests nothing new; and playing again only while there is no upgrade to suggest.
  void StartNotificationOccurance();
  NOTIFICATION_TYPE m_CurrNotificationType = NOTIFICATION_TYPE::INVALID;  ///< what it looked for last
  bool bIsUpgradeNotifyEnabled = false;
  bool bIsCustomizeNotifyEnabled = false;
  bool bIsGrindNotifyEnabled = false;  ///< to play earlier fights again

  // What could be upgraded or painted; each only once.
  std::vector<eRobotInternalParts> UpgradeToBuyPartList;
  std::vector<eCustomizationDecal> m_lstCustomizationDecal;
  void AddUpdatedRobotPartList(eRobotInternalParts part);
  void AddCustomizationDecalList(eCustomizationDecal decal);
  eRobotInternalParts UpgradeToBuy = eRobotInternalParts::INVALID;
  /// The first in the order of the parts; INVALID for none.
  static eRobotInternalParts GetPossibleUpgradeToBuy(const std::vector<eRobotInternalParts>& parts);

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
