#include "game/fight/controls/analog_control.h"

#include <glm/gtc/constants.hpp>

#include "engine/core/clock.h"
#include "engine/input/input.h"

namespace {

constexpr float kDeadZone = 0.2f;           // of the radius
constexpr float kTapDuration = 0.3f;        // seconds, at most
constexpr float kDoubleTapInterval = 0.5f;  // seconds between the ends of two taps, at most

float AngleOf(ANALOG_STATE state) {
  const int eighths = static_cast<int>(state) - static_cast<int>(ANALOG_STATE::RIGHT);
  return static_cast<float>(eighths > 4 ? eighths - 8 : eighths) * glm::quarter_pi<float>();
}

}  // namespace

void AnalogControl::Describe(Members& m) {
  RoundControl::Describe(m);
  m("bIsControlEnabled", bIsControlEnabled)("PointerRadiusScale", PointerRadiusScale);
}

void AnalogControl::Update() {
  DownTime = bDown ? DownTime + Time::Frame() : 0;  // here, so that keys count, which are read after the touches
  Locate();
  bPressed = bDown = bRelease = bTap = bDoubleTap = false;
  if (!bIsControlEnabled) return;
  prevState = State;
  if (bDoubleTapPossible) InterTapInterval += Time::Frame();
  SetAnalogState(ANALOG_STATE::NONE);
  for (const Touch& touch : Input::Touches()) FollowTouch(touch);
}

void AnalogControl::Disabled() {
  bPressed = bDown = bRelease = bTap = bDoubleTap = bDoubleTapPossible = false;
  State = ANALOG_STATE::NONE;
}

void AnalogControl::FollowTouch(const Touch& touch) {
  const glm::vec2 way = touch.position - Location;
  const float distance = glm::length(way);
  const bool isInRange = distance > TouchRadius * kDeadZone && distance <= TouchRadius;
  if (isInRange && touch.phase == Touch::Phase::Began) {
    ActiveFingerID = touch.id;
    bPressed = true;
  }
  if (touch.id != ActiveFingerID) return;
  if (isInRange) {
    AngleWithXDirn = std::atan2(way.y, way.x);
    (touch.IsDown() ? bDown : bRelease) = true;
    SetAnalogState();
    PositionPointer(touch.position);
    if (bRelease) CheckForTapOrDoubleTap();
  }
  if (!touch.IsDown()) ActiveFingerID = -1;  // the next finger may get the same number
}

void AnalogControl::PositionPointer(const glm::vec2& pixel) {
  glm::vec2 way = bDown ? pixel - Location : glm::vec2(0);
  const float distance = glm::length(way);
  if (distance > PointerMotionRadius()) way *= PointerMotionRadius() / distance;
  NormAmplitude = distance > 0 ? glm::length(way) / PointerMotionRadius() : 0;
  if (psPointer) psPointer->MoveToPixel(Location + way);
}

void AnalogControl::LateUpdate() {
  if (psPointer) m_pointerSkin.Wear(*psPointer->object, bDown ? "held" : "");
}

void AnalogControl::CheckForTapOrDoubleTap() {
  bTap = DownTime <= kTapDuration;
  bDoubleTap = bTap && bDoubleTapPossible && State == PrevTapState && InterTapInterval <= kDoubleTapInterval;
  bDoubleTapPossible = bTap && !bDoubleTap;
  PrevTapState = State;
  InterTapInterval = 0;
}

void AnalogControl::SetAnalogState() {
  const float width = glm::two_pi<float>() / static_cast<float>(m_directions);
  const int sector = static_cast<int>(std::ceil(AngleWithXDirn / width - 0.5f));
  const int eighths = (sector + m_directions) % m_directions * (8 / m_directions);
  State = static_cast<ANALOG_STATE>(static_cast<int>(ANALOG_STATE::RIGHT) + eighths);
}

void AnalogControl::SetAnalogState(ANALOG_STATE state) {
  State = state;
  const bool isCentred = state == ANALOG_STATE::NONE;
  AngleWithXDirn = isCentred ? 0 : AngleOf(state);
  const glm::vec2 direction(std::cos(AngleWithXDirn), std::sin(AngleWithXDirn));
  PositionPointer(Location + (isCentred ? 0 : PointerMotionRadius()) * direction);
}

bool AnalogControl::FollowKey(std::string_view key, ANALOG_STATE state) {
  const bool isReleased = Input::IsKeyReleased(key);
  if (!bIsControlEnabled || (!Input::IsKeyHeld(key) && !isReleased)) return false;
  bPressed |= Input::IsKeyPressed(key);
  (isReleased ? bRelease : bDown) = true;
  SetAnalogState(state);
  if (isReleased) CheckForTapOrDoubleTap();
  return true;
}
