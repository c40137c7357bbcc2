#pragma once
#include <glm/vec2.hpp>
#include <glm/vec3.hpp>
#include <string>
#include <string_view>
#include <vector>

#include "engine/core/enum_names.h"

/// A finger on the screen, or the mouse while its button is held. Each one is seen with Began in one frame and with
/// Ended in a later one, however short it was.
struct Touch {
  NAMED_ENUM_IN_CLASS(Phase, Began, Moved, Stationary, Ended)

  int id = 0;  // the mouse is 0
  Phase phase = Phase::Began;
  glm::vec2 position{0};  // in pixels of the screen, from its lower left corner
  glm::vec2 movement{0};  // since the last frame
  int tapCount = 1;       // 2: the second touch of a double tap, and so on
  double startTime = 0;   // real time
  glm::vec2 start{0};

  bool IsDown() const { return phase != Phase::Ended; }
};

/// A touch that went far and fast, in the frame of its end.
struct Swipe {
  int id = 0;
  glm::vec2 start{0};
  glm::vec2 movement{0};
};

/// What the player does, the same for all who ask during a frame. Keys have the names that are printed on them: "A",
/// "Space", "Left", "Escape".
namespace Input {

const std::vector<Touch>& Touches();
/// With false, a second finger does nothing until the first one is lifted.
void SetMultiTouch(bool isOn);
bool IsMultiTouch();

bool IsKeyPressed(std::string_view key);  // in this frame
bool IsKeyHeld(std::string_view key);
bool IsKeyReleased(std::string_view key);
/// The phone's back key, which is Escape on a keyboard.
inline bool IsBackPressed() { return IsKeyPressed("Escape"); }
/// For what lies in front of the rest: nobody after it sees that the key changed in this frame.
void TakeKey(std::string_view key);
/// Any key or touch.
bool IsAnythingPressed();
bool IsAnythingHeld();

// ---- Gestures ----
/// Those that ended in this frame.
const std::vector<Swipe>& Swipes();
/// By how many pixels two fingers went apart in this frame; below 0: together.
float Pinch();
/// A touch that began and ended at one place, soon after another one there, has ended in this frame.
bool IsDoubleTap();

// ---- Devices of a PC ----
/// Where the mouse is, also without a button held, and how far it moved in this frame.
glm::vec2 PointerPosition();
glm::vec2 PointerMovement();
/// Up is positive.
float Wheel();
/// What was typed in this frame: text, and "\b" for each time that Backspace did its work.
const std::string& TypedText();
/// How fast the phone turns, in radians a second. A PC has no gyroscope, so it always rests.
inline glm::vec3 RotationRate() { return {0, 0, 0}; }

}  // namespace Input
