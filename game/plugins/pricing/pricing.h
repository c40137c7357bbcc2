#pragma once
#include <functional>
#include <memory>
#include <mutex>
#include <optional>
#include <string>

#include "game/plugins/pricing/pricing_item_collection.h"

/// The price list behind `PricingPlugin`: the one of the pricing service, else the last one that was stored on this
/// device, else the one of the build. Items can be read from any thread.
class Pricing {
 public:
  static Pricing* Instance();

  /// Asks the service for a newer list. The callback always comes, on the main thread; start the next refresh after it.
  void RefreshPricingItems(std::function<void()> callback, int timeoutInSec);
  bool IsInitialized() const;
  std::shared_ptr<PricingItem> GetItem(const std::string& itemName) const;

  /// Where the build has its list. Throws std::runtime_error when the platform is not known.
  static std::string PathForDefaultFile();

 private:
  void Use(std::shared_ptr<PricingItemCollection> collection);

  mutable std::mutex m_mutex;
  std::shared_ptr<PricingItemCollection> m_pricingItemCollection;
};
