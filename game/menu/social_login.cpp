#include "game/menu/social_login.h"

#include "device/social_network.h"
#include "engine/storage/preferences.h"
#include "game/analytics/tolmar_mobile_analytics_manager.h"
#include "game/state/globals_prices.h"
#include "game/state/globals_saved.h"
#include "game/state/purse/user_data.h"

namespace {

void GiveReward(const std::string& screen) {
  constexpr const char* kEvent = "FB_Connect_Success";
  auto& analytics = TolmarMobileAnalyticsManager::getInstance();
  if (Globals::FacebookRewardGiven) return analytics.SendEvent(kEvent, screen);
  const int cash = Globals::FacebookRewardCash();
  PlayerGameCurrency& purse = UserData::Instance().m_objBalance;
  {
    const Preferences::Hold together(Preferences::Shared());
    purse.AddCash(cash);
    Globals::FacebookRewardGiven = 1;
  }
  analytics.SendEvent(kEvent, screen + ";;;;;;;;;;Source", "3", std::to_string(cash), std::to_string(purse.Cash()));
}

}  // namespace

void LogInForFriends(const std::string& screen, std::function<void(bool hasSucceeded)> callback) {
  SocialNetwork::Logins().Ask({}, [screen, callback = std::move(callback)](bool hasSucceeded) {
    if (hasSucceeded) GiveReward(screen);
    callback(hasSucceeded);
  });
}
