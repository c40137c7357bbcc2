#include "engine/input/input.h"

#include <algorithm>
#include <glm/geometric.hpp>
#include <map>

#include "engine/app/input_events.h"
#include "engine/core/clock.h"
#include "engine/core/world.h"
#include "engine/render/screen.h"

namespace {

constexpr double kDoubleTapTime = 0.4;  // seconds from one beginning to the next
constexpr double kSwipeTime = 0.7;
// Shares of the screen's height.
constexpr float kSamePlace = 0.06f;
constexpr float kSwipeLength = 0.06f;

struct Key {
  bool isHeld = false, isPressed = false, isReleased = false;
  bool HasChanged() const { return isPressed || isReleased; }
};

struct State {
  std::vector<Touch> touches;
  std::vector<Swipe> swipes;
  std::map<std::string, Key, std::less<>> keys;
  std::string typed;
  float wheel = 0;
  glm::vec2 pointer{0}, pointerMovement{0};
  bool isMultiTouch = true;
  Touch lastTouch;
  /// What came too soon after its beginning or end: it is seen in the next frame.
  std::vector<InputEvent> waiting;
};
State s_state;

float Height() { return static_cast<float>(Screen::Height()); }
glm::vec2 Pixel(const InputEvent& event) { return event.position * glm::vec2(Screen::Width(), Screen::Height()); }

void EndFrame() {
  State& state = s_state;
  std::erase_if(state.touches, [](const Touch& touch) { return !touch.IsDown(); });
  for (Touch& touch : state.touches) {
    touch.phase = Touch::Phase::Stationary;
    touch.movement = {0, 0};
  }
  std::erase_if(state.keys, [](const auto& key) { return !key.second.isHeld; });
  for (auto& [name, key] : state.keys) key.isPressed = false;
  state.swipes.clear();
  state.typed.clear();
  state.wheel = 0;
  state.pointerMovement = {0, 0};
}

void Begin(int id, glm::vec2 position) {
  State& state = s_state;
  const bool isAlone =
      std::none_of(state.touches.begin(), state.touches.end(), [](auto& other) { return other.IsDown(); });
  if (!state.isMultiTouch && !isAlone) return;
  Touch touch{.id = id, .position = position, .startTime = Time::Real(), .start = position};
  const Touch& last = state.lastTouch;
  if (touch.startTime - last.startTime < kDoubleTapTime &&
      glm::distance(position, last.start) < kSamePlace * Height()) {
    touch.tapCount = last.tapCount + 1;
  }
  state.lastTouch = touch;
  state.touches.push_back(touch);
}

void End(Touch& touch) {
  touch.phase = Touch::Phase::Ended;
  const glm::vec2 way = touch.position - touch.start;
  if (Time::Real() - touch.startTime < kSwipeTime && glm::length(way) > kSwipeLength * Height()) {
    s_state.swipes.push_back({touch.id, touch.start, way});
  }
}

/// False: it must wait for the next frame.
bool ReadTouch(const InputEvent& event) {
  const auto touch = std::find_if(s_state.touches.begin(), s_state.touches.end(),
                                  [&](const Touch& known) { return known.id == event.finger; });
  const glm::vec2 position = Pixel(event);
  if (event.finger == 0) {
    s_state.pointerMovement += position - s_state.pointer;
    s_state.pointer = position;
  }
  if (touch == s_state.touches.end()) {
    if (event.kind == InputEvent::Kind::TouchBegan) Begin(event.finger, position);
    return true;
  }
  if (touch->phase == Touch::Phase::Began || touch->phase == Touch::Phase::Ended) return false;
  if (event.kind == InputEvent::Kind::TouchBegan) return true;  // the end of the one before got lost
  touch->movement += position - touch->position;
  touch->position = position;
  if (touch->movement != glm::vec2(0)) touch->phase = Touch::Phase::Moved;
  if (event.kind == InputEvent::Kind::TouchEnded) End(*touch);
  return true;
}

bool ReadKey(const InputEvent& event) {
  const bool hasOneWaiting = std::any_of(s_state.waiting.begin(), s_state.waiting.end(),
                                         [&](const InputEvent& other) { return other.text == event.text; });
  if (hasOneWaiting) return false;
  const bool isDown = event.kind == InputEvent::Kind::KeyDown;
  Key& key = s_state.keys[event.text];
  if (key.isHeld != isDown) {
    if (key.HasChanged()) return false;
    key = {isDown, isDown, !isDown};
  }
  if (isDown && event.text == "Backspace") s_state.typed += '\b';
  return true;
}

bool Read(const InputEvent& event) {
  switch (event.kind) {
    case InputEvent::Kind::KeyDown:
    case InputEvent::Kind::KeyUp:
      return ReadKey(event);
    case InputEvent::Kind::Text:
      s_state.typed += event.text;
      return true;
    case InputEvent::Kind::Wheel:
      s_state.wheel += event.wheel;
      return true;
    default:
      return ReadTouch(event);
  }
}

const struct ReadsInput {
  ReadsInput() {
    AddFrameStep(FrameStage::Input, 0, [] {
      EndFrame();
      std::vector<InputEvent> events = std::exchange(s_state.waiting, {});
      for (InputEvent& event : TakeInputEvents()) events.push_back(std::move(event));
      for (InputEvent& event : events) {
        if (!Read(event)) s_state.waiting.push_back(std::move(event));
      }
    });
  }
} s_readsInput;

const Key* FindKey(std::string_view name) {
  const auto key = s_state.keys.find(name);
  return key == s_state.keys.end() ? nullptr : &key->second;
}

}  // namespace

