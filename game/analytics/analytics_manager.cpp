#include "game/analytics/analytics_manager.h"

#include "engine/core/routine.h"
#include "engine/storage/preferences.h"
#include "game/plugins/analytics/qv_plugins_cpp_manager.h"
#include "game/plugins/pricing/pricing_plugin.h"
#include "game/state/globals_text.h"
#include "game/utils/debug.h"

static const RegisterComponent<AnalyticsManager> s_class;

namespace {

constexpr const char* kFirstLaunchPreference = "First_Launch_LarkSpan";

void Report(const std::string& event) {
  if (AnalyticsManager::isLarkspanEnable) AnalyticsManager::SendEvent(event, event, "", "", "");
}

}  // namespace

void AnalyticsManager::SendEvent(const std::string& eventName, const std::string& subEventName,
                                 const std::string& currencyName, const std::string& currencyValue,
                                 const std::string& accountBalance) {
  if (!isHalvaneEnable) return;
  QVPluginsCPPManager::SendQVAEvent(eventName, subEventName, currencyName, currencyValue, accountBalance);
}

std::string AnalyticsManager::PrintEvent(const std::string& eventName, const std::string& subEventName,
                                         const std::string& currencyName, const std::string& currencyValue,
                                         const std::string& accountBalance) {
  return fmt::format("EventName: {} Subevent: {} Currency Name: {} Currency Value: {} Account Balance: {}", eventName,
                     subEventName, currencyName, currencyValue, accountBalance);
}
