#include "engine/app/input_events.h"

namespace {

std::vector<InputEvent> s_events;
TapPointFinder& Finder() {
  static TapPointFinder finder;  // set by static objects of other files
  return finder;
}

}  // namespace

void QueueInputEvent(InputEvent event) { s_events.push_back(std::move(event)); }
std::vector<InputEvent> TakeInputEvents() { return std::exchange(s_events, {}); }

void SetTapPointFinder(TapPointFinder finder) { Finder() = std::move(finder); }
std::optional<glm::vec2> FindTapPoint(std::string_view name) { return Finder() ? Finder()(name) : std::nullopt; }
