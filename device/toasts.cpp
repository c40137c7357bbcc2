#include "device/toasts.h"

#include "engine/core/clock.h"
#include "engine/core/routine.h"

namespace {

std::deque<Toast>& TheToasts() {
  static std::deque<Toast> toasts;
  return toasts;
}

Task ShowInTurn() {
  for (; !TheToasts().empty(); TheToasts().pop_front()) {
    TheToasts().front().start = Time::Real();
    co_await RealSeconds(TheToasts().front().seconds);
  }
}

}  // namespace

void ShowToast(const std::string& text, double seconds) {
  TheToasts().push_back({text, seconds});
  if (TheToasts().size() == 1) ShowInTurn();
}

const std::deque<Toast>& Toasts() { return TheToasts(); }
