#pragma once
#include <vector>

#include "game/garage/upgrade/upgrade_item.h"

/// The player's selected robot as offers upgrade it: a built one in six pieces, any other in one. It holds for the
/// moment: make another one after each change.
class RobotToUpgrade {
 public:
  RobotToUpgrade();

  // Never for a robot that isn't finished.
  bool CanBeUpgraded() const;
  /// After platinum each part needs an element, which the player chooses in the garage.
  bool CanBeTransformed() const;

  /// Of a stock robot; it must be there.
  eLeague League() const { return m_pieces.front().League(); }

  // In cash.
  int GetFullUpgradeCost() const;
  int GetTransformCost() const;

  // Its strength now and after each of the two.
  int Rank() const;
  int RankAfterUpgrade() const;
  int RankAfterTransform() const;

  // All of it at once, without payment.
  void Upgrade();
  void Transform();

 private:
  std::vector<UpgradeItem> m_pieces;
};
