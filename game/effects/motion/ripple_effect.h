#pragma once
#include <glm/vec3.hpp>

#include "engine/core/component.h"
#include "engine/tween/tween.h"

/// Lets a ring grow and fade again and again, like a wave on water: behind rewards that wait to be taken.
class RippleEffect final : public Component {
 public:
  /// From the beginning, also when it runs already.
  void PlayEffect();
  void StopEffect();
  /// After StopEffect; nothing before the first PlayEffect.
  void play();

  void Describe(Members& m) override;
  void Created() override;
  void Enabled() override { play(); }
  void Disabled() override { StopEffect(); }

 private:
  glm::vec3 startScale{1}, EndScale{1};  // the start's x holds for all axes
  Easing Scale_AC;
  float startAlpha = 1, EndAlpha = 0;
  Easing Fade_AC;
  bool PlayOnAwake = false;
  float duration = 1;
  std::vector<TweenHandle> LstTweener;
};
