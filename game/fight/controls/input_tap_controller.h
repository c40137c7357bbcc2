#pragma once
#include "engine/core/component.h"

/// Notices a double tap anywhere on the screen. Films that the player may skip have one.
class InputTapController final : public Component {
 public:
  static constexpr int kOrder = -10;  // before those who poll it

  /// In this frame, unless somebody has taken it back.
  bool IsDoubleTap = false;
  void OnDoubleTap() { IsDoubleTap = true; }

  void Update() override;

 private:
  float tapTimer = 0;        // seconds that are left to make a tap of the touch
  float doubleTapTimer = 0;  // and a double one of the last tap
};
