#pragma once
#include <span>
#include <string>
#include <vector>

#include "game/store/offers/audience.h"
#include "game/tagteam/discounted_price.h"

struct RosterRobot;

/// Robots of the roster get well at once, for cash or for a video. The prices stand in
/// Monetization/tag_paid_health.txt. Main thread only.
class TagHealing {
 public:
  /// The cash for one robot that lacks so much health, or more.
  struct PaidHealthOfferInfo {
    int m_iHPRange = 0;
    int m_iCost = 0;
    Discounts m_arrDisc;  ///< for all robots together
  };

  /// Reads the prices.
  TagHealing();

  /// Null for a robot that is well, and for one with a mere scratch.
  const PaidHealthOfferInfo* PriceOf(const RosterRobot& robot) const;
  struct Sale {
    int robots = 0;  ///< that have a price
    DiscountedPrice price;
  };
  /// For these robots. The last one's discount counts for all; who chooses them himself gets none.
  Sale SaleOf(std::span<const std::string> robots) const;

  static bool IsWounded(const RosterRobot& robot);
  /// Those of the roster's places, in their order.
  static std::vector<std::string> WoundedRobots();
  /// Who has left the roster is left out.
  static void Heal(std::span<const std::string> robots, int cash);
  /// Gives one robot so many percent of its full health. False: it isn't in the roster any more.
  static bool HealByVideo(const std::string& robot, int percent);

 private:
  std::vector<PaidHealthOfferInfo> m_listPaidHealthOffers;  // the highest range first
};
