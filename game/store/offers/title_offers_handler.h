#pragma once
#include <array>
#include <map>
#include <optional>
#include <string>
#include <vector>

#include "game/state/game_enums.h"
#include "game/store/offers/audience.h"

NAMED_ENUM(TitleOfferType, LEGEND, BYOR, PART, IAP_PACK)

/// One deal of the home screen.
struct TitleOfferInfo {
  TitleOfferType m_eRewardType = TitleOfferType::LEGEND;
  std::string m_sRewardVal;  ///< "kordath-GOLD", the name of a built robot, "kordath-HEAD-GOLD" or the id of a product
  Discounts m_arrDisc;       ///< of a product it is what it brings more
};

/// The deals on the home screen. They change each week for ten weeks from the first start of the game, and go by the
/// player's level and by what he has paid. One of them opens by itself from time to time. The tables are those in
/// title_offers/. Main thread only.
class TitleOffersHandler {
 public:
  static TitleOffersHandler& Instance();

  /// The first week begins, if it never did.
  static void UpdateTitleOfferTime();

  /// This week's deals, as far as they would bring this player something.
  std::vector<TitleOfferInfo> GetOffersList();
  /// Which of those may open by themselves, by their place in the last list.
  const std::vector<int>& listAutoShowIndexes() const { return m_listAutoShowIndexes; }

  /// The one whose popup is open. Set it before; a purchase in it brings its bonus.
  std::optional<TitleOfferInfo> m_objSelOffer;
  /// Opens by itself when its popup's turn comes; the player may look at others before.
  std::optional<TitleOfferInfo> m_objNextOffer;

  /// It is time for one to open by itself.
  bool IsValidToAutoShow() const;
  /// One did: the pause until the next begins.
  void UpdateTitleofferAutoOpenTime() const;

 private:
  struct TitleOffers {
    int m_iLevel = 0;                        ///< of the player, or higher
    std::vector<std::string> m_listRewards;  ///< for each week keys of deals with "-" between
  };

  TitleOffersHandler();
  void ReadRewards();
  void ReadPriorities();
  void ReadOffers(eUserType type);
  /// From 0.
  static size_t GetWeek();
  /// The keys for this player and week.
  std::vector<std::string> GetKeys() const;

  std::map<std::string, TitleOfferInfo> m_dictTitleRewards;
  std::array<std::vector<TitleOffers>, 4> m_offers;  ///< by eUserType; highest level first
  std::map<eUserType, std::vector<TitleOfferType>> m_dictRewardTypesToAutoShow;
  std::vector<int> m_listAutoShowIndexes;
};
