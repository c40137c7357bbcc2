#pragma once
#include <cstdint>
#include <map>
#include <memory>
#include <optional>
#include <string>
#include <vector>

#include "engine/core/enum_names.h"
#include "engine/core/event.h"

class TableLine;

/// How far an offer has come with this player. Saves hold the numbers.
NAMED_ENUM(eIAPOfferStatus, NOTSTARTED, RUNNING, LIMITREACHED, VISIBILITY_OFF, EXPIRED)

/// For whom a cohorted offer is: "10_20" is 10 to 19, "3" is 3 and more, and with -1 in front it is everybody.
struct Range {
  explicit Range(const std::string& text);
  bool IsValid(int value) const;

  int _min = -1;
  int _max = -1;
};

/// More coins or cash in one pack of the store, for players who have paid so much and play so long. It may run only for
/// some hours after the player has seen it, and be sold only some times. Times are seconds since 1970, by the server.
class CohortedIapOfferData {
 public:
  explicit CohortedIapOfferData(const TableLine& line);

  const std::string id;
  const std::string productId;
  const Range spent;    ///< dollars in all
  const Range session;  ///< starts of the game
  const int64_t startTime;
  const int64_t endTime;
  const double visibilityTime;    ///< hours after he has seen it; -1: it runs as long as the window is open
  const int limit;                ///< purchases; negative: any number
  const int bonusValue;           ///< what a purchase brings more
  const double installedDayDiff;  ///< days since the installation

  bool IsVisibilityTimeOffer() const { return visibilityTime > -1; }
  bool IsLimitedPurchaseOffer() const { return limit >= 0; }
  int PurchaseCount() const { return _purchaseCount; }

  eIAPOfferStatus Status() const { return _status; }
  void SetStatus(eIAPOfferStatus status);
  /// The offer and its old status.
  static inline Event<CohortedIapOfferData&, eIAPOfferStatus> OnIapOfferStatusChangedEvent;

  /// Counts it. To be called when the pack was delivered.
  void OnPurchase();
  /// Seconds until it isn't shown any more.
  int64_t GetRemainingTime() const;

  // The first two also note what they find out.
  bool IsOfferTimeExpired();
  bool IsOfferVisibilityOn();
  bool IsOfferValidInTime() const;
  bool IsValidForInstalledDate() const;
  void SetExpiryTimer();

  // Its entry in the save.
  void Load();
  void Save() const;
  static void Clear(const std::string& id);

 private:
  eIAPOfferStatus _status = eIAPOfferStatus::NOTSTARTED;
  int _purchaseCount = 0;
  int64_t _expiryTimeStamp = -1;  ///< the end of the hours after he has seen it
};

/// All cohorted offers, and which of them holds for a pack now. The store, the offers of the home screen and the
/// delivery of purchases ask; `CohortedInfoHandler` has it.
class CohortedIAPOffer {
 public:
  using Offer = std::shared_ptr<CohortedIapOfferData>;

  CohortedIAPOffer();
  ~CohortedIAPOffer();
  CohortedIAPOffer(const CohortedIAPOffer&) = delete;
  CohortedIAPOffer& operator=(const CohortedIAPOffer&) = delete;

  /// Table and save, in place of what was there.
  void ReadIAPCohortedOfferData();
  /// The offer for a pack that is on the screen now, or null. It begins when it is asked for.
  Offer CheckForValidIAPOffer(const std::string& productId);
  static bool IsPurchaseble(const CohortedIapOfferData& offer);
  // Null without one.
  Offer GetCohortedIapOffer(const std::string& productId, const std::string& offerId) const;
  Offer GetOfferData(const std::string& offerId) const;

  /// By pack, what the last question answered. Offers that end leave it: who walks over it asks a copy.
  std::map<std::string, Offer> m_dictActiveCohortedOffer;

 private:
  void OnIapOfferStatusChanged(CohortedIapOfferData& offer, eIAPOfferStatus previous);
  void SaveCohortedOfferData(const CohortedIapOfferData& offer);
  void ClearExpiredOffersFromPrefs();
  void SaveOfferList() const;

  std::vector<Offer> m_offers;             ///< in the order of the table
  std::vector<std::string> SavedOfferIds;  ///< those that have an entry in the save
};
