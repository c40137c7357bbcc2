#include "engine/ui/widget_tweens.h"

#include "engine/ui/controls/progress_bar.h"
#include "engine/ui/image.h"
#include "engine/ui/panel.h"
#include "engine/ui/tint.h"

static const RegisterComponent<AlphaTweener> s_alpha;
static const RegisterComponent<PointsTweener> s_points;

AlphaTweener::AlphaTweener() { object->GetOrAdd<Widget>(); }

void AlphaTweener::Describe(Members& m) {
  Tweener::Describe(m);
  m("from", from)("to", to);
}

void PointsTweener::Sample(float factor, bool) {
  object->SetLocalPosition(glm::mix(from, to, factor) * object->Need<Widget>().UnitsPerPoint());
}
void PointsTweener::SetStartToCurrent() { from = object->LocalPosition() / object->Need<Widget>().UnitsPerPoint(); }
void PointsTweener::SetEndToCurrent() { to = object->LocalPosition() / object->Need<Widget>().UnitsPerPoint(); }

namespace {

/// A change of one number.
TweenHandle StartNumber(Object* object, const void* name, float to, const TweenCourse& course,
                        std::function<float()> read, std::function<void(float)> write) {
  return Tweens::Start(object, name,
                       {[read = std::move(read)] { return glm::vec4(read(), 0, 0, 0); },
                        [write = std::move(write)](const glm::vec4& value) { write(value.x); }},
                       {to, Axes::kKeep, Axes::kKeep, Axes::kKeep}, course);
}

}  // namespace

TweenHandle Tweens::Fade(const Ref<Object>& target, float alpha, const TweenCourse& course) {
  Object* object = &*target;
  static const char name = 0;
  Ref<Widget> widget = object->GetOrAdd<Widget>();
  return StartNumber(
      object, &name, alpha, course, [widget] { return widget->alpha; }, [widget](float now) { widget->alpha = now; });
}

TweenHandle Tweens::Tint(const Ref<Object>& target, const Color& color, const TweenCourse& course) {
  Object* object = &*target;
  static const char name = 0;
  return Start(object, &name,
               {[object] { return TintOf(*object).Numbers(); },
                [object](const glm::vec4& now) {
                  SetTint(*object, {now.r, now.g, now.b, now.a});
                }},
               color.Numbers(), course);
}

TweenHandle Tweens::Fill(const Ref<Object>& target, float share, const TweenCourse& course) {
  Object* object = &*target;
  static const char name = 0;
  if (Ref<ProgressBar> bar = object->Get<ProgressBar>()) {
    return StartNumber(
        object, &name, share, course, [bar] { return bar->Value(); }, [bar](float now) { bar->SetValue(now); });
  }
  if (Ref<Image> image = object->Get<Image>()) {
    return StartNumber(
        object, &name, share, course, [image] { return image->amount; }, [image](float now) { image->amount = now; });
  }
  Ref<Panel> panel = object->GetOrAdd<Panel>();
  return StartNumber(
      object, &name, share, course, [panel] { return panel->filled; }, [panel](float now) { panel->filled = now; });
}
