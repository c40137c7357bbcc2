#pragma once
#include <functional>
#include <glm/vec2.hpp>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

/// What the player did, as the window system, a test or `--tap` tells it. The main loop fills the queue before a frame;
/// engine/input empties it in the frame's input stage and makes touches and keys of it.
struct InputEvent {
  enum class Kind { TouchBegan, TouchMoved, TouchEnded, KeyDown, KeyUp, Text, Wheel };

  Kind kind = Kind::TouchBegan;
  /// The mouse is finger 0.
  int finger = 0;
  /// From (0, 0) at the window's lower left corner to (1, 1) at its upper right one.
  glm::vec2 position{0};
  /// A key's name as printed on it ("Escape", "Return", "A"), or the typed text.
  std::string text;
  /// Turns of the wheel, up is positive.
  float wheel = 0;
};

void QueueInputEvent(InputEvent event);
std::vector<InputEvent> TakeInputEvents();

/// Where a finger would tap the widget of that object name, or nothing when it can't be tapped now. The widget kit sets
/// it, so that `--tap NAME@T` works.
using TapPointFinder = std::function<std::optional<glm::vec2>(std::string_view name)>;
void SetTapPointFinder(TapPointFinder finder);
std::optional<glm::vec2> FindTapPoint(std::string_view name);
