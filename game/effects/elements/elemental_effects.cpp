/*
 * Dresses one mesh of a robot in an element and plays the two lights of an upgrade. AttachEffect
 * swaps the DynamicVFX that makes the particles, then hands it to the object's TransformPart,
 * which runs the surface and is the one that StopEffect stops. The two lights go over all meshes
 * below the object, with one routine for each mesh that writes to its materials frame by frame
 * until it has run out.
 */
#include "game/effects/elements/elemental_effects.h"

#include "engine/core/clock.h"
#include "engine/render/mesh_renderer.h"
#include "engine/render/picture.h"
#include "engine/scene/template.h"
#include "game/effects/blows/dynamic_vfx.h"
#include "game/effects/elements/element_look.h"
#include "game/effects/showroom/transform_part.h"
#include "game/picture/post_processing.h"

namespace {

const RegisterComponent<ElementalEffects> s_class;

constexpr glm::vec3 kBelow(0, -0.2f, 0);
constexpr glm::vec3 kAside(0.25f, 0, 0);     // each of two heads, whose joint is between them
constexpr float kSweep = 1.5f;               // of the whole, per second
constexpr float kGlow = 0.2f, kRise = 0.3f;  // at its height, and per second

/// Cameras may show hot air from now on, around a robot that somebody names.
void HeatAir() {
  for (PostProcessing* camera : FindComponents<PostProcessing>()) {
    camera->UseHeatHaze = true;
    camera->m_HeatHazeTransform = nullptr;
  }
}

}  // namespace

void ElementalEffects::AttachEffect(eElement element, bool isWideHead, bool enableParticle) {
  if (auto* last = object->Get<DynamicVFX>()) last->Remove();
  auto* particles = object->Add<DynamicVFX>();
  particles->legacyVFXToSpawn = LoadAsset<Template>(ElementLook::Of(element).particles);
  particles->spawnVFXOnMeshes = {{object, kBelow}};
  // A wide head gets two spawn points on the same object, at x -0.25 and 0.25, both 0.2 below its
  // origin.
  if (isWideHead) particles->spawnVFXOnMeshes = {{object, kBelow - kAside}, {object, kBelow + kAside}};

  auto* surface = object->GetOrAdd<TransformPart>();
  surface->robotObject = object;
  surface->dynamicVFX = particles;
  // Comes last, after the part knows its object and its particles. Only fire brings a callback,
  // the one that lets cameras show hot air.
  surface->StartEffect(element == eElement::FIRE ? &HeatAir : nullptr, element, enableParticle);
}

void ElementalEffects::StopEffect() {
  if (auto* surface = object->Get<TransformPart>()) surface->StopEffect();
}

// ---- Upgrades ----

void ElementalEffects::TransformEffect() {
  const auto light = LoadAsset<Picture>("effects/Elemental/Textures/seamless");
  for (MeshRenderer* renderer : object->GetAllBelow<MeshRenderer>()) {
    for (const auto& material : renderer->Materials()) {
      if (light) material->SetTexture("_TransitionTex", light);
      material->DisableKeyword("OUTLINE_OVERLAY");
      material->EnableKeyword("TRANSITION_OVERLAY");
    }
    // The routines of all meshes share this value, and each lowers it once a frame. One mesh takes
    // 1 / 1.5 = 0.67 seconds, three take about 0.22.
    m_fAlpha = 1;
    StartRoutine(Sweep(renderer->Materials()));
  }
}

Routine ElementalEffects::Sweep(Materials materials) {
  float shown = 1;
  // Each routine thus writes the final 0 to its own materials before it ends, even when another
  // one brought the shared value there.
  while (shown > 0) {  // not `m_fAlpha`: another mesh may have been the last to lower it
    shown = m_fAlpha = std::max(0.0f, m_fAlpha - kSweep * Time::Frame());
    for (const auto& material : materials) material->SetFloat("_TransitionAmt", shown);
    co_await EndOfFrame();
  }
}

void ElementalEffects::LegendTransformEffect() {
  for (MeshRenderer* renderer : object->GetAllBelow<MeshRenderer>()) StartRoutine(Glow(renderer->Materials()));
}

Routine ElementalEffects::Glow(Materials materials) {
  float glow = 0;
  for (float change = kRise; glow > 0 || change > 0;) {
    glow = std::clamp(glow + change * Time::Frame(), 0.0f, kGlow);
    for (const auto& material : materials) material->SetVector("_RimColor", {4 * glow, 4 * glow, 4 * glow, 4});
    // The clamp yields exactly kGlow at the top, so the comparison holds. The way up takes 0.2 /
    // 0.3 = 0.67 seconds and the way down as long; then glow is 0, change is negative and the loop
    // ends.
    if (glow == kGlow) change = -kRise;
    co_await EndOfFrame();
  }
}
