#include "game/daily/nodes/zoza_arrow_animator.h"

#include <ranges>

#include "engine/ui/image.h"
#include "engine/ui/panel.h"
#include "engine/ui/widget_tweens.h"

static const RegisterComponent<ZozaArrowAnimator> s_class;

constexpr float kLightsUp = 0.2f, kRests = 0.5f;  // seconds

void ZozaArrowAnimator::Describe(Members& m) {
  m("ArrowTraversingDuration", ArrowTraversingDuration)("baseColor", baseColor);
}

void ZozaArrowAnimator::SetArrowBGColor(const std::string& text) {
  Color color;
  if (!Color::Parse(text, color)) color = {0, 0, 0, 0};
  for (Panel* ground : object->GetAllBelow<Panel>()) ground->tint = color;
}

Routine ZozaArrowAnimator::StartArrowAniamte() {
  const std::vector<Image*> arrows = object->GetAllBelow<Image>();
  for (const Image* arrow : arrows) Tweens::Tint(arrow->object, baseColor, {0});
  co_await Seconds(kLightsUp);
  for (;;) {
    for (const Image* arrow : arrows | std::views::reverse) {
      const TweenHandle light = Tweens::Tint(arrow->object, Color(), {kLightsUp});
      co_await Seconds(ArrowTraversingDuration / static_cast<float>(arrows.size()));
      light->Kill();
      Tweens::Tint(arrow->object, baseColor, {0});
    }
    co_await Seconds(kRests);
  }
}
