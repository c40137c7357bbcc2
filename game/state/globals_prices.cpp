#include "game/state/globals_prices.h"

#include "game/plugins/pricing/pricing_plugin.h"
#include "game/state/catalogue/in_app_data.h"
#include "game/state/game_enums.h"
#include "game/state/purse/user_data.h"

namespace {

/// The amount in the price list, if it is there and at least `least`, or else the built-in one.
int Amount(const char* itemName, CurrencyPricingTool currency, int builtIn, double least) {
  const std::shared_ptr<PricingItem> item = PricingPlugin::Instance()->GetItem(itemName);
  return item && item->GetPrice(currency) >= least ? item->GetPrice_Int(currency) : builtIn;
}

constexpr double kAny = std::numeric_limits<double>::min();  // above 0
constexpr double kWhole = 1;

}  // namespace

int Globals::BUILD_FTUE_COINS() { return Amount("FIRST_BYOR_FREE_CURRENCY", CurrencyPricingTool::Coins, 19000, kAny); }
int Globals::FacebookRewardCash() { return Amount("FB_LOGIN_REWARD", CurrencyPricingTool::Cash, 5, kAny); }
int Globals::StarterPackRealCoinsQty() { return Amount("STARTERPACK", CurrencyPricingTool::Coins, 20000, kAny); }
int Globals::StarterPackGoldCoinsQty() { return Amount("STARTERPACK", CurrencyPricingTool::Cash, 20, kWhole); }
int Globals::StarterPackBatteryQty() { return Amount("STARTERPACK", CurrencyPricingTool::Time, 7, kWhole); }

void Globals::GiveStarterPackAmounts() {
  UserData& player = UserData::Instance();
  player.m_objBalance.AddCash(StarterPackGoldCoinsQty());
  player.m_objBalance.AddCoins(StarterPackRealCoinsQty());
  const int energy = StarterPackBatteryQty();
  if (energy < player.m_robotBattery.MaxBatteryLevel()) return;
  player.m_robotBattery.SetMaxBatteryLevel(energy);
  player.m_robotBattery.FillFullBattery();
  InAppData::Instance().LoadNonConsumbaleData();
}
