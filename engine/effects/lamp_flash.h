#pragma once
#include "engine/core/component.h"

/// Makes the Lamp beside it flash once each time its object is activated: the light of a blow that lands.
class LampFlash final : public Component {
 public:
  float seconds = 0.15f;

  void Describe(Members& m) override;
  void Created() override;
  void Enabled() override;
  void Update() override;

 private:
  float m_strength = 0;  // of the lamp at first
  float m_left = 0;
};
