#pragma once
#include "engine/core/ref.h"
#include "game/effects/showroom/swipe_controller.h"

class MainController;

/// NONE: not started. SPECIAL_CAMERA: frozen until the next touch, and on guard while the camera itself is off.
NAMED_ENUM(eMenu3DCameraState, NONE, SWIPE_CONTROLLED, FREE_ROTATION, SPECIAL_CAMERA, PINCH_CONTROLLED)

/// A camera of the menu scene that goes round a point, and up and down, when the player swipes. Then it runs out to a
/// slow drift. Unlike DealerCameraController, which the menus use, it never comes to rest by itself.
class CameraRotationController final : public SwipeController {
 public:
  /// Back to where it was made. The first five are those of `InitSwipeController`; the last one turns the camera aside
  /// from the point, in degrees.
  void InitCameraController(const glm::vec3& center, float fleftOffset, float fbottomOffset, float frightOffset,
                            float ftopOffset, float fCameraSelfRotOffset);
  /// To the side of the center where that point is.
  void SnapCameraController(const glm::vec3& point);
  void StopCameraRotation() { m_fAngularSpeedHorz = m_fAngularSpeedVert = 0; }
  void ContinueCameraRotation();
  void ResetFreeRotationTimer() { m_fFreeRotationTimer = 0; }
  eMenu3DCameraState Menu3DCamState() const { return m_eMenu3DCamState; }
  void SetMenu3DCamState(eMenu3DCameraState state) { m_eMenu3DCamState = state; }

  void Describe(Members& m) override;
  void Created() override;
  void Update() override;

 private:
  void FollowFingers();
  void FollowSwipe();
  void SlowDown();
  void RotateCameraAboutBothAxis();

  Ref<MainController> m_objMainControllerHandle;  // without it nobody steers
  eMenu3DCameraState m_eMenu3DCamState = eMenu3DCameraState::NONE;
  glm::vec3 m_Vect3_CameraPositionAtStart{0};
  float m_fInclinationAngleAtStart = 0;  // degrees above the center
  float m_fCameraToLookAtZoomedOutDistance = 0;
  float m_fAngularSpeedHorz = 5, m_fAngularSpeedVert = 0;  // degrees a second
  float m_fTheta = 0;                                      // how far it is tilted, in degrees
  float m_fCameraSelfRotOffset = 0;
  float m_fFreeRotationTimer = 0;  // a scene may begin with one that has run out
};
