#include "game/loading/switch_scene.h"

#include "engine/core/component_class.h"
#include "engine/render/screen.h"
#include "game/assets/asset_on_demand.h"

static const RegisterComponent<SwitchScene> s_class;

void SwitchScene::DrawDebug() {
  const auto right = static_cast<float>(Screen::Width()), bottom = static_cast<float>(Screen::Height());
  if (DebugGui::Button({right - 260, bottom - 110, 250, 100}, "Switch scene")) {
    AssetOnDemand::LoadSceneAsync(levelToLoad);
  }
}

void SwitchScene::Describe(Members& m) { m("levelToLoad", levelToLoad); }
