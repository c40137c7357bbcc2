#pragma once
#include "engine/core/component.h"

/// Lets a button of the energy, or what has just changed in the energy's bar, blink for a moment, and hides it then.
class BatteryBlinkingEffect final : public Component {
 public:
  float m_fMaxFadeFactor = 1;  ///< how opaque it is while it is seen

  void Describe(Members& m) override;
  void Enabled() override { m_fTimer = m_fDurationTimer = 0; }
  void Update() override;

 private:
  void End();

  // Seconds.
  float m_fHideTime = 0.2f;
  float m_fShowTime = 0.1f;
  float m_fDuration = 2;
  float m_fTimer = 0;  // in this blink
  float m_fDurationTimer = 0;
};
