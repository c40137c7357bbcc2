#include "engine/render/screen.h"

#include <GLES3/gl3.h>

#include "engine/app/window.h"
#include "engine/core/log.h"
#include "engine/core/world.h"
#include "engine/render/gpu_garbage.h"
#include "engine/render/render_texture.h"

namespace {

glm::vec2 s_share(1);  // of the window's size
std::shared_ptr<RenderTexture> s_target;

void BeginFrame() {
  if (!Screen::HasDevice()) return;
  GpuGarbage::Free();
  RenderTexture::TrimPool();
  if (Screen::IsDrawn()) Screen::Target()->Clear({0, 0, 0, 1});
}

void Show() {
  if (!Screen::IsDrawn()) return;
  const glm::ivec2 window = Window::Size();
  glDisable(GL_SCISSOR_TEST);
  glBindFramebuffer(GL_READ_FRAMEBUFFER, Screen::Target()->Framebuffer());
  glBindFramebuffer(GL_DRAW_FRAMEBUFFER, 0);
  const bool isSameSize = window == glm::ivec2(Screen::Width(), Screen::Height());
  glBlitFramebuffer(0, 0, Screen::Width(), Screen::Height(), 0, 0, window.x, window.y, GL_COLOR_BUFFER_BIT,
                    isSameSize ? GL_NEAREST : GL_LINEAR);
  glBindFramebuffer(GL_FRAMEBUFFER, 0);
}

const bool s_steps = [] {
  AddFrameStep(FrameStage::Draw, DrawOrder::kBegin, &BeginFrame);
  AddFrameStep(FrameStage::Draw, DrawOrder::kShow, &Show);
  return true;
}();

int Scaled(int windowSize, float share) {
  return std::max(static_cast<int>(std::lround(static_cast<float>(windowSize) * share)), 1);
}

std::string TextOfDevice(GLenum name) {
  const char* text = Screen::HasDevice() ? reinterpret_cast<const char*>(glGetString(name)) : nullptr;
  return text ? text : "";
}

}  // namespace

int Screen::Width() { return Scaled(Window::Size().x, s_share.x); }
int Screen::Height() { return Scaled(Window::Size().y, s_share.y); }

void Screen::SetSize(int width, int height) {
  s_share = glm::vec2(std::max(width, 1), std::max(height, 1)) / glm::vec2(Window::Size());
}

bool Screen::IsDrawn() { return HasDevice() && Window::IsFrameSeen(); }
bool Screen::HasDevice() { return Window::IsOpen(); }

std::string Screen::DeviceName() { return TextOfDevice(GL_RENDERER); }
std::string Screen::DeviceVendor() { return TextOfDevice(GL_VENDOR); }

bool Screen::IsSoftware() {
  const std::string name = DeviceName();
  const auto has = [&](const char* word) { return name.find(word) != name.npos; };
  return has("llvmpipe") || has("softpipe") || has("SwiftShader");
}

const std::shared_ptr<RenderTexture>& Screen::Target() {
  if (HasDevice() && (!s_target || s_target->Width() != Width() || s_target->Height() != Height())) {
    s_target = RenderTexture::Make({Width(), Height(), 24, RenderTexture::Format::Screen});
    s_target->Clear({0, 0, 0, 1});
  }
  return s_target;
}

std::shared_ptr<Picture> Screen::TakePicture() { return HasDevice() ? Target()->Read() : nullptr; }
