// What the buttons on the posters do.
#include "game/analytics/tolmar_mobile_analytics_manager.h"
#include "game/menu/screen_calls.h"
#include "game/store/free_currency.h"
#include "game/store/purchases/inapp_purchase.h"
#include "game/store/screen/in_app_screen.h"

namespace {

void Send(const char* event, const std::string& subEvent) {
  TolmarMobileAnalyticsManager::getInstance().SendEvent(event, subEvent);
}

/// As events call it, which began before some sections had their names.
const char* EventNameOf(eInAppScreen section) {
  switch (section) {
    case eInAppScreen::coin_selector:
      return "coin_selector";
    case eInAppScreen::cash_selector:
      return "cash_selector";
    case eInAppScreen::boost_pack_selector:
      return "extrapack_selector";
    case eInAppScreen::battery_selector:
      return "battery_selector";
    case eInAppScreen::robot_pack_selector:
      return "custompack_selector";
    case eInAppScreen::starterpack_selector:
    case eInAppScreen::free_coins_cash_selector:
      break;
  }
  return "starterpack_selector";
}

}  // namespace

void InAppScreen::Buy(const std::string& productId, const PackExtras& extras) {
  if (!ScreenCalls::CheckOnline()) return;
  ScreenCalls::PlayTap();
  Begin(productId, extras);
  Send("Store_Explore_Tap", fmt::format("{};{}", EventNameOf(currentSelction), productId));
  if (currentSelction == eInAppScreen::robot_pack_selector) Send("Custom_Pack_Impression", "Store;" + productId);
}

void InAppScreen::BuyFeatured(const std::string& productId) {
  if (!ScreenCalls::CheckOnline()) return;
  ScreenCalls::PlayTap();
  Begin(productId, {});
}

void InAppScreen::Begin(const std::string& productId, const std::optional<PackExtras>& extras) {
  extras ? InappPurchase::BuyProduct(productId, *extras) : InappPurchase::BuyProduct(productId);
}

void InAppScreen::GetFreeCurrency(const InAppData::FreeCoinsCashData& source) {
  ScreenCalls::PlayTap();
  FreeCurrency::Take(source);
  if (FreeCurrency::IsVisited(source.m_eFreeCashCoins)) RefreshSection();
}
