// Lets the program's --tap option name a widget in place of a pixel.
#include <ranges>

#include "engine/app/input_events.h"
#include "engine/render/screen.h"
#include "engine/ui/controls/taps.h"
#include "engine/ui/layout.h"
#include "engine/ui/widget.h"

namespace {

/// A place of the screen, 0 to 1, where a tap meets the widget: in its middle, or where nothing lies in front of it.
std::optional<glm::vec2> PointOn(const Widget& widget) {
  constexpr float kSteps[] = {0, -0.4f, 0.4f};
  for (const float y : kSteps) {
    for (const float x : kSteps) {
      const glm::vec2 fromPivot = widget.Size() * (glm::vec2(0.5f + x, 0.5f + y) - widget.rules.pivot);
      const glm::vec2 pixel = widget.ToScreen(fromPivot);
      const Widget* hit = Taps::WidgetAt(pixel);
      if (hit && hit->object->IsBelow(widget.object)) return pixel / glm::vec2(Screen::Width(), Screen::Height());
    }
  }
  return std::nullopt;
}

/// `name` may be a path: "popup_section/ok_button".
bool IsCalled(const Object* object, std::string_view name) {
  const size_t slash = name.rfind('/');
  if (!object || object->Name() != name.substr(slash + 1)) return false;
  return slash == name.npos || IsCalled(object->Parent(), name.substr(0, slash));
}

std::optional<glm::vec2> Find(std::string_view name) {
  for (const Layout::Layer& layer : Layout::Get().Layers() | std::views::reverse) {
    for (const Layout::Entry& entry : layer.entries | std::views::reverse) {
      const Widget* widget = entry.widget.Get();
      if (!widget || !IsCalled(widget->object, name)) continue;
      if (const auto point = PointOn(*widget)) return point;
    }
  }
  return std::nullopt;
}

const bool s_finds = (SetTapPointFinder(&Find), true);

}  // namespace
