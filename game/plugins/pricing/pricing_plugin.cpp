/*
 * Passes each call on to one of two price sources and makes both look alike. ShouldUseOldPlugin
 * settles the source once, and every public call but Instance goes through it. Items of the newer
 * source are handed out as they are, while those of the older one are converted to a fresh
 * PricingItem at each lookup.
 */
#include "game/plugins/pricing/pricing_plugin.h"

#include "engine/core/text.h"
#include "game/plugins/game_balancing/game_balancing_plugin.h"
#include "game/plugins/pricing/pricing.h"
#include "game/plugins/pricing/pricing_tool.h"
#include "game/utils/debug.h"
#include "game/utils/project_manager.h"

namespace {

bool IsYes(const std::string& flag) { return flag == "y" || flag == "Y"; }

// Only the new address: new service. Only the old one, neither, or no project: old service. With
// both, the game variable decides, and anything but "true" in whatever case means old, also a
// variable that is not set.
bool ChooseOldPlugin() {
  bool isOld = true;
  const ProjectManager* project = ProjectManager::Instance();
  if (project && !project->pricingToolUrl_v2.empty()) {
    isOld = false;
    if (!project->pricingToolUrl.empty()) {
      const char* const name = "QV_SHOULD_USE_NEW_PRICING_PLUGIN";
      const std::string value = GameBalancingPlugin::GetVariableValue(name).value_or("Null");
      QVPluginsLogs::LogFormat("PricingPlugin->>ShouldUseOldPlugin->>{0} = {1}", name, value);
      isOld = ToLower(value) != "true";
    }
  }
  QVPluginsLogs::LogFormat("PricingPlugin->>ShouldUseOldPlugin->>Result: {0}", isOld);
  return isOld;
}

std::shared_ptr<PricingItem> Convert(const Deprecated::Item& old) {
  auto item = std::make_shared<PricingItem>();
  item->itemName = old.ItemName;
  item->categoryName = old.Category;
  item->discountAmount = old.DiscountValue;
  item->isNewItem = IsYes(old.newItem);
  item->isHotSale = IsYes(old.HotSelling);
  item->isOnSale = IsYes(old.OnSale);
  item->isDiscounted = IsYes(old.IsDiscounted);
  item->quantity = old.Quantity;
  item->itemOrder = old.Order;
  // The older list has ten extras, so GetExtra("Extra_11") gives an empty text for these items.
  item->SetExtras({{"Extra_1", old.Extra_1},
                   {"Extra_2", old.Extra_2},
                   {"Extra_3", old.Extra_3},
                   {"Extra_4", old.Extra_4},
                   {"Extra_5", old.Extra_5},
                   {"Extra_6", old.Extra_6},
                   {"Extra_7", old.Extra_7},
                   {"Extra_8", old.Extra_8},
                   {"Extra_9", old.Extra_9},
                   {"Extra_10", old.Extra_10}});
  // The prices are whole numbers in slots there; as a map by currency they can be found by
  // GetPrice without any JSON.
  item->SetPrices(old.MapPriceWithCurrency());
  return item;
}

}  // namespace

PricingPlugin* PricingPlugin::Instance() {
  static PricingPlugin instance;
  return &instance;
}

bool PricingPlugin::ShouldUseOldPlugin() {
  // The static is set at the first call and kept until the program ends. A game variable that
  // arrives or changes later has no effect.
  static const bool isOld = ChooseOldPlugin();
  return isOld;
}

bool PricingPlugin::IsInitialized() const {
  if (!ShouldUseOldPlugin()) return Pricing::Instance()->IsInitialized();
  const auto items = Deprecated::PricingTool::Instance()->GetItems();
  // An empty list counts as not initialized here, whereas the newer service only needs a list that
  // is present and without error.
  return items && !items->empty();
}

std::shared_ptr<PricingItem> PricingPlugin::GetItem(const std::string& itemName) const {
  if (!IsInitialized()) {
    QVPluginsLogs::Log("QVPricingPlugins.GetItem->>PricingPlugin is not initialized");
    return nullptr;
  }
  if (!ShouldUseOldPlugin()) return Pricing::Instance()->GetItem(itemName);
  // Holding the shared pointer keeps this list alive during the lookup, even if a refresh replaces
  // it meanwhile.
  const auto items = Deprecated::PricingTool::Instance()->GetItems();
  const auto item = items->find(itemName);
  return item == items->end() ? nullptr : Convert(item->second);
}

void PricingPlugin::RefreshPricingItems(std::function<void()> callback, int timeoutInSec) {
  if (ShouldUseOldPlugin()) {
    // timeoutInSec counts for the newer service only; the older one has its own fixed timeout.
    Deprecated::PricingTool::Instance()->Initialize(std::move(callback));
  } else {
    Pricing::Instance()->RefreshPricingItems(std::move(callback), timeoutInSec);
  }
}
