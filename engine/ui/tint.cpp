#include "engine/ui/tint.h"

#include "engine/ui/image.h"
#include "engine/ui/label.h"
#include "engine/ui/panel.h"

Color TintOf(const Object& object) {
  if (const auto* panel = object.Get<Panel>()) return panel->tint;
  if (const auto* image = object.Get<Image>()) return image->tint.from;
  const auto* label = object.Get<Label>();
  return label ? label->GetColor() : Color();
}

void SetTint(Object& object, const Color& tint) {
  auto* panel = object.Get<Panel>();
  auto* image = object.Get<Image>();
  if (panel) panel->tint = tint;
  if (image) image->tint = tint;
  if (panel || image) return;
  if (auto* label = object.Get<Label>()) label->SetColor(tint);
}
