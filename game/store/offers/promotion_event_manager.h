#pragma once
#include <array>
#include <cstdint>
#include <string>
#include <vector>

#include "game/menu/popup_manager.h"
#include "game/store/offers/offer_picture.h"

/// Something that the maker announces on the home screen: what is new in this version, an event, an offer of the store.
struct Promotion {
  /// Fields of a game variable, with ";" between them. Throws when one is missing.
  Promotion(const std::string& payload, ePromotionPopup kind);

  /// By the server's clock.
  bool IsDue() const;

  std::string PromoID;
  std::string Subject;  ///< the version that is new, an event, or a product
  int AppearingCount = 0;
  int64_t AppearingInterval = -1;      ///< hours between two showings
  int64_t AppearingTimeRangeMin = -1;  ///< seconds since 1970; -1 at both ends: at any time
  int64_t AppearingTimeRangeMax = -1;
  std::string DescriptionStr;  ///< key of the text
  OfferPicture Image;
  std::string NavigateToScr;  ///< where in the store it leads: "NAV_GOLD", "NAV_SILVER", "NAV_CUSTOM"

  int AppearedCount = 0;
  int64_t AppearedLastTime = -1;
  bool IsAvailableForPromo = false;
};

/// The promotions of four game variables, one for each kind. Each may come up some times, with a pause between them;
/// this device counts that. The home screen queues a popup for each kind that has one. Main thread only.
class PromotionEventManager {
 public:
  static PromotionEventManager& Instance();

  /// Reads the game variables, when they have come.
  void LoadAndInit();
  /// Finds out which promotions are due: each time when the menu starts.
  void CheckForPromo();

  /// In the order of the variable.
  const std::vector<Promotion>& Promotions(ePromotionPopup kind) const {
    return m_promotions[static_cast<size_t>(kind)];
  }
  /// The player can be shown one now.
  bool IsAvailable(ePromotionPopup kind) const;
  /// The one to show, or null. It asks no tutorial.
  const Promotion* GetPromotion(ePromotionPopup kind) const;
  /// The one to show appears now, and counts.
  void ShowPromotion(ePromotionPopup kind);

 private:
  void Load(ePromotionPopup kind);
  void Save(ePromotionPopup kind);

  std::array<std::vector<Promotion>, 4> m_promotions;
};
