#pragma once
#include <map>
#include <memory>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "game/plugins/pricing/pricing_item.h"

/// The whole price list, as the pricing service sends it and as it is stored. An item can have other values for some
/// groups of players ("cohorts"); those under "0" are for all others.
class PricingItemCollection {
 public:
  std::vector<int> userCohortIds;  ///< the groups of this player, the one that counts most first
  double serverItemVersion = 0;
  bool isError = false;
  bool shouldMergeWithLocalData = false;  ///< holds only what has changed
  using Cohorts = std::map<std::string, std::shared_ptr<PricingItem>>;
  std::optional<std::map<std::string, Cohorts>> items;
  void Describe(Members& m);

  /// Nothing for an empty text and one that is no price list.
  static std::shared_ptr<PricingItemCollection> ParseFromJsonString(std::string_view jsonString);
  std::string ToJsonString() const;

  bool IsValid() const { return !isError && items; }
  /// The item with the values for this player, or null.
  std::shared_ptr<PricingItem> GetItem(const std::string& itemName);
  /// Takes over the items of a newer list, each with all its cohorts, and what that list says of itself.
  void Merge(const PricingItemCollection& newer);
};
