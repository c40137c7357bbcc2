#include "game/menu/camera_rotation_controller.h"

#include <glm/geometric.hpp>

#include "engine/core/angles.h"
#include "engine/core/clock.h"
#include "engine/render/camera.h"
#include "game/menu/main_controller.h"

namespace {

const RegisterComponent<CameraRotationController> s_class;

constexpr float m_fAngularAccelerationFactor = 30;  // for each pixel
// Share of the speed that is lost in a second, above the speed of the drift.
constexpr float m_fDragCoeff_Horz = 0.4f, m_fDragCoeff_Vert = 0.8f;
// Degrees a second.
constexpr float m_fMinAngularSpeedHorz = 5, m_fMinAngularSpeedVert = 5;
constexpr float m_fMaxAngularSpeedHorz = 60, m_fMaxAngularSpeedVert = 30;
// Degrees.
constexpr float m_fThetaLimitAbove = -20, m_fThetaLimitBelow = 5;
constexpr float m_fFreeRotation_TimeOutInterval = 10;  // seconds

float DegreesAbove(float height, float distance) { return glm::degrees(std::atan2(height, distance)); }

}  // namespace

void CameraRotationController::Describe(Members& m) {
  m("state", m_eMenu3DCamState)("speed", m_fAngularSpeedHorz)("tiltspeed", m_fAngularSpeedVert);
  m("aside", m_fCameraSelfRotOffset)("timer", m_fFreeRotationTimer);
}

void CameraRotationController::Created() {
  m_Vect3_CameraPositionAtStart = object->Position();
  const Object* menu = FindObject("MainUIController");
  m_objMainControllerHandle = menu ? menu->Get<MainController>() : nullptr;
  if (!m_objMainControllerHandle) LogError("Main Controller Not Found in Camera Rotation Controller");
}

void CameraRotationController::InitCameraController(const glm::vec3& center, float fleftOffset, float fbottomOffset,
                                                    float frightOffset, float ftopOffset, float fCameraSelfRotOffset) {
  object->SetPosition(m_Vect3_CameraPositionAtStart);
  InitSwipeController(center, fleftOffset, fbottomOffset, frightOffset, ftopOffset);
  m_fCameraToLookAtZoomedOutDistance = glm::distance(m_Vect3_CameraPositionAtStart, center);
  m_fInclinationAngleAtStart =
      DegreesAbove(m_Vect3_CameraPositionAtStart.y - center.y, m_fCameraToLookAtZoomedOutDistance);
  m_fTheta = m_fInclinationAngleAtStart;
  m_fCameraSelfRotOffset = fCameraSelfRotOffset;
  ContinueCameraRotation();
}

void CameraRotationController::SnapCameraController(const glm::vec3& point) {
  const glm::vec3 center = m_Vec3SwipeCenterPos, way = {point.x - center.x, 0, point.z - center.z};
  const glm::vec3 direction = glm::length(way) > 1e-5f ? glm::normalize(way) : glm::vec3(0);
  const float away = m_fCameraToLookAtZoomedOutDistance * std::cos(glm::radians(m_fInclinationAngleAtStart));
  const float height = m_Vect3_CameraPositionAtStart.y;
  object->SetPosition({center.x + direction.x * away, height, center.z + direction.z * away});
  m_fTheta = DegreesAbove(height - center.y, m_fCameraToLookAtZoomedOutDistance);
  InitSwipeController(center, m_fleftOffset, m_fbottomOffset, m_frightOffset, m_ftopOffset);
  ContinueCameraRotation();
}

void CameraRotationController::ContinueCameraRotation() {
  m_eMenu3DCamState = eMenu3DCameraState::FREE_ROTATION;
  m_fFreeRotationTimer = 0;
  m_fAngularSpeedHorz = -m_fMinAngularSpeedHorz;
  m_fAngularSpeedVert = 0;
}

