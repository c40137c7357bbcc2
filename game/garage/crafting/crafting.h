#pragma once
#include <string>
#include <vector>

#include "game/garage/parts/part_key.h"

/// Makes parts from a robot's cores and steel. The screen is `CraftingScreen`. Main thread only.
namespace Crafting {

struct RobotCores {
  std::string m_sCoreName;  ///< the robot
  int m_iCoreCount = 0;     ///< that the player has
};
/// All robots that there are cores of, most cores first.
std::vector<RobotCores> SortScrollList();

struct Price {
  int cores = 0, steel = 0;
};
/// The same for all elements. Nothing: the robot has no such part.
std::optional<Price> PriceOf(const PartKey& part);

struct Shortage {
  bool ofCores = false, ofSteel = false;

  bool IsAny() const { return ofCores || ofSteel; }
  /// The key of a text that says so: "gather_cores_steel_text" for "gather".
  std::string Text(const std::string& beginning) const;
};
Shortage FindShortage(const PartKey& part);

/// False: something is short, or there is no such part.
bool Craft(const PartKey& part);

}  // namespace Crafting
