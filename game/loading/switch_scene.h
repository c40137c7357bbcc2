#pragma once
#include <string>

#include "engine/core/component.h"
#include "engine/render/debug_gui.h"

/// A developers' button in the lower right corner that loads another scene at once, without the loading screen.
class SwitchScene final : public Component, public DebugScreen {
 public:
  std::string levelToLoad;  ///< the scene's name
  void DrawDebug() override;
  void Describe(Members& m) override;
};
