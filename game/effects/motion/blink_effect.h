#pragma once
#include "engine/core/component.h"
#include "engine/core/routine.h"

class Tween;

/// Lets an object fade out and in again and again, with all that is below it.
class BlinkEffect final : public Component {
 public:
  void StartAnim();
  /// A fade that is under way still runs to its end.
  void StopAnim() { StopRoutine<&BlinkEffect::StartBlinking>(); }

  void Describe(Members& m) override;
  void Start() override { StartAnim(); }

 private:
  Routine StartBlinking();
  void Fade(float from, float to);

  float blinkSpeed = 1;  // seconds out and in
  float waitTime = 0;    // seconds until the next one
  bool RandomStartTime = false;
  std::shared_ptr<Tween> m_fade;
};
