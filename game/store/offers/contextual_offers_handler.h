#pragma once
#include <array>
#include <memory>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "game/store/offers/contextual_offer_info.h"

/// Tells what kind of player this is, by what he has paid and where he lives: all offers and the store go by it. And
/// offers him a deal at fitting moments of the game, one at a time. A limited deal goes on after a restart until its
/// time is over; one that is offered once is over when its popup closes. Screens that ask for an offer show its popup
/// at once: it counts as running from then on. Main thread only, after the catalogue of robots is loaded.
class ContextualOffersHandler {
 public:
  static ContextualOffersHandler& Instance();

  // ---- The kind of player ----

  /// Sets `Globals::m_eUserType` and `Globals::m_eUserMarketTier`. To be called after each purchase.
  void UpdateUserTypeAndMarketTier();

  // ---- Deals ----

  /// The one to show now, or null. It begins with this question. With `primary` its first condition must be that one.
  std::shared_ptr<ContextualOfferInfo> IsOfferAvailable(ePlacement placement,
                                                        std::optional<eConditionType> primary = {});
  /// All for this kind of player, whether they fit him now or not.
  std::vector<std::shared_ptr<ContextualOfferInfo>> GetAvailableOffers(
      ePlacement placement, std::optional<eConditionType> primary = {}) const;
  /// The running offer was bought or closed, or its time is over: it never comes again.
  void UpdateOfferDataInPrefs();
  /// When the running one ends; nothing for those that are offered once.
  std::optional<DateTime> GetEndOfOffer() const;
  /// The one that a notification can announce for the next start of the game, or null.
  std::shared_ptr<ContextualOfferInfo> RegesterOfferInPushNotification();
  /// The robot is in the running offer.
  bool IsAnyLegendOfferRunning(std::string_view robotName) const;
  /// Makes the offer of this key the one that the popup shows. It doesn't begin.
  void SetOffer(std::string_view key);

  std::vector<std::shared_ptr<ContextualOfferInfo>> m_lstContextualOffers;  ///< in the order of the table
  std::shared_ptr<ContextualOfferInfo> m_objCurrCInfo;                      ///< or null
  bool m_bIsAnyOfferRunning = false;

 private:
  ContextualOffersHandler() { ReadData(); }
  void ReadData();
  void ReadDefines();
  void Restore(const std::shared_ptr<ContextualOfferInfo>& offer);
  void Begin(ContextualOfferInfo& offer);

  // Whole dollars.
  int m_iWhaleIAP = 50;
  int m_iDolphinIAP = 25;
  int m_iMinnowIAP = 10;
  std::array<std::vector<std::string>, 3> m_countries;  ///< of each market tier but the last; codes like "US"
};
