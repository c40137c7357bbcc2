#include "game/rewards/videos/ad_order.h"

#include "game/plugins/pricing/pricing_plugin.h"
#include "game/state/labels/globals_text.h"

std::vector<std::string> AdOrder(const std::string& item, const std::string& usual) {
  const auto order = PricingPlugin::Instance()->GetItem(item);
  return Globals::Split(order && !order->discountAmount.empty() ? order->discountAmount : usual, ',', true);
}
