#include "engine/ui/widget.h"

#include "engine/ui/canvas.h"
#include "engine/ui/layout.h"
#include "engine/ui/widget_part.h"

static const auto s_class = RegisterComponent<Widget>();

void Widget::Describe(Members& m) {
  rules.Describe(m);
  m("alpha", alpha)("taps", takesTaps)("clip", isClipping)("reach", reach);
}

void Widget::Enabled() { Layout::Get().AddIfTop(*this); }

void Widget::SetSize(float width, float height) {
  rules.width = width;
  rules.height = height;
  m_size = {width, height};
}

void Widget::SetAnchor(const Anchor& anchor) {
  rules.anchor = anchor;
  m_placedIn = nullptr;
  object->SetLocalPosition({0, 0, object->LocalPosition().z});
  LayoutNow();
}

void Widget::LayoutNow() { Layout::Get().Arrange(*this); }

bool Widget::IsSeen() const {
  if (!IsRunning() || object->IsBeingDestroyed()) return false;
  for (const Object* node = object; node; node = node->Parent()) {
    if (node->IsBeingDestroyed() || node->LocalPosition().z <= kHiddenDepth) return false;
  }
  return true;
}

Canvas* Widget::GetCanvas() const { return object->GetInParents<Canvas>(); }

Kit Widget::GetKit() const {
  const Canvas* canvas = GetCanvas();
  return canvas ? canvas->kit : Kit::Sprites;
}

float Widget::UnitsPerPoint() const { return ::UnitsPerPoint(GetKit()); }

glm::vec2 Widget::ToScreen(glm::vec2 point) const {
  const ScreenPlace place = Layout::Get().PlaceOf(*this);
  return place.At({point.x + m_size.x * rules.pivot.x, m_size.y * (1 - rules.pivot.y) - point.y});
}

glm::vec2 Widget::FromScreen(glm::vec2 pixel) const {
  const glm::vec2 fromCorner = Layout::Get().PlaceOf(*this).From(pixel);
  return {fromCorner.x - m_size.x * rules.pivot.x, m_size.y * (1 - rules.pivot.y) - fromCorner.y};
}

void Widget::MoveToPixel(glm::vec2 pixel) {
  const glm::vec3 place = Layout::Get().WorldAt(*this, pixel);
  object->SetPosition({place.x, place.y, object->Position().z});
}

bool Widget::Contains(glm::vec2 pixel) const {
  const glm::vec2 point = Layout::Get().PlaceOf(*this).From(pixel);
  return point.x >= -reach && point.y >= -reach && point.x <= m_size.x + reach && point.y <= m_size.y + reach;
}

WidgetPart::WidgetPart() : widget(*object->GetOrAdd<Widget>()), m_owner(&widget) { widget.m_parts.push_back(this); }

WidgetPart::~WidgetPart() {
  if (m_owner) std::erase(widget.m_parts, this);  // else the widget went first
}
