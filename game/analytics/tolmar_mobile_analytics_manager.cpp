#include "game/analytics/tolmar_mobile_analytics_manager.h"

#include "game/analytics/analytics_manager.h"
#include "game/state/globals_analytics.h"
#include "game/state/upper_game.h"

static const bool s_answers = [] {
  UpperGame::SendEvent = [](const std::string& eventName, const std::string& subEventName,
                            const std::string& currencyName, const std::string& currencyValue,
                            const std::string& accountBalance) {
    TolmarMobileAnalyticsManager::getInstance().SendEvent(eventName, subEventName, currencyName, currencyValue,
                                                          accountBalance);
  };
  return true;
}();

TolmarMobileAnalyticsManager& TolmarMobileAnalyticsManager::getInstance() {
  static TolmarMobileAnalyticsManager instance;
  return instance;
}

void TolmarMobileAnalyticsManager::SendEvent(const std::string& eventName, const std::string& subEventName,
                                             const std::string& currencyName, const std::string& currencyValue,
                                             const std::string& accountBalance) {
  if (!Globals::gQVAEnable) return;
  AnalyticsManager::SendEvent(eventName, subEventName, currencyName, currencyValue, accountBalance);
}
