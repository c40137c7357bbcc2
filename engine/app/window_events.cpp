#include "engine/app/window_events.h"

#include <SDL.h>

#include "engine/app/device_clock.h"
#include "engine/app/input_events.h"
#include "engine/app/window.h"
#include "engine/audio/audio.h"
#include "engine/core/world.h"
#include "engine/storage/preferences.h"

namespace {

constexpr int kMouse = 0;

bool (*s_askBeforeClosing)() = [] { return false; };
bool s_runsWithoutFocus = true;
bool s_isMinimized = false;
bool s_hasFocus = true;

/// Small numbers for the fingers of a touch screen, in the order in which they came down.
int FingerNumber(SDL_FingerID id, bool isLast) {
  static std::vector<std::optional<SDL_FingerID>> fingers;
  auto known = std::find(fingers.begin(), fingers.end(), id);
  if (known == fingers.end()) known = std::find(fingers.begin(), fingers.end(), std::nullopt);
  if (known == fingers.end()) known = fingers.emplace(fingers.end());
  *known = isLast ? std::nullopt : std::optional(id);
  return static_cast<int>(known - fingers.begin());
}

void QueueMouse(InputEvent::Kind kind, Uint32 window, int x, int y) {
  int width = 1, height = 1;
  SDL_GetWindowSize(SDL_GetWindowFromID(window), &width, &height);
  QueueInputEvent({kind, kMouse, {(x + 0.5f) / width, 1 - (y + 0.5f) / height}});
}

void QueueFinger(InputEvent::Kind kind, const SDL_TouchFingerEvent& touch) {
  const int finger = FingerNumber(touch.fingerId, kind == InputEvent::Kind::TouchEnded);
  QueueInputEvent({kind, finger, {touch.x, 1 - touch.y}});
}

bool IsForFullScreen(const SDL_KeyboardEvent& key) {
  const bool isAltEnter = key.keysym.sym == SDLK_RETURN && (key.keysym.mod & KMOD_ALT);
  return !key.repeat && (key.keysym.sym == SDLK_F11 || isAltEnter);
}

/// Latin letters count as written on the keys. Where a layout has others, or signs in place of letters and digits, the
/// place counts: the fight's letters of a Russian or Greek keyboard and the digits of a French one lie as on a US one.
const char* KeyName(const SDL_Keysym& key) {
  const bool isLetterOrDigit = key.scancode >= SDL_SCANCODE_A && key.scancode <= SDL_SCANCODE_0;
  const bool isLatin = key.sym >= SDLK_a && key.sym <= SDLK_z;
  return isLetterOrDigit && !isLatin ? SDL_GetScancodeName(key.scancode) : SDL_GetKeyName(key.sym);
}

void HandleWindow(Uint8 event) {
  switch (event) {
    case SDL_WINDOWEVENT_MINIMIZED:
    case SDL_WINDOWEVENT_RESTORED: {
      const bool isMinimized = event == SDL_WINDOWEVENT_MINIMIZED;
      if (std::exchange(s_isMinimized, isMinimized) == isMinimized) break;
      World::Get().Pause(isMinimized);
      Audio::Hold(isMinimized);
      if (isMinimized) SaveEverything();
      break;
    }
    case SDL_WINDOWEVENT_FOCUS_LOST:
    case SDL_WINDOWEVENT_FOCUS_GAINED: {
      const bool hasFocus = event == SDL_WINDOWEVENT_FOCUS_GAINED;
      if (std::exchange(s_hasFocus, hasFocus) != hasFocus) World::Get().Focus(hasFocus);
      break;
    }
    default:
      break;
  }
}

/// False: the program is asked to end.
bool Handle(const SDL_Event& event) {
  using Kind = InputEvent::Kind;
  switch (event.type) {
    case SDL_QUIT:
      return false;
    case SDL_WINDOWEVENT:
      if (event.window.event == SDL_WINDOWEVENT_CLOSE) return s_askBeforeClosing();
      HandleWindow(event.window.event);
      break;
    case SDL_MOUSEBUTTONDOWN:
    case SDL_MOUSEBUTTONUP:
      if (event.button.button != SDL_BUTTON_LEFT) break;
      QueueMouse(event.type == SDL_MOUSEBUTTONDOWN ? Kind::TouchBegan : Kind::TouchEnded, event.button.windowID,
                 event.button.x, event.button.y);
      break;
    case SDL_MOUSEMOTION:
      QueueMouse(Kind::TouchMoved, event.motion.windowID, event.motion.x, event.motion.y);
      break;
    case SDL_MOUSEWHEEL:
      QueueInputEvent({.kind = Kind::Wheel, .wheel = event.wheel.preciseY});
      break;
    case SDL_FINGERDOWN:
      QueueFinger(Kind::TouchBegan, event.tfinger);
      break;
    case SDL_FINGERMOTION:
      QueueFinger(Kind::TouchMoved, event.tfinger);
      break;
    case SDL_FINGERUP:
      QueueFinger(Kind::TouchEnded, event.tfinger);
      break;
    case SDL_KEYDOWN:
    case SDL_KEYUP:
      if (IsForFullScreen(event.key)) {
        if (event.type == SDL_KEYDOWN) Window::ToggleFullScreen();
        break;
      }
      if (event.key.repeat && event.key.keysym.sym != SDLK_BACKSPACE) break;
      QueueInputEvent(
          {.kind = event.type == SDL_KEYDOWN ? Kind::KeyDown : Kind::KeyUp, .text = KeyName(event.key.keysym)});
      break;
    case SDL_TEXTINPUT:
      QueueInputEvent({.kind = Kind::Text, .text = event.text.text});
      break;
    default:
      break;
  }
  return true;
}

}  // namespace

void SaveEverything() {
  DeviceClock::SaveTrusted();
  Preferences::Shared().Save();
}

bool HandleWindowEvents() {
  SDL_Event event;
  for (;;) {
    const bool isHalted = !Window::IsOffscreen() && (s_isMinimized || (!s_hasFocus && !s_runsWithoutFocus));
    if (!(isHalted ? SDL_WaitEvent(&event) : SDL_PollEvent(&event))) return true;
    if (!Handle(event)) return false;
  }
}

void SetCloseQuestion(bool (*ask)()) { s_askBeforeClosing = ask; }
void SetRunsWithoutFocus(bool runs) { s_runsWithoutFocus = runs; }
