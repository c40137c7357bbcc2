/*
 * Turns a camera around a point with a speed that swipes build up and drag wears down. Each Update
 * first lets the base class read the touches, then FollowSwipe changes the speed by the swipe
 * state, and last the camera is moved and aimed. InitCameraController has to set the centre and
 * the touch area before, as the base class is switched off until then.
 */
#include "game/effects/showroom/dealer_camera_controller.h"

#include "engine/core/angles.h"
#include "engine/core/clock.h"
#include "engine/render/camera.h"

namespace {

const RegisterComponent<DealerCameraController> s_class;

// Gain in speed for each pixel of a swipe, in degrees a second per second: 10 pixels in a frame of
// 1/60 second add 30 * 10 / 60 = 5 degrees a second, before drag.
constexpr float kSpeedPerPixel = 30;
constexpr float kDrag = 0.4f;        // share of the speed that is lost in a second
constexpr float kHighestSpeed = 60;  // degrees a second
constexpr float kLowestSpeed = 5;    // below it the camera stops

/// A robot that the player turns is seen at full speed.
void EndSlowMotionOfMenu() {
  if (FindObject("MainUIController")) Time::SetScale(1);
}

}  // namespace

void DealerCameraController::Created() { m_Vect3_CameraPositionAtStart = object->Position(); }

void DealerCameraController::InitCameraController(const glm::vec3& LookAtPos, float fleftOffset, float fbottomOffset,
                                                  float frightOffset, float ftopOffset, float fCameraSelfRotOffset) {
  // Must come first: the touch area is worked out from the place and the direction of the camera.
  object->SetPosition(m_Vect3_CameraPositionAtStart);
  InitSwipeController(LookAtPos, fleftOffset, fbottomOffset, frightOffset, ftopOffset);
  m_fCameraSelfRotOffset = fCameraSelfRotOffset;
  StopCameraController();
  EndSlowMotionOfMenu();
}

void DealerCameraController::ContinueCameraController() {
  m_fAngularSpeedHorz = -kLowestSpeed;
  EndSlowMotionOfMenu();
}

void DealerCameraController::Update() {
  const auto* camera = object->Get<Camera>();
  // While swiping is switched off the camera doesn't turn either, but it keeps its speed for
  // later.
  if (!IsSwipeControllerEnabled() || !camera || !camera->IsEnabled()) return;
  SwipeController::Update();
  FollowSwipe();
  object->RotateAround(m_Vec3SwipeCenterPos, {0, 1, 0}, m_fAngularSpeedHorz * Time::Frame());
  object->LookAt(m_Vec3SwipeCenterPos);
  // LookAt has just replaced the whole rotation, so the turn aside is added anew each frame and
  // doesn't add up.
  object->SetRotation(object->Rotation() * FromAngles({0, m_fCameraSelfRotOffset, 0}));
}

void DealerCameraController::FollowSwipe() {
  const float drag = kDrag * m_fAngularSpeedHorz;
  switch (m_eSwipeState) {
    case eSwipeState::START_SWIPE:
    case eSwipeState::IN_SWIPE:
      m_fAngularSpeedHorz += (kSpeedPerPixel * m_Vect2_SwipePositionDelta.x - drag) * Time::Frame();
      m_fAngularSpeedHorz = std::clamp(m_fAngularSpeedHorz, -kHighestSpeed, kHighestSpeed);
      break;
    case eSwipeState::NO_INPUT:
    case eSwipeState::END_SWIPE:
    case eSwipeState::TAP:
      // From 60 degrees a second it takes about 6 seconds to sink below 5, where the camera stops.
      m_fAngularSpeedHorz -= drag * Time::Frame();
      if (std::abs(m_fAngularSpeedHorz) < kLowestSpeed) m_fAngularSpeedHorz = 0;
      break;
    default:
      break;  // two fingers
  }
}
