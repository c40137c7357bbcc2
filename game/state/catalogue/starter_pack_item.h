#pragma once
#include <string>
#include <vector>

#include "engine/core/enum_names.h"

NAMED_ENUM(eStaterPackItemType, PART, ANIMATION, CASH, COINS, BOOST, ENERGY, SLOT, LEGENDROBOT)

/// One thing in a starter pack or custom pack of the store.
struct StarterPackItem {
  eStaterPackItemType ItemType = eStaterPackItemType::PART;
  int Quantity = 0;
  /// Of a part: body part, robot, league and element; of a move: its name and the robot; of a boost or a robot: which
  /// one. Others have none.
  std::vector<std::string> ItemInfo;
};
