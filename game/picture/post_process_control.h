#pragma once
#include <vector>

#include "engine/core/object.h"
#include "engine/render/debug_gui.h"

class PostProcessing;

/// Developers' buttons that switch the effects of all cameras, whatever the phone allows. It stays through all scenes.
class PostProcessControl final : public Component, public DebugScreen {
 public:
  void Created() override { object->MakePersistent(); }
  void Disabled() override { m_cameras.clear(); }
  void DrawDebug() override;

 private:
  struct Switches {
    bool bloom = false;
    bool godRays = false;
    bool dof = false;
    bool flares = false;
    float multiplier = 0;  // of the light on the lens' dirt
    bool bokeh = false;
    bool combined = false;
  };
  void Collect();
  void Apply() const;

  std::vector<Ref<PostProcessing>> m_cameras;  // none before "Intialize"
  Switches m_switches;
  Switches m_first;  // as the first camera had them
};
