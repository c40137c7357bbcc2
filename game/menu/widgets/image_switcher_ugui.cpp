#include "game/menu/widgets/image_switcher_ugui.h"

#include "engine/core/clock.h"
#include "engine/core/members.h"
#include "engine/ui/image.h"

static const RegisterComponent<ImageSwitcher_ugui> s_class;

void ImageSwitcher_ugui::Describe(Members& m) {
  m("images", images)("switchInterval", switchInterval)("fadeDuration", fadeDuration);
}

void ImageSwitcher_ugui::Start() {
  switchTimer = switchInterval;
  nextIndex = images.size() > 1 ? 1 : 0;
  for (size_t i = 0; i < images.size(); ++i) images[i]->widget.alpha = i == 0 ? 1.0f : 0.0f;
}

/// A fade that was cut off begins again.
void ImageSwitcher_ugui::Enabled() {
  if (isFading) StartRoutine(SwitchImages());
}

void ImageSwitcher_ugui::LateUpdate() {
  if (isFading || images.empty()) return;
  switchTimer -= Time::Frame();
  if (switchTimer > 0) return;
  switchTimer = switchInterval;
  StartRoutine(SwitchImages());
}

Routine ImageSwitcher_ugui::SwitchImages() {
  isFading = true;
  const double start = Time::Real();
  const auto show = [this](float share) {
    images[currentIndex]->widget.alpha = 1 - share;
    images[nextIndex]->widget.alpha = share;
  };
  while (Time::Real() - start < fadeDuration) {
    show(static_cast<float>(Time::Real() - start) / fadeDuration);
    co_await NextFrame();
  }
  show(1);
  currentIndex = nextIndex;
  nextIndex = (nextIndex + 1) % images.size();
  isFading = false;
}
