#pragma once
#include <cstdint>
#include <string>

#include "engine/core/date_time.h"
#include "game/career/upper_offers.h"
#include "game/state/game_enums.h"
#include "game/store/offers/offer_enums.h"

class TableLine;

NAMED_ENUM(eDealType, LIMITED_TIME, ONE_TIME)
NAMED_ENUM(ePackType, MULTIPLE_ROBOTS, FULL_UPGRADE, SINGLE_ROBOT, FULL_UPGRADE_GOLD, EXTRA_BONUS_IAP, TRANSFORM,
           MULTIPLE_PARTS)
NAMED_ENUM(eCondition, PRIMARY_CONDITION, SECONDARY_CONDITION)

/// One deal that the game may offer at a fitting moment: a line of contextualoffers/contextual_offers.txt, where the
/// columns are explained.
struct ContextualOfferInfo {
  ContextualOfferInfo() = default;
  /// Throws when something is missing or is not what it must be.
  explicit ContextualOfferInfo(const TableLine& line);

  // How far it has come. It stands under the offer's key in the save of this device; the server's copy lacks it.
  eOfferStatus Status() const;
  void SetStatus(eOfferStatus status);

  bool IsConditionMet(eCondition condition) const;
  /// Both conditions hold, and there is something to sell. Then it knows what, and for how much.
  bool IsOfferActive();
  /// The price of the robots in the pack as the catalogue has it now. False when one of them is unknown.
  bool UpdatePackOfRobots();
  /// So much cash in the offer's currency.
  int CostOf(int cash) const;
  // For analytics: its key with the seconds that are left of a limited deal; the same, where it came up and what it
  // sells.
  std::string KeyAndSeconds() const;
  std::string Describe() const;

  std::string m_sCOfferKey;
  eUserType m_eUser = eUserType::NPU;
  eMarketTier m_eMarketTier = eMarketTier::ROW;
  eDealType m_eDealType = eDealType::LIMITED_TIME;
  int64_t m_lDuration = 0;  ///< minutes
  DateTime m_lTime;         ///< the end of a limited deal that has begun, by `Globals::GetDateTime`
  ePlacement m_ePlacement = ePlacement::CHALLENGE_SELECTION;
  ePackType m_ePackType = ePackType::MULTIPLE_ROBOTS;
  /// What the table says until the offer is active, then what is sold: "hexley-GOLD", "hexley-GOLD_vantor-GOLD_".
  std::string m_sPackContents;
  int m_iPackDisc = 0;  ///< percent off; of a store product the bonus in percent
  eConditionType m_ePrimaryCondition = eConditionType::NONE;
  std::string m_sPrimaryParam;
  eConditionType m_eSecondaryCondition = eConditionType::NONE;
  std::string m_sSecondaryParam;
  eCostType m_eCostType = eCostType::GOLD;
  bool m_bIsOfferAvailable = false;
  bool m_bIsPushNoteEnabled = false;  ///< a notification may announce it
  int m_iPackOriginalCost = 0;        ///< without the discount

 private:
  void ChooseRobots();
};
