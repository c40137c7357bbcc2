#pragma once
#include "engine/core/object.h"

/// A number that rises from a struck robot and fades. Each health system has two, for usual and for critical hits, and
/// starts them anew with each blow.
class damageIndicator final : public Component {
 public:
  /// So many units in that direction, in so many seconds of game time.
  void InitTranslateFadeParams(float fTransDist, float fDispDur, const glm::vec3& Dirn);

  void Update() override;

 private:
  glm::vec3 m_Vect3TranslateVelocity{0};
  float m_fDisplayDuration = 0;
  float m_fElapsedTime = 0;
};
