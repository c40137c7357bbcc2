#pragma once
#include "engine/core/object.h"
#include "game/state/game_enums.h"

/// The robots that live events and leagues offer a player who has few, beside the list of his own: one of the
/// catalogue, and one that was built for him. A tap opens `RobotOfferPopup`. `<robotoffers>`
/// (content/ui/robot_offers.xml) is its look.
class RobotOfferTiles final : public Component {
 public:
  /// The player has so many to choose from.
  void Show(eGameModes mode, size_t robots);

  void Start() override;

 private:
  Child<Object> legend_offer{this, "legend_offer"};
  Child<Object> byor_offer{this, "byor_offer"};
};
