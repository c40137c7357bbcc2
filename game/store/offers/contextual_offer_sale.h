#pragma once
#include <memory>
#include <vector>

#include "game/state/game_enums.h"

class CPart;
class CRobot;
struct ContextualOfferInfo;

/// What a contextual offer sells at this moment for coins or cash. The player may take it hours after it began: by then
/// he may have one of its robots, have upgraded his own, or have chosen another one. So it leaves out what would bring
/// him nothing, and costs no more than if it began now. The offer's popup shows it and sells it; make it anew for that.
class ContextualOfferSale {
 public:
  explicit ContextualOfferSale(std::shared_ptr<const ContextualOfferInfo> offer);
  /// 999 less 30 percent is 699.
  static int Discounted(int cost, int percent);

  /// Something is left to buy.
  bool IsOn() const { return m_isOn; }

  // ---- What the player gets ----
  struct Part {
    const CPart* record;
    eElement element;  ///< of elemental parts
  };
  std::vector<const CRobot*> robots;  ///< that he lacks, or has in a lower league
  std::vector<Part> parts;
  int cash = 0;  ///< with an upgrade of his robot

  // ---- In the offer's currency ----
  int originalCost = 0;
  int cost = 0;
  /// What the player lacks to buy it.
  int Missing() const;

  /// Gives everything, takes the price and ends the offer, all together. False: nothing of it happened.
  bool Buy() const;

 private:
  void FindRobots();
  void FindParts();
  void FindUpgrade();
  void Give() const;
  void Pay() const;

  std::shared_ptr<const ContextualOfferInfo> m_offer;
  bool m_isOn = false;
};
