/*
 * Draws depth as a lamp sees it into one shared square texture, and returns that with its matrix.
 * The first call draws; later ones get the same result until one of two frame steps lowers
 * s_stands. Nothing here puts back the render target or the process-wide uClipFromWorld, so a
 * camera has to set its own after calling Of.
 */
#include "engine/render/shadow_map.h"

#include <glm/gtc/matrix_transform.hpp>

#include "engine/core/clock.h"
#include "engine/core/world.h"
#include "engine/render/draw_call.h"
#include "engine/render/draw_list.h"
#include "engine/render/frustum.h"
#include "engine/render/lamp.h"
#include "engine/render/mesh.h"
#include "engine/render/render_texture.h"
#include "engine/render/renderer.h"
#include "engine/render/screen.h"

namespace {

ShadowMap s_map;
bool s_stands = false;

// Objects stand still while the cameras of a frame draw; a camera that is drawn at another time sees fresh shadows.
const bool s_steps = [] {
  AddFrameStep(FrameStage::Draw, DrawOrder::kBegin, [] { s_stands = false; });
  AddFrameStep(FrameStage::Draw, DrawOrder::kShow, [] { s_stands = false; });
  return true;
}();

}  // namespace

const ShadowMap& ShadowMap::Of(const Lamp& lamp, int size) {
  // While the map stands, lamp and size aren't looked at.
  if (s_stands) return s_map;
  s_stands = true;
  if (!s_map.texture || s_map.texture->Width() != size) {
    s_map.texture = RenderTexture::Make({size, size, 24, RenderTexture::Format::Shadow});
  }
  // LH_NO means that z points forward and depth runs from -1 to 1, as OpenGL clips it.
  s_map.clipFromWorld = glm::perspectiveLH_NO(glm::radians(lamp.shadowAngle), 1.0f, lamp.shadowNear, lamp.shadowFar) *
                        glm::inverse(lamp.object->WorldMatrix());
  s_map.texture->Clear({});
  DrawInto(*s_map.texture, {0, 0, size, size});
  static const auto material = Material::Make("shadow_map");
  static const ShaderName kClip("uClipFromWorld");
  ShaderValues::Global().SetMatrix(kClip, s_map.clipFromWorld);

  const Frustum seen(s_map.clipFromWorld);
  DrawList list(lamp.object->Position());
  for (Renderer* renderer : Renderer::All()) {
    if (renderer->IsRunning() && renderer->castsShadow && seen.Touches(renderer->WorldBounds())) {
      renderer->CollectShadow(list);
    }
  }
  const Shader& shader = *material->GetShader();
  for (const DrawList::Item& item : list.Items()) {
    // The shadow material is used for each item instead of its own. There is a front(), as parsing
    // leaves at least one pass.
    DrawCall{shader, shader.Text().passes.front(), *material, nullptr, item.world}.Draw(*item.mesh, item.part);
  }
  return s_map;
}
