#pragma once
#include "engine/core/object.h"
#include "engine/tween/tween.h"

/// Shows before a fight how hard it will be, from 0 to 1. `<difficultydial name="..."/>` puts one into a layout.
class DifficultyDial final : public Component {
 public:
  /// What it shows for robots or teams of these ranks; 0.5 between equals.
  static float Compare(float player, float opponent);

  /// The needle tries the whole dial first.
  void Show(float difficulty);
  /// To be called in each frame when it may change while the player looks on: the needle follows.
  void Follow(float difficulty);

 private:
  void Turn(float from, float to);
  void SetNeedle(float difficulty);

  Child<Object> needle{this, "needle"};
  TweenHandle m_turning;
  float m_difficulty = 0;
  float m_shown = 0;
};
