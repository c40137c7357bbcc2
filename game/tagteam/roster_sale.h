#pragma once
#include <optional>

#include "game/state/purse/reward_box.h"
#include "game/store/offers/roster_offers.h"

/// A robot that the player can buy for cash where he chooses his team for a ladder: one of the catalogue, or one that
/// was built for him. The roster screen shows it in a free place, `TagOfferPopup` sells it. Main thread only.
class RosterSale {
 public:
  enum Kind { LEGEND = 1, BUILT };

  /// What the selected ladder has now. Nothing after a purchase, until the player has fought there.
  static std::optional<RosterSale> Find(Kind kind);
  /// The player fights on the selected ladder.
  static void OfferAgain();

  Kind kind = LEGEND;
  RosterOfferPrice price;
  std::string name;  ///< "vantor", or that of the built robot
  eLeague league = eLeague::NONE;
  eElement element = eElement::NONE;
  // For `AssetBundles::LoadResource`.
  std::string tilePicture;
  std::string popupPicture;

  /// What the player lacks to buy it.
  int Missing() const;
  struct Bought {
    std::string robotName;  ///< as the player's robots are known
    RewardItem item;
  };
  /// Gives the robot and takes the price, all together. Nothing: it can't be had any more, and nothing has happened.
  std::optional<Bought> Buy() const;

 private:
  Bought Give() const;

  int m_index = -1;  // in the table of its kind
};
