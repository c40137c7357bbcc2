#pragma once
#include <functional>
#include <memory>
#include <string>

#include "game/plugins/pricing/pricing_item.h"

/// Where the whole game reads its prices:
///
///     auto item = PricingPlugin::Instance()->GetItem("EQUALIZE");
///     const int cash = item ? item->GetPrice_Int(CurrencyPricingTool::Cash) : 20;
///
/// They come from one of two services: which one is decided at the first call of any kind, by the service configuration
/// and, if that names both, by the game variable QV_SHOULD_USE_NEW_PRICING_PLUGIN. So the game variables come first.
class PricingPlugin {
 public:
  static PricingPlugin* Instance();

  /// Null when there is no such item, and before the first refresh: the caller then has a value of its own. Any thread
  /// may call it.
  std::shared_ptr<PricingItem> GetItem(const std::string& itemName) const;
  bool IsInitialized() const;
  /// Fetches the newest prices. The callback always comes, on the main thread.
  void RefreshPricingItems(std::function<void()> callback, int timeoutInSec);

 private:
  static bool ShouldUseOldPlugin();
};
