#pragma once
#include "engine/core/world.h"
#include "game/plugins/pricing/pricing_plugin.h"
#include "game/plugins/qv_plugins_manager.h"
#include "game/robots/robots_info.h"
#include "game/state/save/custom_player_pref.h"

/// For tools that read or write a save without a scene: prices, the player's values and robots, as the menu has them.
/// Without the services the prices are those of the build.
inline void LoadGameTables() {
  QVPluginsManager::Initialize();
  bool isLoaded = false;
  PricingPlugin::Instance()->RefreshPricingItems([&isLoaded] { isLoaded = true; }, 1);
  while (!isLoaded) World::Get().RunFrame(1.0 / 30);
  CustomPlayerPref::LoadAllGameData();
  CRobotsInfo::Instance().LoadNow();
}
