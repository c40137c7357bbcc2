#include "game/gallery/gallery_effects.h"

#include "engine/content/content_files.h"
#include "engine/core/log.h"
#include "engine/core/members.h"
#include "engine/render/mesh_renderer.h"
#include "game/effects/effects_pool.h"
#include "game/effects/elemental_effects.h"

static const RegisterComponent<GalleryEffects> s_effects;
static const RegisterComponent<GalleryElement> s_element;

void GalleryEffects::Describe(Members& m) {
  m("folder", folder)("columns", columns)("spacing", spacing)("period", period);
}

void GalleryEffects::Start() {
  const std::vector<std::string> effects = ContentFiles::List(folder);
  EffectsPool::Instance().SetupPool(effects);
  for (size_t i = 0; i < effects.size(); i += static_cast<size_t>(columns)) {
    const auto row = std::span(effects).subspan(i, std::min(effects.size() - i, static_cast<size_t>(columns)));
    LogInfo("{}", fmt::join(row, "  "));
  }
  Every<&GalleryEffects::Play>(0, period);
}

void GalleryEffects::Play() {
  int number = 0;
  for (const std::string& effect : ContentFiles::List(folder)) {
    const glm::vec2 place(number % columns, -(number / columns));
    // The camera looks from +z, so that +x is at its left.
    const glm::vec3 offset(-place.x * spacing.x, place.y * spacing.y, 0);
    EffectsPool::Instance().SpawnObject(effect, object->Position() + offset, object->Rotation());
    ++number;
  }
}

void GalleryElement::Describe(Members& m) { m("element", element); }
void GalleryElement::Start() {
  for (MeshRenderer* renderer : object->GetAllBelow<MeshRenderer>()) {
    renderer->object->GetOrAdd<ElementalEffects>()->AttachEffect(element, false, true);
  }
}
