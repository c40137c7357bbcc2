#include "engine/ui/panel.h"

#include "engine/ui/painter.h"

static const auto s_class = RegisterComponent<Panel>();

void Panel::Describe(Members& m) {
  shape.Describe(m);
  m("bar", bar)("filled", filled)("barfrom", barFrom)("paneltint", tint);
}

bool Panel::KeepsTaps() const { return shape.fill.from.a > 0 || shape.fill.to.a > 0 || shape.edge.from.a > 0; }

void Panel::Draw(Painter& painter) {
  const glm::vec2 size = painter.Size();
  painter.Draw(shape, {0, 0, size}, tint);
  const float share = std::clamp(filled, 0.0f, 1.0f);
  if (share <= 0) return;
  WidgetShape part;
  part.fill = bar;
  part.lean = shape.lean;
  part.round = shape.round;
  Painter::Box box(0, 0, size);
  switch (barFrom) {
    case FillFrom::Right:
      box.x = size.x * (1 - share);
      [[fallthrough]];
    case FillFrom::Left:
      box.z = size.x * share;
      break;
    case FillFrom::Bottom:
      box.y = size.y * (1 - share);
      [[fallthrough]];
    case FillFrom::Top:
      box.w = size.y * share;
      break;
    case FillFrom::Clock:
      part.sweep = share;
  }
  painter.Draw(part, box, tint);
}
