/*
 * Turns touches into one swipe state a frame, which the cameras built on it read.
 * ReDefineSwipeController lays a rectangle on the screen around the centre point. Update then
 * sorts the first two touches by whether they are inside it: two make a pinch, one makes a swipe
 * or tap, none resets the state. InitSwipeController has to come first, since it sets the centre
 * and switches the control on.
 */
#include "game/effects/showroom/swipe_controller.h"

#include "engine/core/clock.h"
#include "engine/input/input.h"
#include "engine/render/camera.h"
#include "engine/render/screen.h"

namespace {

const RegisterComponent<SwipeController> s_class;

constexpr float kPinchEndTimerMax = 2;  // seconds

// Relies on the order of the enum: the pinch states must stay together, with PINCH_END after them.
bool IsPinch(eSwipeState state) { return state >= eSwipeState::PINCH_START && state <= eSwipeState::PINCH_ZOOM_IN; }
bool IsSwipe(eSwipeState state) { return state == eSwipeState::START_SWIPE || state == eSwipeState::IN_SWIPE; }

}  // namespace

void SwipeController::InitSwipeController(const glm::vec3& LookAtPos, float fleftOffset, float fbottomOffset,
                                          float frightOffset, float ftopOffset) {
  m_Vec3SwipeCenterPos = LookAtPos;
  // Before the area is set, because its corners are measured along the camera's right and up.
  object->LookAt(LookAtPos);
  ReDefineSwipeController(fleftOffset, fbottomOffset * 0.5f, frightOffset, ftopOffset);
}

void SwipeController::ReDefineSwipeController(float fleftOffset, float fbottomOffset, float frightOffset,
                                              float ftopOffset) {
  m_fleftOffset = fleftOffset;
  m_fbottomOffset = fbottomOffset;
  m_frightOffset = frightOffset;
  m_ftopOffset = ftopOffset;
  const Camera& camera = *Ref<Camera>(object->Get<Camera>());
  const auto onScreen = [&](float right, float up) {
    return glm::vec2(camera.WorldToScreen(m_Vec3SwipeCenterPos + object->Right() * right + object->Up() * up));
  };
  // The corners are fixed in pixels from here on and don't follow the camera. Left and bottom
  // offsets have to be negative to lie on those sides of the point.
  m_Vect2_LB = onScreen(fleftOffset, fbottomOffset);
  m_Vect2_RT = onScreen(frightOffset, ftopOffset);
  StartSwipeController();
}

bool SwipeController::CheckInputInRange(const glm::vec2& point) const {
  return point.x >= m_Vect2_LB.x && point.x <= m_Vect2_RT.x && point.y >= m_Vect2_LB.y && point.y <= m_Vect2_RT.y;
}

// 4% of the width: on a screen of 2000 pixels the fingers must move apart or together by more than
// 80 for a zoom step.
void SwipeController::Start() { m_fPinchZoomThreshold = static_cast<float>(Screen::Width()) * 0.04f; }

void SwipeController::Update() {
  if (m_bIsSwipeControllerEnabled) ProcessInputForSwipe();
}

void SwipeController::ProcessInputForSwipe() {
  const bool isOver = m_eSwipeState == eSwipeState::END_SWIPE || m_eSwipeState == eSwipeState::TAP ||
                      m_eSwipeState == eSwipeState::PINCH_END;
  // Endings are cleared before the touches are read, so that each is seen for a single frame.
  if (isOver) m_eSwipeState = eSwipeState::NO_INPUT;
  m_fPinchEndTimerValue = std::max(0.0f, m_fPinchEndTimerValue - Time::Frame());

  const std::vector<Touch>& touches = Input::Touches();
  if (touches.empty()) return;
  const bool isFirstInside = CheckInputInRange(touches[0].position);
  const bool isSecondInside = touches.size() > 1 && CheckInputInRange(touches[1].position);
  if (isFirstInside && isSecondInside) {
    ProcessPinch(touches[0], touches[1]);
  } else if (isFirstInside || isSecondInside) {
    // A second finger outside the area is ignored, whichever of the two it is.
    ProcessFinger(touches[isFirstInside ? 0 : 1]);
  } else {
    // A finger that slides out of the area drops its swipe without END_SWIPE or TAP.
    StandStill(eSwipeState::NO_INPUT);
  }
}

void SwipeController::StandStill(eSwipeState state) {
  m_Vect2_SwipePositionDelta = m_Vect2_SwipeVelocity = glm::vec2(0);
  m_eSwipeState = state;
}

void SwipeController::FollowSwipe(const Touch& touch) {
  // Real time, so slow motion doesn't change the velocity of the finger.
  const float seconds = Time::RealFrame();
  m_Vect2_SwipePositionDelta = touch.movement;
  m_Vect2_SwipeVelocity = seconds > 0 ? touch.movement / seconds : glm::vec2(0);
}

void SwipeController::ProcessFinger(const Touch& touch) {
  if (touch.phase == Touch::Phase::Began) {
    if (m_eSwipeState != eSwipeState::NO_INPUT) return;
    StandStill(eSwipeState::START_SWIPE);
    TapTimer = 0;
  } else if (touch.IsDown()) {
    // The finger was already down when it came into the area or was left over from a pinch. Its
    // swipe begins with no movement, so the camera doesn't jump.
    if (!IsSwipe(m_eSwipeState)) return StandStill(eSwipeState::START_SWIPE);
    FollowSwipe(touch);
    m_eSwipeState = eSwipeState::IN_SWIPE;
    TapTimer += Time::Frame();
  } else if (IsSwipe(m_eSwipeState)) {
    FollowSwipe(touch);
    // A tap is short, single and not within 2 seconds after a pinch; otherwise the lift ends a
    // swipe.
    const bool isTap = TapTimer <= MaxTapDuration && m_fPinchEndTimerValue <= 0 && touch.tapCount == 1;
    m_eSwipeState = isTap ? eSwipeState::TAP : eSwipeState::END_SWIPE;
    TapTimer = 0;
  }
}

void SwipeController::ProcessPinch(const Touch& first, const Touch& second) {
  if (!first.IsDown() || !second.IsDown()) {
    m_eSwipeState = eSwipeState::PINCH_END;
    m_fPinchEndTimerValue = kPinchEndTimerMax;
    return;
  }
  const float separation = glm::distance(first.position, second.position);
  const bool hasBegun = second.phase == Touch::Phase::Began;
  // A pinch begins when the second finger lands, or out of a running swipe when both fingers are
  // found inside.
  if (hasBegun ? !IsPinch(m_eSwipeState) : m_eSwipeState == eSwipeState::IN_SWIPE) {
    m_eSwipeState = eSwipeState::PINCH_START;
    m_fPinchSeparationStart = separation;
  }
  if (hasBegun || !IsPinch(m_eSwipeState)) return;
  const float growth = separation - m_fPinchSeparationStart;
  if (std::abs(growth) <= m_fPinchZoomThreshold) {
    m_eSwipeState = eSwipeState::PINCH_CONTINUE;
  } else {
    m_eSwipeState = growth > 0 ? eSwipeState::PINCH_ZOOM_OUT : eSwipeState::PINCH_ZOOM_IN;
    // Each step is measured from the last one. With a threshold of 80 and a start at 300, a
    // separation of 390 zooms once, and the next step outwards needs more than 470.
    m_fPinchSeparationStart = separation;
  }
}
