/*
 * Draws debug buttons that edit one set of switches and write it to the collected cameras. Collect
 * has to run first, through the button "Intialize": it fills m_cameras and takes the first
 * camera's values as the starting state. After that each press changes m_switches, and Apply
 * copies them to the cameras and to the global shader keywords.
 */
#include "game/picture/post_process_control.h"

#include "engine/render/shader_values.h"
#include "game/picture/post_processing.h"

static const RegisterComponent<PostProcessControl> s_class;

void PostProcessControl::DrawDebug() {
  using DebugGui::Button;
  // Both buttons are drawn before either result is used. If "Disable PP" was pressed, on is false,
  // so it serves as the new state.
  const bool on = Button({10, 10, 100, 60}, "Enable PP"), off = Button({200, 10, 100, 60}, "Disable PP");
  for (const auto& camera : m_cameras) {
    if (camera && (on || off)) camera->SetEnabled(on);
  }
  if (Button({400, 10, 100, 60}, "Intialize")) Collect();
  if (m_cameras.empty()) return;

  Switches& now = m_switches;
  bool isChanged = false;
  const auto toggle = [&](float y, const char* name, bool& value) {
    if (!Button({10, y, 150, 50}, fmt::format("{}: {}", name, value ? "True" : "False"))) return;
    value = !value;
    isChanged = true;
  };
  const bool hadBloom = now.bloom;
  toggle(100, "Bloom", now.bloom);
  // Bloom takes the blur, the flares and the dirt with it when it goes off. Switching it on again
  // doesn't bring them back.
  if (hadBloom && !now.bloom) {
    now.dof = now.flares = false;
    now.multiplier = 0;
  }
  if (m_first.godRays) toggle(160, "GodRays", now.godRays);
  toggle(220, "DOF", now.dof);
  toggle(280, "LensFlare", now.flares);
  if (Button({10, 340, 150, 50}, fmt::format("DirtLensFlare: {}", now.multiplier))) {
    // Switches between zero and the first camera's value: 2, 0, 2.
    now.multiplier = now.multiplier != 0 ? 0 : m_first.multiplier;
    isChanged = true;
  }
  toggle(400, "Bokeh", now.bokeh);
  toggle(460, "Combined", now.combined);
  if (isChanged) Apply();
}

void PostProcessControl::Collect() {
  const std::vector<PostProcessing*> found = FindComponents<PostProcessing>();
  m_cameras.assign(found.begin(), found.end());
  if (found.empty()) return;
  const PostProcessing& first = *found.front();
  m_first = {first.UseBloom,
             first.UseGodRays,
             first.UseDOF,
             first.UseFlares,
             first.FlareMultiplier,
             first.UseBokehDOF,
             first.m_bUseCombinedBloomDOF};
  m_switches = m_first;
}

// Sets the keywords straight from the switches, without the checks of
// PostProcessing::SetShaderKeywords. When a game camera calls that method later, its keywords
// replace these.
void PostProcessControl::Apply() const {
  const Switches& now = m_switches;
  for (const auto& camera : m_cameras) {
    if (!camera) continue;
    camera->UseBloom = now.bloom;
    camera->UseGodRays = now.godRays;
    camera->UseDOF = now.dof;
    camera->UseFlares = now.flares;
    camera->FlareMultiplier = now.multiplier;
    camera->UseBokehDOF = now.bokeh;
    camera->m_bUseCombinedBloomDOF = now.combined;
  }
  ShaderValues& all = ShaderValues::Global();
  all.Choose("WITH_LENS_FLARE", "WITHOUT_LENS_FLARE", now.multiplier > 0);
  all.Choose("WITH_DOF", "NO_DOF", now.dof);
  all.SetKeyword("WITH_BLOOM", now.bloom);
  all.SetKeyword("WITH_GOD_RAYS", now.godRays);
  all.Choose("WITH_FLARES", "NO_FLARES", now.flares);
  all.Choose("DOF_WITH_BLOOM", "DOF_WITHOUT_BLOOM", now.combined);
}
