/*
 * Changes the look of a robot's meshes to that of an element, and back, through shader keywords on
 * its materials and global shader values. StartEffect collects the meshes and hands StartChange
 * two things: a routine that makes the change over several frames, and a rest that completes it at
 * once. Finish stops the routine and runs the rest, so a change that is cut short still reaches
 * its end. A routine that gets through by itself clears the rest first.
 */
#include "game/effects/showroom/transform_part.h"

#include "engine/core/clock.h"
#include "engine/render/mesh_renderer.h"
#include "engine/render/picture.h"
#include "engine/scene/scenes.h"
#include "game/effects/blows/dynamic_vfx.h"
#include "game/effects/elements/element_look.h"
#include "game/state/globals.h"

namespace {

const RegisterComponent<TransformPart> s_class;

constexpr float kGrowth = 2;       // of an element, per second
constexpr float kFireStep = 0.5f;  // a frame: fire flares up

void SetForAll(const char* name, float value) { ShaderValues::Global().SetFloat(name, value); }

void TakePictures(const ElementLook& look) {
  for (const auto& [shaderName, path] : look.pictures) {
    const auto picture = LoadAsset<Picture>(path);
    // A picture that can't be loaded is skipped, and the shader keeps the one it had.
    if (!picture) continue;
    picture->SetWrap(Texture::Wrap::Repeat);
    picture->SetFilter(Texture::Filter::Mipmaps);
    ShaderValues::Global().SetTexture(shaderName, picture);
  }
}

void Switch(MeshRenderer& renderer, const ElementLook& look) {
  for (const auto& material : renderer.Materials()) {
    material->DisableKeyword("SIMPLE");
    // Compares addresses, so `look` must be an entry of All() itself; a copy would switch all
    // keywords off.
    for (const ElementLook& each : ElementLook::All()) material->SetKeyword(each.keyword, &each == &look);
  }
}

void PutOut(MeshRenderer* renderer) {
  if (!renderer) return;
  for (const auto& material : renderer->Materials()) {
    material->DisableKeyword("FIRE_ON");
    material->EnableKeyword("FIRE_OFF");
  }
}

}  // namespace

void TransformPart::StartEffect(std::function<void()> onFinished, eElement element, bool withParticles) {
  if (dynamicVFX) dynamicVFX->SpawnEffects();
  if (!robotObject) return;
  // Has to run before the list is cleared, because the rest of that change still works on it.
  Finish();  // an earlier change, of these meshes
  robotMeshRenderers.clear();
  // Below a robot that is itself inactive the meshes count as hidden, so they must be asked for.
  const bool alsoHidden = !robotObject->IsActive();
  for (MeshRenderer* renderer : robotObject->GetAllBelow<MeshRenderer>(alsoHidden)) {
    robotMeshRenderers.emplace_back(renderer);
  }
  if (robotMeshRenderers.empty()) return;
  // In tag mode outside this scene the look changes at once, without a routine.
  if (Globals::isTagMode && Scenes::CurrentName() != "Menu3Dscene") return ConvertToElemental(element);
  StartChange(Transform(onFinished, element, withParticles),
              [this, element, particles = dynamicVFX, withParticles, onFinished] {
                ConvertToElemental(element);
                if (withParticles && particles) particles->StartEmitting();
                if (onFinished) onFinished();
              });
}

void TransformPart::StartChange(Routine change, std::function<void()> rest) {
  m_rest = std::move(rest);
  // A component that isn't running can't carry the routine, so the whole change is done on the
  // spot.
  if (IsRunning()) {
    StartRoutine(std::move(change));
  } else {
    Finish();
  }
}

void TransformPart::Finish() {
  StopRoutines();
  // Emptied before the call, so that a rest which leads back here doesn't run twice.
  if (const auto rest = std::exchange(m_rest, nullptr)) rest();
}

void TransformPart::ConvertToElemental(eElement element) {
  const ElementLook& look = ElementLook::Of(element);
  for (const Ref<MeshRenderer>& renderer : robotMeshRenderers) {
    if (renderer) Switch(*renderer, look);
  }
  if (robotMeshRenderers.empty()) return;
  TakePictures(look);
  SetForAll("_DissolveValue", 1);
  SetForAll(look.amount, 1);
}

/// The meshes change one a frame. Fire first turns them black.
Routine TransformPart::Transform(std::function<void()> onFinished, eElement element, bool withParticles) {
  const ElementLook& look = ElementLook::Of(element);
  const bool isFire = element == eElement::FIRE;
  // A reference into the member, so the amount outlasts the routine. Fire sets it back to 0; other
  // elements go on from where theirs stands.
  float& amount = m_amounts[static_cast<size_t>(element)];
  if (isFire) {
    amount = 0;
    SetForAll("_DissolveValue", 1);
    SetForAll(look.amount, 0);
  }
  // A copy of its own, so the loop doesn't depend on the member while it waits between frames.
  const Renderers renderers = robotMeshRenderers;
  for (const Ref<MeshRenderer>& renderer : renderers) {
    if (renderer) Switch(*renderer, look);
    co_await NextFrame();
  }
  for (float paint = 1; isFire && paint > 0;) {
    // Goes 0.5, then 0: two frames.
    SetForAll("_DissolveValue", paint -= kFireStep);
    co_await EndOfFrame();
  }
  if (withParticles && dynamicVFX) dynamicVFX->StartEmitting();
  TakePictures(look);
  while (amount < 1) {
    // Fire needs two frames from 0 to 1 at any frame rate. The others grow by 2 a second in real
    // time, so they need half a second, in slow motion too.
    amount = std::min(amount + (isFire ? kFireStep : kGrowth * Time::RealFrame()), 1.0f);
    SetForAll(look.amount, amount);
    co_await EndOfFrame();
  }
  // Cleared before the callback: a Finish from in there would otherwise call onFinished a second
  // time.
  m_rest = nullptr;
  if (onFinished) onFinished();
}

void TransformPart::StopEffect() {
  // Brings a running change to its end first, with its callback, so that the way back starts from
  // a complete look.
  Finish();
  const Renderers renderers = robotMeshRenderers;
  StartChange(TransformBackToNormal(), [renderers] {
    // Goes over all meshes again, even those already done; setting the same keywords twice changes
    // nothing.
    for (const Ref<MeshRenderer>& renderer : renderers) PutOut(renderer);
  });
}

Routine TransformPart::TransformBackToNormal() {
  const Renderers renderers = robotMeshRenderers;
  for (const Ref<MeshRenderer>& renderer : renderers) {
    PutOut(renderer);
    // One mesh a frame, as on the way in.
    co_await NextFrame();
  }
  m_rest = nullptr;
}
