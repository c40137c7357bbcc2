#pragma once
#include <deque>
#include <string>

/// A short message of the phone at the lower edge of the screen. Several come one after the other.
void ShowToast(const std::string& text, double seconds);

struct Toast {
  std::string text;
  double seconds;    // real time
  double start = 0;  // real time, of the one on the screen
};
/// Those that are still to be seen; the first one is on the screen.
const std::deque<Toast>& Toasts();
