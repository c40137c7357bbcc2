#include "game/loading/qv_permission_plugin.h"

#include "engine/core/component_class.h"
#include "game/assets/asset_on_demand.h"
#include "game/plugins/qv_plugins_manager.h"

static const RegisterComponent<QVPermissionPlugin> s_class;

void QVPermissionPlugin::Start() {
  QVPluginsManager::Initialize();
  AssetOnDemand::LoadSceneAsync("IntroVideo");
}
