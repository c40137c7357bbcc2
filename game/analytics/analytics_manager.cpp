#include "game/analytics/analytics_manager.h"

#include "engine/core/object.h"
#include "engine/core/routine.h"
#include "engine/core/text.h"
#include "engine/storage/preferences.h"
#include "game/plugins/analytics/qv_plugins_cpp_manager.h"
#include "game/plugins/pricing/pricing_plugin.h"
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

// ---- Which servers ----

void AnalyticsManager::InitilizeAnalyticsServer() {
  const auto item = PricingPlugin::Instance()->GetItem(LARKSPAN_ANALYTICS_WATERFALL);
  std::string waterfall = item ? item->discountAmount : "";
  if (waterfall.empty()) waterfall = fmt::format("{},{}", SERVER_HALVANE, SERVER_LARKSPAN);
  QVPluginsLogs::Log("Received Waterfall from Server: " + waterfall);

  // Names switch servers on, never off, and the maker's own is always on. Blanks around a name spoil it.
  isHalvaneEnable = true;
  if (fmt::format(",{},", ToLower(waterfall)).find(fmt::format(",{},", SERVER_LARKSPAN)) != std::string::npos) {
    isLarkspanEnable = true;
  }
}

Routine AnalyticsManager::Initilize_Late() {
  do {
    co_await Seconds(1);
  } while (!PricingPlugin::Instance()->IsInitialized());
  InitilizeAnalyticsServer();
}

// ---- Starts and pauses ----

void AnalyticsManager::Created() { object->MakePersistent(); }

void AnalyticsManager::Enabled() {
  Preferences& preferences = Preferences::Shared();
  if (isLarkspanEnable && !preferences.HasKey(kFirstLaunchPreference)) {
    Report("First_Launch");
    preferences.SetInt(kFirstLaunchPreference, 0);
    preferences.Save();
  }
  Report("game_launch");
}

void AnalyticsManager::Start() { StartRoutine(Initilize_Late()); }

void AnalyticsManager::Paused(bool paused) { Report(paused ? "Application_pause" : "Application_Resume"); }
