#pragma once
#include "engine/core/component.h"
#include "engine/render/color.h"

/// Lets a button pulse between two alphas as long as it is there.
class FadeInFadeOutSystem final : public Component {
 public:
  void Describe(Members& m) override;
  void Start() override;
  void Update() override;

 private:
  float m_MaxFadeLimit = 1;
  float m_MinFadeLimit = 0.25f;
  float m_FadeSpeed = 1.25f;
  Color m_Color;
  float m_FadeValue = 1;
  bool m_isRising = true;
};
