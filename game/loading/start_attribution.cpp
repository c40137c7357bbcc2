// How the game begins to tell which advertisement brought the player, and what he buys.
#include "game/loading/upper_start.h"
#include "game/plugins/attribution/qv_apps_flyer.h"
#include "game/plugins/billing/iap_controller.h"
#include "game/state/globals_analytics.h"
#include "game/utils/debug.h"

using QVPlugins::AppsFlyerConfigData;
using QVPlugins::QVAppsFlyer;

namespace {

void ReportPurchase(const PurchaseDetails& purchase) {
  if (!purchase.isPurchased) return;
  const std::optional<SKUDetails>& product = purchase.skuDetails;
  if (!product) return QVPluginsLogs::LogError("The store has told no price of " + purchase.productId);
  QVAppsFlyer::LogPurchaseEvent(purchase.productId, product->priceCurrencyCode, product->NumericPrice(),
                                purchase.orderId, false);
}

const bool s_answers = [] {
  UpperStart::StartAttribution = [] {
    if (std::exchange(Globals::m_bAppsflyerInitialized, true)) return;  // the first scene can come again
    QVAppsFlyer::Instance().Initialize(AppsFlyerConfigData::FromServiceConfig());
    IAPController::onPurchaseComplete.Add(&ReportPurchase);
  };
  return true;
}();

}  // namespace
