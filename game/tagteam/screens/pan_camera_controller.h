#pragma once
#include "game/effects/showroom/swipe_controller.h"

/// Lets the player drag the map of a ladder sideways. The strip gathers speed with the finger, runs out slowly, and
/// stays between its two ends. It stands on a camera that draws nothing: that one only tells where on the screen the
/// map is.
class PanCameraController final : public SwipeController {
 public:
  /// The offsets go from the middle of the screen to the corners of the area in which it heeds fingers, in units.
  void InitPanCamera(float leftOffset, float bottomOffset, float rightOffset, float topOffset);
  /// `strip` goes to the left by no more than `camMaxX` units, and not to the right.
  void SetMap(Object* strip, float camMaxX);
  /// The strip stands still there, or as near as it can.
  void MoveCamTo(float x);
  /// A finger that drags the map doesn't mean what it is lifted from.
  static bool IsDragging();

  void Update() override;

 private:
  void SetParametersBasedOnSwipe();
  void PutStripAt(float x);

  Ref<Object> mapTansform;
  float m_camMaxX = 0;
  float m_fSpeedHorz = 0;  // units a second, to the right
};
