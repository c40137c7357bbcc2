#include "game/gallery/lone_start.h"

#include "engine/app/platform.h"
#include "engine/scene/template.h"
#include "game/plugins/pricing/pricing_plugin.h"
#include "game/plugins/qv_plugins_manager.h"
#include "game/robots/robots_info.h"
#include "game/state/custom_player_pref.h"

static const RegisterComponent<LoneStart> s_class;

void LoneStart::Created() {
  if (PluginsManager::hasInitilized) return;
  QVPluginsManager::Initialize();
  GameBalancingPlugin::Initialize(
      Platform::Language(), true, [] { PricingPlugin::Instance()->RefreshPricingItems([] {}, 10); }, true);
  CustomPlayerPref::LoadAllGameData();
  CRobotsInfo::Instance().LoadNow();
  MakeFromTemplate("fonts/canvas_fonts");
}
