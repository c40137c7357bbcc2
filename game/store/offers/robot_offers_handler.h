#pragma once
#include <map>
#include <string>
#include <string_view>
#include <vector>

#include "game/store/offers/audience.h"
#include "game/store/offers/robot_offer_info.h"

/// A robot of the catalogue at a discount.
struct LegendOfferInfo {
  int m_iRankRange = 0;  ///< the player's strongest robot has this rank, or a higher one
  std::string m_sRobotName;
  eLeague m_eLeague = eLeague::BRONZE;
  Discounts m_arrDisc;
  int m_iCost = 0;  ///< cash, without the discount
  int m_iRank = 0;
};

/// A robot that was built for the player at a discount.
struct BYOROfferInfo {
  int m_iRankRange = 0;
  std::string m_sRobotName;
  Discounts m_arrDisc;
  RobotOfferInfo m_objRobotInfo;
  int m_iCost = 0;
  int m_iRank = 0;
};

/// The robots that live events and leagues offer to players whose own ones are few, by the rank of the strongest. The
/// home screen sells the built ones too. Tables in robot_offers/; it needs the catalogue. Main thread only.
class RobotOffersHandler {
 public:
  static RobotOffersHandler& Instance();

  // For LIVE_EVENTS and PVP. Null when none fits, and for a player without a robot in that mode.
  const LegendOfferInfo* GetLegendOffer(eGameModes mode) const;
  const BYOROfferInfo* GetBYOROffer(eGameModes mode) const;
  /// By the built robot's name, in any letter case; null when no mode offers it.
  const BYOROfferInfo* GetRobotOfferInfo(std::string_view robotName) const;

 private:
  /// Highest rank first.
  struct Offers {
    std::vector<LegendOfferInfo> legends;
    std::vector<BYOROfferInfo> built;
  };

  RobotOffersHandler();
  void Read(eGameModes mode, const std::string& prefix);

  std::map<std::string, RobotOfferInfo> m_dictOfferRobots;
  std::map<eGameModes, Offers> m_offers;
};
