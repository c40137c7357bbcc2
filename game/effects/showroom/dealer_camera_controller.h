#pragma once
#include "game/effects/showroom/swipe_controller.h"

/// The showroom camera of the menus: it goes round the robot when the player swipes, and runs out slowly. The menus'
/// own stands on "ArenaCamera".
class DealerCameraController final : public SwipeController {
 public:
  /// Puts the camera back where it was made. The first five are those of `InitSwipeController`; the last one turns the
  /// camera aside from the robot, in degrees.
  void InitCameraController(const glm::vec3& LookAtPos, float fleftOffset, float fbottomOffset, float frightOffset,
                            float ftopOffset, float fCameraSelfRotOffset);
  void StopCameraController() { m_fAngularSpeedHorz = 0; }
  void ContinueCameraController();

  void Created() override;
  void Update() override;

 private:
  void FollowSwipe();

  glm::vec3 m_Vect3_CameraPositionAtStart{0};
  float m_fAngularSpeedHorz = 0;  // degrees a second
  float m_fCameraSelfRotOffset = 0;
};
