#include "engine/ui/panel.h"

#include "engine/ui/painter.h"

static const auto s_class = RegisterComponent<Panel>();

void Panel::Describe(Members& m) {
  shape.Describe(m);
  m("bar", bar)("filled", filled)("paneltint", tint);
}

bool Panel::KeepsTaps() const { return shape.fill.from.a > 0 || shape.fill.to.a > 0 || shape.edge.from.a > 0; }

void Panel::Draw(Painter& painter) {
  const glm::vec2 size = painter.Size();
  painter.Draw(shape, {0, 0, size}, tint);
  const float width = std::clamp(filled, 0.0f, 1.0f) * size.x;
  if (width <= 0) return;
  WidgetShape part;
  part.fill = bar;
  part.lean = shape.lean;
  painter.Draw(part, {0, 0, width, size.y}, tint);
}
