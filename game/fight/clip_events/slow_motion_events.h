#pragma once
#include "engine/core/component.h"

/// Slows the game down in the great moments of a fight. Both robots share its clock: whoever ends a slow motion brings
/// the usual speed back. A pause ends it too.
class SlowMotionEvents final : public Component {
 public:
  // For clips that nothing can break off: else the end never comes.
  void StartSlowMotionEffect(double timeScale);
  void EndSlowMotionEffect();
  // Over about a second.
  void FadeInToSlowMotion() { m_fade = Fade::In; }
  void FadeOutFromSlowMotion() { m_fade = Fade::Out; }
  /// In real time.
  void SlowMotionEffectFor(double seconds);

  void Update() override;

 private:
  enum class Fade { None, In, Out };
  Fade m_fade = Fade::None;
  double slowMotionTill = 0;  // game time; 0: there is no such end
};
