#pragma once
#include "engine/core/object.h"

/// Moves the list of credits on its object slowly on, round and round. A finger on the screen holds it.
class CreditScroller final : public Component {
 public:
  void SetStartScroll();
  void StopScroll() { m_isScrolling = false; }

  void Start() override;
  void Update() override;

 private:
  bool m_isScrolling = false;
  float m_position = 0;  // of the list, 0 to 1; below 0 it still rests at its beginning
};
