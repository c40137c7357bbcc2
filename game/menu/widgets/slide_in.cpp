#include "game/menu/widgets/slide_in.h"

#include "engine/ui/widget_tweens.h"

namespace {

const RegisterComponent<SlideIn> s_class;

constexpr float kSeconds = 0.2f;

}  // namespace

void SlideIn::Describe(Members& m) { m("from", m_from); }

void SlideIn::Enabled() {
  Widget& widget = *object->GetOrAdd<Widget>();
  widget.LayoutNow();  // it must stand in its place before it leaves it
  const glm::vec3 way(m_from * widget.UnitsPerPoint(), 0);
  object->SetLocalPosition(object->LocalPosition() + way);
  Tweens::Move(object, {-way.x, -way.y}, {.seconds = kSeconds, .isByAmount = true});
  widget.alpha = 0;
  Tweens::Fade(object, 1, {.seconds = kSeconds});
}
