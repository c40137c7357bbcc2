#pragma once
#include <functional>
#include <glm/vec2.hpp>
#include <memory>
#include <string>
#include <string_view>

#include "engine/render/color.h"

class Texture;
struct DebugSkin;

/// A component that shows something in the developers' interface. `DrawDebug` runs once a frame while the component
/// runs, and calls the widgets below.
class DebugScreen {
 public:
  DebugScreen();
  virtual ~DebugScreen();
  DebugScreen(const DebugScreen&) = delete;
  DebugScreen& operator=(const DebugScreen&) = delete;
  virtual void DrawDebug() = 0;
};

/// The developers' interface: plain boxes and buttons in pixels from the top left corner of the screen. A widget is
/// there while it is called, and the same call tells what the user did:
///
///     if (DebugGui::Button({10, 10, 100, 60}, "Next round")) EndRound();
///     m_speed = DebugGui::Slider({10, 80, 200, 20}, m_speed, 0, 5);
namespace DebugGui {

struct Rect {
  float x = 0;
  float y = 0;
  float width = 0;
  float height = 0;
  bool operator==(const Rect&) const = default;
};

/// For the widgets of this screen that follow, until the next call. Without one they look as usual.
void Wear(std::shared_ptr<const DebugSkin> skin);

void Box(const Rect& rect, std::string_view text = {});
void Label(const Rect& rect, std::string_view text);
/// The same in the middle of its width.
void Heading(const Rect& rect, std::string_view text);
/// True in the frame in which it is released.
bool Button(const Rect& rect, std::string_view text);
// These give back the value as the user left it.
/// What he writes becomes what `tidy` makes of it.
std::string TextField(const Rect& rect, std::string_view text,
                      std::function<std::string(std::string_view written)> tidy = {});
float Slider(const Rect& rect, float value, float low, float high);
bool Toggle(const Rect& rect, bool value, std::string_view text);
/// A part of a texture over the rectangle; `source` in shares of the texture from its lower left corner.
void Picture(const Rect& rect, const std::shared_ptr<Texture>& texture, const Color& color = {},
             const Rect& source = {0, 0, 1, 1});

/// What follows lies inside, with places from its own corner, until the matching end.
void BeginGroup(const Rect& rect);
void EndGroup();
/// Shows a part of a larger content; gives back how far it is scrolled.
glm::vec2 BeginScroll(const Rect& rect, const glm::vec2& scrolled, const glm::vec2& contentSize);
void EndScroll();

/// Some debug widget lies at this point of the screen (y up, as touches have it): taps there are not for the game.
bool IsAt(const glm::vec2& screenPoint);

}  // namespace DebugGui
