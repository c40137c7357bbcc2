#pragma once
#include <array>
#include <string>
#include <vector>

#include "game/store/offers/audience.h"
#include "game/store/offers/robot_offer_info.h"

/// What both kinds of roster offers have: cash, with the discount for this player.
struct RosterOfferPrice {
  int m_OfferID = 0;
  Discounts m_DiscountArr;
  int m_Cost = 0;
  int m_Discount = 0;  ///< percent
  int m_DiscountedCost = 0;
  int m_Rank = 0;
  void SetDiscount();
};

/// A robot of the catalogue.
struct RosterOffer1Data : RosterOfferPrice {
  std::string m_LegendRobotName;
  eLeague m_RobotLeague = eLeague::BRONZE;  ///< goes by the player's place on the ladder
};

/// A robot that was built for the player, for one of the ladder's fights.
struct RosterOffer2Data : RosterOfferPrice {
  RosterOffer2Data(const TableLine& line);
  int m_FightID = 0;
  RobotOfferInfo m_objRobotInfo;
};

/// The two robots that players of team fights are offered when they choose their team. The first offer takes turns
/// after fights; the second is sold once on each ladder. The tables are roster_ladder0_offer1.txt and their like. Main
/// thread only.
class RosterOffers {
 public:
  static RosterOffers& Instance();

  /// Reads the offers of a ladder, 0 to 3. To be called each time when they are shown.
  void ReadRosterOffersData(int ladderType);

  // The place of the offer that the player gets now, or -1.
  int IsOffer1Available() const;
  int IsOffer2Available() const;
  // The offer at that place with the price of today.
  const RosterOffer1Data& GetOffer1Item(int index);
  const RosterOffer2Data& GetOffer2Item(int index);

  // The player has paid for it.
  void ClaimOffer1(int index);
  /// Answers the slot of the new robot. -1: none was free, so he got only the parts.
  int ClaimOffer2(int index);

  /// It is the next robot's turn.
  void UpdatePointerOffer1();
  eLeague GetLeagueForOffer1() const;

 private:
  struct RosterOffer1LeagueRange {
    int m_Range = 0;  ///< the last fight without this league
    eLeague m_eLeague = eLeague::BRONZE;
  };

  RosterOffers() = default;
  std::vector<int> LoadBoughtOffer2List() const;

  int m_ladder = 0;
  std::vector<RosterOffer1Data> m_Offer_1;
  std::vector<RosterOffer2Data> m_Offer_2;
  std::vector<RosterOffer1LeagueRange> m_LeagueOffer_1;
};
