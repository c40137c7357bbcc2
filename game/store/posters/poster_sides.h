#pragma once
#include "engine/core/object.h"
#include "engine/ui/controls/button.h"
#include "engine/ui/controls/taps.h"

/// A poster with a back that describes what is sold. It turns like a card.
class PosterSides final : public Component {
 public:
  /// To the other side. Taps wait until it is there.
  void Turn();

  void Created() override;
  void Update() override;

 private:
  bool m_isTurning = false;
  float m_shown = 1;  // of the side that is seen: 1 is all, and -1 the same of the other one
  TapBlock m_wait;

  Child<Object> front{this, "front"}, back{this, "back"};
  Child<Button> turn_back{this, "turn_back"};
};
