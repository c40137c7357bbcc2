#pragma once
#include <optional>
#include <string>
#include <string_view>

#include "game/state/game_enums.h"

class CustomRobotData;
struct COwnedPartUpgrade;
class CPart;

/// One part for built robots: on a tile of the garage's lists, in a place of a robot, in an event. With a copy it is
/// one that the player owns, else one from the catalogue.
struct PartKey {
  std::string robot;  ///< from which it comes; empty: there is no part
  eBodyPartType part = eBodyPartType::HEAD;
  eLeague league = eLeague::BRONZE;
  eElement element = eElement::NONE;
  int copy = -1;

  /// "hexley-HEAD-GOLD-NONE", and for the player's third copy "hexley-HEAD-GOLD-NONE-2".
  std::string ToString() const;
  /// Also reads the codes of rewards, "hexley-HEAD-GOLD". Nothing for what names no part.
  static std::optional<PartKey> Read(std::string_view name);

  /// What a robot has in that place.
  static PartKey In(const CustomRobotData& robot, eBodyPartType part);
  void PutInto(CustomRobotData& robot) const;

  /// Null for a part that the catalogue doesn't have; it would lend another robot's.
  const CPart* InCatalogue() const;
  /// Null unless it names a copy that the player has.
  const COwnedPartUpgrade* Owned() const;
  /// What it gives to a robot's rank; a part of the catalogue comes without upgrades.
  int Rank() const;

  bool operator==(const PartKey&) const = default;
};
