#include "game/menu/fades/widget_alpha.h"

#include "engine/ui/image.h"
#include "engine/ui/label.h"
#include "engine/ui/panel.h"

void SetWidgetAlpha(Object& object, float alpha) {
  if (auto* panel = object.Get<Panel>()) panel->tint.a = alpha;
  if (auto* image = object.Get<Image>()) image->tint.from.a = image->tint.to.a = alpha;
  if (auto* label = object.Get<Label>()) {
    Color color = label->GetColor();
    color.a = alpha;
    label->SetColor(color);
  }
}