void CameraRotationController::Update() {
  const auto* camera = object->Get<Camera>();
  const bool isDrawing = camera && camera->IsEnabled();
  if (!IsSwipeControllerEnabled() || (!isDrawing && m_eMenu3DCamState != eMenu3DCameraState::SPECIAL_CAMERA)) return;
  SwipeController::Update();
  if (m_objMainControllerHandle) FollowFingers();
  RotateCameraAboutBothAxis();
}

void CameraRotationController::FollowFingers() {
  using enum eMenu3DCameraState;
  switch (m_eSwipeState) {
    case eSwipeState::START_SWIPE:
    case eSwipeState::IN_SWIPE:
      FollowSwipe();
      m_eMenu3DCamState = SWIPE_CONTROLLED;
      m_fFreeRotationTimer = 0;
      break;
    case eSwipeState::PINCH_START:
    case eSwipeState::PINCH_CONTINUE:
    case eSwipeState::PINCH_ZOOM_OUT:
    case eSwipeState::PINCH_ZOOM_IN:
      m_eMenu3DCamState = PINCH_CONTROLLED;
      SlowDown();
      break;
    case eSwipeState::NO_INPUT:
      if (m_eMenu3DCamState == SPECIAL_CAMERA) return;
      if (m_eMenu3DCamState == FREE_ROTATION && m_fFreeRotationTimer > m_fFreeRotation_TimeOutInterval) {
        m_eMenu3DCamState = SPECIAL_CAMERA;
        return StopCameraRotation();
      }
      [[fallthrough]];
    default:  // the fingers have left
      SlowDown();
      m_eMenu3DCamState = FREE_ROTATION;
      m_fFreeRotationTimer = 0;
  }
}

void CameraRotationController::FollowSwipe() {
  const auto follow = [](float& speed, float pixels, float drag, float highest) {
    speed += (pixels * m_fAngularAccelerationFactor - drag * speed) * Time::Frame();
    speed = std::clamp(speed, -highest, highest);
  };
  follow(m_fAngularSpeedHorz, m_Vect2_SwipePositionDelta.x, m_fDragCoeff_Horz, m_fMaxAngularSpeedHorz);
  follow(m_fAngularSpeedVert, m_Vect2_SwipePositionDelta.y, m_fDragCoeff_Vert, m_fMaxAngularSpeedVert);
}

void CameraRotationController::SlowDown() {
  const auto slow = [](float& speed, float drag, float lowest) {
    if (std::abs(speed) > lowest) speed -= speed * drag * Time::Frame();
  };
  slow(m_fAngularSpeedHorz, m_fDragCoeff_Horz, m_fMinAngularSpeedHorz);
  slow(m_fAngularSpeedVert, m_fDragCoeff_Vert, m_fMinAngularSpeedVert);
}

void CameraRotationController::RotateCameraAboutBothAxis() {
  const float tilted = m_fTheta + m_fAngularSpeedVert * Time::Frame();
  m_fTheta = std::clamp(tilted, m_fThetaLimitAbove, m_fThetaLimitBelow);
  const bool goesBeyond = (tilted < m_fThetaLimitAbove && m_fAngularSpeedVert < 0) ||
                          (tilted > m_fThetaLimitBelow && m_fAngularSpeedVert > 0);
  if (goesBeyond) m_fAngularSpeedVert = 0;

  constexpr glm::vec3 kUp{0, 1, 0};
  object->RotateAround(m_Vec3SwipeCenterPos, kUp, m_fAngularSpeedHorz * Time::Frame());
  const glm::vec3 side = glm::cross(object->Forward(), kUp);
  object->RotateAround(m_Vec3SwipeCenterPos, side, m_fAngularSpeedVert * Time::Frame());
  object->LookAt(m_Vec3SwipeCenterPos);
  object->SetRotation(object->Rotation() * FromAngles({0, m_fCameraSelfRotOffset, 0}));
}
