#pragma once
#include "engine/core/object.h"

/// Runs the news in the list on its object past the player, one item a second.
class TickerText final : public Component {
 public:
  void SetToinitailPos() { m_position = 0; }

  void Describe(Members& m) override;
  void Update() override;

 private:
  float m_speed = 1;  // items a second
  float m_position = 0;
};
