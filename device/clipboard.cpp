#include "device/clipboard.h"

#include <SDL_clipboard.h>

#include "engine/app/window.h"

namespace {

std::string s_text;

bool HasDesktop() { return Window::IsOpen() && !Window::IsOffscreen(); }

}  // namespace

void Clipboard::SetText(const std::string& text) {
  s_text = text;
  if (HasDesktop()) SDL_SetClipboardText(text.c_str());
}

std::string Clipboard::Text() {
  if (!HasDesktop()) return s_text;
  const std::unique_ptr<char, decltype(&SDL_free)> text(SDL_GetClipboardText(), &SDL_free);
  return text ? text.get() : "";
}
