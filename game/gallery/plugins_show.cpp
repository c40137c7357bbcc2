#include "game/gallery/plugins_show.h"

#include "engine/app/platform.h"
#include "engine/core/log.h"
#include "engine/core/object.h"
#include "engine/core/world.h"
#include "game/plugins/internet/qv_timer.h"
#include "game/plugins/pricing/pricing_plugin.h"
#include "game/plugins/qv_country_util.h"
#include "game/plugins/qv_plugins_manager.h"
#include "game/state/game_enums.h"
#include "game/utils/device_info_manager.h"

static const RegisterComponent<PluginsShow> s_class;

void PluginsShow::Start() {
  QVPluginsManager::Initialize();
  StartRoutine(Show());
}

Routine PluginsShow::Show() {
  const auto isReady = std::make_shared<bool>(false);
  const auto getPrices = [isReady] { PricingPlugin::Instance()->RefreshPricingItems([=] { *isReady = true; }, 10); };
  GameBalancingPlugin::Initialize(Platform::Language(), true, getPrices, true);
  co_await Until([isReady] { return *isReady; });
  co_await Seconds(1);  // the country and the time come by themselves
  AddFacts("After the start");
  World::Get().Pause(true);
  co_await Seconds(1);
  World::Get().Pause(false);
  co_await Seconds(1);
  AddFacts("Back from the background");
}

void PluginsShow::AddFacts(const std::string& title) {
  const std::string table = PluginsManager::GetFileData("localization/english.txt").value_or("nothing");
  const auto price = PricingPlugin::Instance()->GetItem("EQUALIZE");
  const std::string facts = fmt::format(
      "{}\nBuild: {}\nCountry: {} ({})\nTable: {}\nGame variable: {}\nPrice: {} cash\nTrusted time: {} UTC\n\n", title,
      DeviceInfoManager::GetBuildVersion(), QVCountryUtil::GetCountry(), QVCountryUtil::GetCountryCode(),
      table.substr(0, table.find('\n')),
      PluginsManager::GetVariableValue("QV_COUNTRY_SERVER_REFRESH_DAYS").value_or("nothing"),
      price ? price->GetPrice_Int(CurrencyPricingTool::Cash) : 0,
      QVTimer::Instance()->CurrentDateTime().Text("yyyy-MM-dd HH:mm:ss"));
  LogInfo("{}", facts);
  m_text += facts;
  m_facts->SetText(m_text);
}
