#pragma once
#include <array>
#include <cstdint>
#include <map>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "engine/core/date_time.h"
#include "game/state/game_enums.h"
#include "game/store/offers/cohorted_iap_offer.h"
#include "game/store/offers/offer_enums.h"

NAMED_ENUM(eCOfferType, ROBOT, PARTS)

/// A product for somebody who lacks so many coins or so much cash. Both ends belong to it.
struct IAPRangeInfo {
  std::string m_sProductID;
  eCostType eCType = eCostType::GOLD;  ///< SILVER: it sells coins
  int m_iStartVal = 0;
  int m_iEndVal = 0;
  int m_iPrice = 0;  ///< whole dollars
};

/// A robot or parts that players of a tier want, and what they miss to buy them.
struct MostPopulatPackInfo {
  eUserType m_eUserType = eUserType::NPU;
  int m_iReqTier = 1;  ///< from 1
  eCOfferType m_eOfferType = eCOfferType::ROBOT;
  std::string m_sOfferContents;  ///< "kordath-GOLD" or "kordath-HEAD-GOLD|kordath-TORSO-GOLD"
  /// BOTH becomes what was chosen first, until the program ends.
  eCostType m_eCostType = eCostType::GOLD;
  // Set when it is chosen.
  std::string m_sProductID;
  int m_iQuantity = 0;  ///< what the player misses
};

/// Coins at a good price, once and for a short time.
struct SilverBonusPackInfo {
  int m_iReqSessions = 0;
  int64_t m_lDuration = 0;  ///< minutes
  DateTime m_lTime;         ///< the end when it has begun, by `Globals::GetDateTime`
  int m_iQuantity = 0;
  std::string m_sProductID;
  eOfferStatus m_eOfferStatus = eOfferStatus::NOT_STARTED;
};

/// More in a pack at some hours of the day.
struct BounsPayout {
  eUserType userType = eUserType::NPU;
  std::string productId;
  int bonusValue = 0;
};

/// What the store adds to its packs of coins and cash, by the player's kind, tier and time of play: the pack of most
/// players, the silver bonus, the bonus of the afternoon, more for higher tiers, and the cohorted offers. The tables
/// are those in cohorted_data/. Main thread only, after the catalogue of robots and the prices are loaded.
class CohortedInfoHandler {
 public:
  static CohortedInfoHandler& Instance();

  // ---- The pack of most players ----

  /// Sells what the player misses for a robot or parts. Null when he can pay for all that his kind wants.
  MostPopulatPackInfo* IsMostPopularPackAvailable();
  /// It was bought.
  void UpdateMPOfferDataInPrefs() { m_objCurrMPPackInfo = nullptr; }
  MostPopulatPackInfo* m_objCurrMPPackInfo = nullptr;  ///< the last answer
  /// Null when no product covers it.
  const IAPRangeInfo* GetProductInfo(eCostType type, int shortfall) const;

  // ---- The silver bonus ----

  /// Null unless it is on offer. Its time begins with the first question that isn't `checkOnly`.
  SilverBonusPackInfo* IsSilverBonusPackAvailable(bool checkOnly);
  std::optional<SilverBonusPackInfo> m_objSBPackInfo;

  // ---- The bonus of some hours ----

  /// When it ends today; nothing while it isn't on.
  std::optional<DateTime> CheckForBonusOfferTime() const;
  /// For this kind of player. The store calls it when it opens in these hours, and else the other one.
  void CreateBonusOffers(eUserType type);
  void ClearBounsOffer() { m_lstBonusOffers.clear(); }
  /// Some pack has one now.
  bool IsBonusRunning() const { return CheckForBonusOfferTime() && !m_lstBonusOffers.empty(); }
  /// Null when a product has none.
  const BounsPayout* GetBonusOffers(std::string_view productId) const;
  void UpdateCohortedUserType();
  eUserType userType = eUserType::NPU;  ///< as it was when the store opened

  // ---- More for higher tiers ----

  /// By product, for each tier of the career.
  std::map<std::string, std::array<int, 5>, std::less<>> m_dicIncrementalPayout;

  CohortedIAPOffer m_objCohortedIAPOffer;

  /// One of the first three is on: a sign at the store's button tells of it.
  bool IsAnyOfferRunningInStore();

 private:
  struct Shortfall {
    int coins = 0;
    int cash = 0;
  };
  /// The hours of the bonus, as times of the day.
  struct Window {
    TimeSpan start, end;
  };

  CohortedInfoHandler();
  void ReadIAPReqRange();
  void ReadMostPopularPacksData();
  void ReadCohortedVariables();
  void ReadIncrementalPayoutData();
  void ReadBonusPayoutData();
  /// What depends on the player.
  void ReadSave();
  static std::optional<Shortfall> GetShortfall(const MostPopulatPackInfo& pack);
  const IAPRangeInfo* ChooseProduct(eCostType type, const Shortfall& shortfall) const;

  std::vector<IAPRangeInfo> m_lstIAPRangeInfo;
  std::vector<MostPopulatPackInfo> m_lstMostPopularPacks;
  std::array<int, 4> m_arrReqSessions = {};  ///< for the pack of most players, by eUserType
  std::vector<BounsPayout> m_bonusPayouts;
  std::vector<BounsPayout> m_lstBonusOffers;  ///< of them those that hold now
  std::optional<Window> m_bonusWindow = Window{TimeSpan::Hours(11), TimeSpan::Hours(20)};
};
