#include "game/gallery/gallery_effects.h"

#include "engine/content/content_files.h"
#include "engine/core/clock.h"
#include "engine/core/members.h"
#include "engine/render/mesh_renderer.h"
#include "game/effects/blows/effects_pool.h"
#include "game/effects/elements/elemental_effects.h"

static const RegisterComponent<GalleryEffects> s_effects;
static const RegisterComponent<GalleryElement> s_element;

static constexpr float kSwing = 11;  // radians a second

void GalleryEffects::Describe(Members& m) {
  m("folder", folder)("columns", columns)("spacing", spacing)("period", period);
}

void GalleryEffects::Start() { Every<&GalleryEffects::Play>(0, period); }

void GalleryEffects::Play() {
  m_playing.clear();
  for (const std::string& effect : ContentFiles::List(folder)) {
    m_playing.emplace_back(EffectsPool::Instance().SpawnObject(effect, object->Position(), object->Rotation()));
  }
  Update();
}

void GalleryEffects::Update() {
  const float turn = static_cast<float>(Time::Game()) * kSwing;
  for (int i = 0; i < std::ssize(m_playing); ++i) {
    // The camera looks from +z, so that +x is at its left.
    const glm::vec3 place(-static_cast<float>(i % columns) * spacing.x, -static_cast<float>(i / columns) * spacing.y,
                          0);
    if (Object* effect = m_playing[static_cast<size_t>(i)]) {
      effect->SetPosition(object->Position() + place + glm::vec3(std::cos(turn), std::sin(turn), 0) * 0.3f);
    }
  }
}

void GalleryElement::Describe(Members& m) { m("element", element); }
void GalleryElement::Start() {
  for (MeshRenderer* renderer : object->GetAllBelow<MeshRenderer>()) {
    renderer->object->GetOrAdd<ElementalEffects>()->AttachEffect(element, false, true);
  }
}
