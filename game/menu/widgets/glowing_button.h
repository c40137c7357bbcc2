#pragma once
#include "engine/core/object.h"
#include "engine/render/color.h"

/// Lets a button, text or bar on its object pulse: what can be tapped now, what is under way.
class GlowingButton final : public Component {
 public:
  /// With false it stands still: a button dark, all else light.
  void SetEnable(bool val);
  /// It stops by itself after so many seconds.
  void SetEnable(bool val, float duration);

  void Describe(Members& m) override;
  void Start() override;
  void Update() override;

 private:
  void Show(bool isWhole);

  bool m_isOn = true;
  bool m_isRising = true;
  float m_factor = 1;
  float m_most = 1, m_least = 0.1f;
  float m_speed = 2;  // of the rise; it always falls at 2 a second
  bool m_glowsColor = true, m_glowsAlpha = false;
  bool m_hasFrameTime = true;  // else each frame counts as much
  std::optional<float> m_timeLeft;
};
