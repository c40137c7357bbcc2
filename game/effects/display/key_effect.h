#pragma once
#include <glm/vec3.hpp>

#include "engine/core/component.h"

/// A label that drifts away, fades and is gone. It does nothing before it is set up.
class KeyEffect final : public Component {
 public:
  /// The fade begins after that share of the duration. The direction has the length 1.
  void InitTranslateFadeParams(float fTransDist, float fDispDur, float fFadeStartTimeRatio, const glm::vec3& Dirn);
  void Update() override;

 private:
  float m_fDisplayDuration = 0;
  float m_fElapsedTime = 0;
  float m_fFadeStartInstant = 0;
  float m_fFadeRate = 0;                  // a second
  glm::vec3 m_Vect3TranslateVelocity{0};  // a second
};
