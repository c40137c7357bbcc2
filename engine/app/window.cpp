#include "engine/app/window.h"

#include <GLES3/gl3.h>
#include <SDL.h>
#include <fmt/format.h>
#include <stb_image.h>
#include <stb_image_write.h>

#include "engine/content/content_files.h"

namespace {

SDL_Window* s_window = nullptr;
glm::ivec2 s_openedSize = Window::kUsualSize;
bool s_offscreen = false;
bool s_lookAtNext = false;

[[noreturn]] void Fail(const char* what) {
  throw std::runtime_error(fmt::format("{}: {}. Start with --offscreen to do without.", what, SDL_GetError()));
}

bool HasDisplay() {
  // Without one SDL falls back to drivers that nobody can look at.
  const std::string_view driver = SDL_GetCurrentVideoDriver();
  return driver != "offscreen" && driver != "dummy" && driver != "evdev";
}

}  // namespace

void Window::Open(bool offscreen, const std::string& title, glm::ivec2 size) {
  if (s_window) return;
  s_openedSize = size;
  s_offscreen = offscreen;
  SDL_SetHint(SDL_HINT_APP_NAME, title.c_str());
  SDL_SetHint(SDL_HINT_QUIT_ON_LAST_WINDOW_CLOSE, "0");  // the player is asked first
  if (SDL_VideoInit(offscreen ? "offscreen" : nullptr) != 0) Fail("There is no video driver");
  if (!offscreen && !HasDisplay()) {
    throw std::runtime_error("There is no display to open a window on. Start with --offscreen to do without.");
  }
  for (auto [attribute, value] :
       {std::pair(SDL_GL_CONTEXT_PROFILE_MASK, int(SDL_GL_CONTEXT_PROFILE_ES)),
        std::pair(SDL_GL_CONTEXT_MAJOR_VERSION, 3), std::pair(SDL_GL_CONTEXT_MINOR_VERSION, 0),
        std::pair(SDL_GL_DEPTH_SIZE, 24), std::pair(SDL_GL_STENCIL_SIZE, 8)}) {
    SDL_GL_SetAttribute(attribute, value);
  }
  const Uint32 flags = SDL_WINDOW_OPENGL | SDL_WINDOW_ALLOW_HIGHDPI | (offscreen ? 0 : SDL_WINDOW_RESIZABLE);
  s_window = SDL_CreateWindow(title.c_str(), SDL_WINDOWPOS_CENTERED, SDL_WINDOWPOS_CENTERED, size.x, size.y, flags);
  if (!s_window) Fail("The window does not open");
  if (!SDL_GL_CreateContext(s_window)) Fail("There is no OpenGL ES 3");
  SDL_GL_SetSwapInterval(1);
}

void Window::SetIcon(const std::string& contentFile) {
  const std::string file = ContentFiles::Read(contentFile).value_or("");
  int width = 0, height = 0;
  uint8_t* pixels = stbi_load_from_memory(reinterpret_cast<const uint8_t*>(file.data()), static_cast<int>(file.size()),
                                          &width, &height, nullptr, 4);
  if (!pixels) return;
  SDL_Surface* icon = SDL_CreateRGBSurfaceWithFormatFrom(pixels, width, height, 32, width * 4, SDL_PIXELFORMAT_RGBA32);
  SDL_SetWindowIcon(s_window, icon);
  SDL_FreeSurface(icon);
  stbi_image_free(pixels);
}

void Window::ToggleFullScreen() {
  const bool isFull = SDL_GetWindowFlags(s_window) & SDL_WINDOW_FULLSCREEN_DESKTOP;
  SDL_SetWindowFullscreen(s_window, isFull ? 0 : SDL_WINDOW_FULLSCREEN_DESKTOP);
}

bool Window::IsOpen() { return s_window != nullptr; }
bool Window::IsOffscreen() { return s_offscreen; }

glm::ivec2 Window::Size() {
  glm::ivec2 size = s_openedSize;
  if (s_window && !s_offscreen) SDL_GL_GetDrawableSize(s_window, &size.x, &size.y);
  return size;
}

bool Window::IsFrameSeen() { return !s_offscreen || s_lookAtNext; }
void Window::LookAtNextFrame() { s_lookAtNext = true; }

void Window::Present() {
  if (!s_window) return;
  if (IsFrameSeen()) SDL_GL_SwapWindow(s_window);
  s_lookAtNext = false;
}

void Window::SaveShot(const std::filesystem::path& file) {
  const glm::ivec2 size = Size();
  std::vector<uint8_t> pixels(static_cast<size_t>(size.x) * size.y * 4);
  glBindFramebuffer(GL_READ_FRAMEBUFFER, 0);
  glPixelStorei(GL_PACK_ALIGNMENT, 1);
  glReadPixels(0, 0, size.x, size.y, GL_RGBA, GL_UNSIGNED_BYTE, pixels.data());
  for (size_t i = 3; i < pixels.size(); i += 4) pixels[i] = 255;  // the window is opaque whatever was blended into it
  const std::ptrdiff_t row = size.x * 4;
  // The first row of OpenGL is the lowest one, so the picture is written from its last row up.
  const uint8_t* top = pixels.data() + (size.y - 1) * row;
  if (!stbi_write_png(file.c_str(), size.x, size.y, 4, top, static_cast<int>(-row))) {
    throw std::runtime_error(fmt::format("The picture {} can't be written.", file.string()));
  }
}
