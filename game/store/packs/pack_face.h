#pragma once
#include <memory>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "game/state/catalogue/in_app_data.h"
#include "game/state/purse/reward_box.h"

class Picture;

/// What players see of a pack before they buy it: the same on the posters of the store and in all popups.
struct PackFace {
  struct Thing {
    std::string name;
    RewardItem reward;  ///< without a code for a slot, which is no reward
  };

  // Layouts in menuprefabs/inapp/ that show one thing of it.
  static constexpr const char* kRow = "starterpackRewardsContainer";
  static constexpr const char* kBoostRow = "boostRewardsContainer";

  std::string title;
  std::shared_ptr<Picture> picture;  ///< null without one
  std::vector<Thing> contents;
  const char* row = kRow;
  std::string discount;  ///< "30% OFF"; empty without one
  std::string productId;
  bool isBought = false;  ///< for good

  static PackFace Of(const InAppData::BoostPackData& pack);
  static PackFace Of(const CustomPack& pack);
  /// As the store sells it.
  static PackFace Of(const StarterPack& pack);
  /// As the menus sell it while it is new.
  static PackFace OfDeal(const StarterPack& pack);
  /// A custom pack or a starter pack. Nothing when none is sold as this product.
  static std::optional<PackFace> Find(std::string_view productId);
};