const std::vector<Touch>& Input::Touches() { return s_state.touches; }
void Input::SetMultiTouch(bool isOn) { s_state.isMultiTouch = isOn; }
bool Input::IsMultiTouch() { return s_state.isMultiTouch; }

bool Input::IsKeyPressed(std::string_view name) {
  const Key* key = FindKey(name);
  return key && key->isPressed;
}
bool Input::IsKeyHeld(std::string_view name) {
  const Key* key = FindKey(name);
  return key && key->isHeld;
}
bool Input::IsKeyReleased(std::string_view name) {
  const Key* key = FindKey(name);
  return key && key->isReleased;
}
void Input::TakeKey(std::string_view name) {
  const auto key = s_state.keys.find(name);
  if (key != s_state.keys.end()) key->second.isPressed = key->second.isReleased = false;
}
bool Input::IsAnythingPressed() {
  return std::any_of(s_state.keys.begin(), s_state.keys.end(), [](const auto& key) { return key.second.isPressed; }) ||
         std::any_of(s_state.touches.begin(), s_state.touches.end(),
                     [](const Touch& touch) { return touch.phase == Touch::Phase::Began; });
}
bool Input::IsAnythingHeld() {
  return std::any_of(s_state.keys.begin(), s_state.keys.end(), [](const auto& key) { return key.second.isHeld; }) ||
         std::any_of(s_state.touches.begin(), s_state.touches.end(), [](const Touch& touch) { return touch.IsDown(); });
}

const std::vector<Swipe>& Input::Swipes() { return s_state.swipes; }

float Input::Pinch() {
  if (s_state.touches.size() != 2) return 0;
  const Touch &a = s_state.touches[0], &b = s_state.touches[1];
  return glm::distance(a.position, b.position) - glm::distance(a.position - a.movement, b.position - b.movement);
}

bool Input::IsDoubleTap() {
  return std::any_of(s_state.touches.begin(), s_state.touches.end(), [](const Touch& touch) {
    return !touch.IsDown() && touch.tapCount == 2 && glm::distance(touch.position, touch.start) < kSamePlace * Height();
  });
}

glm::vec2 Input::PointerPosition() { return s_state.pointer; }
glm::vec2 Input::PointerMovement() { return s_state.pointerMovement; }
float Input::Wheel() { return s_state.wheel; }
const std::string& Input::TypedText() { return s_state.typed; }
