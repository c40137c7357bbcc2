#pragma once
#include <glm/vec2.hpp>
#include <glm/vec3.hpp>

#include "engine/core/component.h"
#include "engine/core/enum_names.h"

struct Touch;

/// What the fingers do on the showroom. END_SWIPE, TAP and PINCH_END last one frame; zooms come once for each step.
NAMED_ENUM(eSwipeState, NO_INPUT, START_SWIPE, IN_SWIPE, END_SWIPE, TAP, PINCH_START, PINCH_CONTINUE, PINCH_ZOOM_OUT,
           PINCH_ZOOM_IN, PINCH_END)

/// Base of the menus' cameras that turn, move or zoom by touch. It stands on the camera's object and only heeds touches
/// around a point of the world, so that buttons beside the robot don't turn the camera. Cameras run its Start and
/// Update before their own, then act on `m_eSwipeState`.
class SwipeController : public Component {
 public:
  /// Looks at the point and begins. The offsets go from there along the camera's right and up to the corners of the
  /// area; half of the one to the bottom counts.
  void InitSwipeController(const glm::vec3& LookAtPos, float fleftOffset, float fbottomOffset, float frightOffset,
                           float ftopOffset);
  /// Another area around the same point. The whole offset to the bottom counts.
  void ReDefineSwipeController(float fleftOffset, float fbottomOffset, float frightOffset, float ftopOffset);
  void StartSwipeController() { m_bIsSwipeControllerEnabled = true; }
  /// The state stays as it is.
  void StopSwipeController() { m_bIsSwipeControllerEnabled = false; }
  bool IsSwipeControllerEnabled() const { return m_bIsSwipeControllerEnabled; }
  eSwipeState GetSwipeState() const { return m_eSwipeState; }
  /// In pixels of the screen.
  bool CheckInputInRange(const glm::vec2& point) const;

  void Start() override;
  void Update() override;

 protected:
  glm::vec3 m_Vec3SwipeCenterPos{0};
  float m_fleftOffset = 0;
  float m_fbottomOffset = 0;
  float m_frightOffset = 0;
  float m_ftopOffset = 0;
  eSwipeState m_eSwipeState = eSwipeState::NO_INPUT;
  glm::vec2 m_Vect2_SwipePositionDelta{0};  ///< pixels that the finger went in this frame
  glm::vec2 m_Vect2_SwipeVelocity{0};       ///< pixels a second
  float MaxTapDuration = 0.2f;

 private:
  void ProcessInputForSwipe();
  void StandStill(eSwipeState state);
  void FollowSwipe(const Touch& touch);
  void ProcessFinger(const Touch& touch);
  void ProcessPinch(const Touch& first, const Touch& second);

  bool m_bIsSwipeControllerEnabled = false;
  glm::vec2 m_Vect2_LB{0};  // corners of the area in pixels
  glm::vec2 m_Vect2_RT{0};
  float TapTimer = 0;                 // how long the finger has been down
  float m_fPinchSeparationStart = 0;  // of the fingers at the last step of the zoom
  float m_fPinchZoomThreshold = 0;
  float m_fPinchEndTimerValue = 0;  // fingers that lift after a pinch don't tap
};
