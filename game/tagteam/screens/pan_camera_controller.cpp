#include "game/tagteam/screens/pan_camera_controller.h"

#include "engine/core/clock.h"
#include "engine/core/object.h"
#include "engine/input/input.h"
#include "engine/render/screen.h"

namespace {

const RegisterComponent<PanCameraController> s_class;

constexpr float m_fAccelerationFactor = 10;  // for each pixel
constexpr float m_fDragCoeff_Horz = 2.4f;    // share of the speed that is lost in a second
// Units a second.
constexpr float m_fMinSpeedHorz = 2, m_fMaxSpeedHorz = 30;
constexpr float kStill = 0.018f;  // so far a finger may stray in a tap, as a share of the screen's height

}  // namespace

void PanCameraController::InitPanCamera(float leftOffset, float bottomOffset, float rightOffset, float topOffset) {
  InitSwipeController({0, 0, 0}, leftOffset, bottomOffset, rightOffset, topOffset);
}

void PanCameraController::SetMap(Object* strip, float camMaxX) {
  mapTansform = strip;
  m_camMaxX = camMaxX;
}

void PanCameraController::MoveCamTo(float x) {
  m_fSpeedHorz = 0;
  PutStripAt(x);
}

void PanCameraController::PutStripAt(float x) {
  if (!mapTansform) return;
  const glm::vec3 place = mapTansform->LocalPosition();
  mapTansform->SetLocalPosition({std::clamp(x, -m_camMaxX, 0.0f), place.y, place.z});
}

bool PanCameraController::IsDragging() {
  return std::ranges::any_of(Input::Touches(), [](const Touch& touch) {
    return std::abs(touch.position.x - touch.start.x) > kStill * static_cast<float>(Screen::Height());
  });
}

void PanCameraController::Update() {
  if (!IsSwipeControllerEnabled() || !mapTansform) return;
  SwipeController::Update();
  SetParametersBasedOnSwipe();
  PutStripAt(mapTansform->LocalPosition().x + m_fSpeedHorz * Time::Frame());
}

void PanCameraController::SetParametersBasedOnSwipe() {
  const float drag = m_fSpeedHorz * m_fDragCoeff_Horz;
  switch (m_eSwipeState) {
    case eSwipeState::START_SWIPE:
    case eSwipeState::IN_SWIPE:
      m_fSpeedHorz += (m_Vect2_SwipePositionDelta.x * m_fAccelerationFactor - drag) * Time::Frame();
      m_fSpeedHorz = std::clamp(m_fSpeedHorz, -m_fMaxSpeedHorz, m_fMaxSpeedHorz);
      break;
    case eSwipeState::NO_INPUT:
    case eSwipeState::END_SWIPE:
    case eSwipeState::TAP:
      m_fSpeedHorz -= drag * Time::Frame();
      if (std::abs(m_fSpeedHorz) < m_fMinSpeedHorz) m_fSpeedHorz = 0;
      break;
    default:
      break;  // two fingers
  }
}
