#pragma once
#include <functional>
#include <map>
#include <memory>
#include <mutex>
#include <optional>
#include <string>
#include <string_view>

#include "engine/core/routine.h"

class Members;

/// The older pricing service, for configurations that name only that one. `PricingPlugin` hides it from the game.
namespace Deprecated {

/// One entry of the older price list. Its prices stand in numbered slots: "Price3" is in the currency of "Currency3".
struct Item {
  int64_t ItemId = 0;
  std::string Category, ItemName;
  std::string newItem, HotSelling, OnSale, IsDiscounted;  ///< "y" or anything else
  std::string DiscountValue;
  std::string Extra_1, Extra_2, Extra_3, Extra_4, Extra_5, Extra_6, Extra_7, Extra_8, Extra_9, Extra_10;
  std::map<std::string, std::string> Currency;
  std::map<std::string, int> Price;
  int Order = 0;
  int Quantity = 0;
  void Describe(Members& m);

  /// Of a currency in two slots the first one counts.
  std::map<std::string, double> MapPriceWithCurrency() const;
};

using ItemCollection = std::map<std::string, Item>;

/// Fetches the list when the service has another version than the device. Items can be read from any thread.
class PricingTool {
 public:
  static PricingTool* Instance();

  /// The callback always comes, on the main thread.
  void Initialize(std::function<void()> callback);
  /// Null before `Initialize` has ended, and when there is no list anywhere.
  std::shared_ptr<const ItemCollection> GetItems() const;

  /// A list as the service sends it: an object, or a text that holds one.
  static std::optional<ItemCollection> ParseServerResponse(std::string_view json);

 private:
  /// The answers come in on the main thread, the rest of the work is done on another one.
  Routine RefreshPricingData(std::function<void()> callback);
  void Use(std::optional<ItemCollection> items);

  mutable std::mutex m_mutex;
  std::shared_ptr<const ItemCollection> m_finalPricingItems;
};

}  // namespace Deprecated
