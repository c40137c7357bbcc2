#include "engine/render/render_texture.h"

#include <GLES3/gl3.h>

#include "engine/core/log.h"
#include "engine/render/gpu_garbage.h"
#include "engine/render/screen.h"

namespace {

class DepthTexture final : public Texture {
 public:
  DepthTexture(int width, int height, bool isCompared) : m_width(width), m_height(height), m_isCompared(isCompared) {
    // Between two depths lies no surface, but a comparison may be smoothed.
    SetFilter(isCompared ? Filter::Linear : Filter::Nearest);
  }
  ~DepthTexture() override { GpuGarbage::Add(GpuGarbage::Kind::Texture, m_texture); }
  int Width() const override { return m_width; }
  int Height() const override { return m_height; }
  unsigned Upload() override {
    const bool isNew = !m_texture;
    if (isNew) glGenTextures(1, &m_texture);
    glBindTexture(GL_TEXTURE_2D, m_texture);
    if (isNew) {
      glTexStorage2D(GL_TEXTURE_2D, 1, GL_DEPTH_COMPONENT24, m_width, m_height);
      if (m_isCompared) {
        glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_COMPARE_MODE, GL_COMPARE_REF_TO_TEXTURE);
        glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_COMPARE_FUNC, GL_LEQUAL);
      }
    }
    ApplySampling(GL_TEXTURE_2D);
    return m_texture;
  }

 private:
  const int m_width;
  const int m_height;
  const bool m_isCompared;
  unsigned m_texture = 0;
};

struct Pooled {
  std::unique_ptr<RenderTexture> texture;
  int idleFrames = 0;
};
std::vector<Pooled>& Pool() {
  static auto* pool = new std::vector<Pooled>;  // temporaries may come back when the process ends
  return *pool;
}

// Every device of OpenGL ES 3 can draw 8 bits; floating point is an extension that nearly all have.
bool DrawsFloats() {
  static const bool draws = [] {
    const char* extensions = reinterpret_cast<const char*>(glGetString(GL_EXTENSIONS));
    const std::string_view all = extensions ? extensions : "";
    const bool has =
        all.find("GL_EXT_color_buffer_float") != all.npos || all.find("GL_EXT_color_buffer_half_float") != all.npos;
    if (!has) LogWarning("this device can't draw floating point pictures: bright lights won't glow");
    return has;
  }();
  return draws;
}

}  // namespace

RenderTexture::RenderTexture(const Kind& kind) : m_kind(kind) {
  m_kind.width = std::max(kind.width, 1);
  m_kind.height = std::max(kind.height, 1);
  const bool isShadow = m_kind.format == Format::Shadow;
  if (m_kind.samples == 1 && (m_kind.depthBits || isShadow)) {
    m_depth = std::make_shared<DepthTexture>(m_kind.width, m_kind.height, isShadow);
  }
  if (m_kind.mipmaps) SetFilter(Filter::Mipmaps);
}

std::shared_ptr<RenderTexture> RenderTexture::Make(const Kind& kind) {
  return std::shared_ptr<RenderTexture>(new RenderTexture(kind));
}

std::shared_ptr<RenderTexture> RenderTexture::Temporary(const Kind& kind, Filter filter) {
  std::unique_ptr<RenderTexture> texture;
  for (Pooled& pooled : Pool()) {
    if (pooled.texture->m_kind != kind) continue;
    texture = std::move(pooled.texture);
    std::swap(pooled, Pool().back());
    Pool().pop_back();
    break;
  }
  if (!texture) texture.reset(new RenderTexture(kind));
  texture->SetFilter(filter);
  texture->SetWrap(Wrap::Clamp);
  return {texture.release(), [](RenderTexture* back) { Pool().push_back({std::unique_ptr<RenderTexture>(back)}); }};
}

void RenderTexture::TrimPool() {
  std::erase_if(Pool(), [](Pooled& pooled) { return ++pooled.idleFrames > 30; });
}

RenderTexture::~RenderTexture() {
  GpuGarbage::Add(GpuGarbage::Kind::Framebuffer, m_framebuffer);
  GpuGarbage::Add(GpuGarbage::Kind::Texture, m_texture);
  GpuGarbage::Add(GpuGarbage::Kind::Renderbuffer, m_colorBuffer);
  GpuGarbage::Add(GpuGarbage::Kind::Renderbuffer, m_depthBuffer);
}

unsigned RenderTexture::Upload() {
  if (m_kind.format == Format::Shadow) return m_depth->Upload();
  Framebuffer();
  glBindTexture(GL_TEXTURE_2D, m_texture);
  ApplySampling(GL_TEXTURE_2D);
  return m_texture;
}

unsigned RenderTexture::Framebuffer() {
  if (m_framebuffer) return m_framebuffer;
  int previous = 0;
  glGetIntegerv(GL_FRAMEBUFFER_BINDING, &previous);
  glGenFramebuffers(1, &m_framebuffer);
  glBindFramebuffer(GL_FRAMEBUFFER, m_framebuffer);

  const GLenum format = m_kind.format == Format::Light && DrawsFloats() ? GL_RGBA16F : GL_RGBA8;
  const bool hasColor = m_kind.format != Format::Shadow;
  if (hasColor && m_kind.samples > 1) {
    glGenRenderbuffers(1, &m_colorBuffer);
    glBindRenderbuffer(GL_RENDERBUFFER, m_colorBuffer);
    glRenderbufferStorageMultisample(GL_RENDERBUFFER, m_kind.samples, format, m_kind.width, m_kind.height);
    glFramebufferRenderbuffer(GL_FRAMEBUFFER, GL_COLOR_ATTACHMENT0, GL_RENDERBUFFER, m_colorBuffer);
  } else if (hasColor) {
    const int levels = m_kind.mipmaps ? 1 + static_cast<int>(std::log2(std::max(m_kind.width, m_kind.height))) : 1;
    glGenTextures(1, &m_texture);
    glBindTexture(GL_TEXTURE_2D, m_texture);
    glTexStorage2D(GL_TEXTURE_2D, levels, format, m_kind.width, m_kind.height);
    glFramebufferTexture2D(GL_FRAMEBUFFER, GL_COLOR_ATTACHMENT0, GL_TEXTURE_2D, m_texture, 0);
  }
  if (m_depth) {
    glFramebufferTexture2D(GL_FRAMEBUFFER, GL_DEPTH_ATTACHMENT, GL_TEXTURE_2D, m_depth->Upload(), 0);
  } else if (m_kind.depthBits) {
    glGenRenderbuffers(1, &m_depthBuffer);
    glBindRenderbuffer(GL_RENDERBUFFER, m_depthBuffer);
    glRenderbufferStorageMultisample(GL_RENDERBUFFER, m_kind.samples, GL_DEPTH_COMPONENT24, m_kind.width,
                                     m_kind.height);
    glFramebufferRenderbuffer(GL_FRAMEBUFFER, GL_DEPTH_ATTACHMENT, GL_RENDERBUFFER, m_depthBuffer);
  }
  if (const GLenum state = glCheckFramebufferStatus(GL_FRAMEBUFFER); state != GL_FRAMEBUFFER_COMPLETE) {
    LogError("this device can't draw into a texture of {} x {} pixels with {} samples (status {:#x})", m_kind.width,
             m_kind.height, m_kind.samples, state);
  }
  glBindFramebuffer(GL_FRAMEBUFFER, static_cast<GLuint>(previous));
  return m_framebuffer;
}

void RenderTexture::Discard() {
  if (!m_framebuffer) return;
  int previous = 0;
  glGetIntegerv(GL_FRAMEBUFFER_BINDING, &previous);
  glBindFramebuffer(GL_FRAMEBUFFER, m_framebuffer);
  const GLenum attachments[] = {GL_COLOR_ATTACHMENT0, GL_DEPTH_ATTACHMENT};
  glInvalidateFramebuffer(GL_FRAMEBUFFER, 2, attachments);
  glBindFramebuffer(GL_FRAMEBUFFER, static_cast<GLuint>(previous));
}

void RenderTexture::Clear(const glm::vec4& color) {
  if (!Screen::HasDevice()) return;
  int previous = 0;
  glGetIntegerv(GL_FRAMEBUFFER_BINDING, &previous);
  glBindFramebuffer(GL_FRAMEBUFFER, Framebuffer());
  glDisable(GL_SCISSOR_TEST);
  glColorMask(GL_TRUE, GL_TRUE, GL_TRUE, GL_TRUE);
  glDepthMask(GL_TRUE);
  glClearColor(color.r, color.g, color.b, color.a);
  glClear(GL_COLOR_BUFFER_BIT | GL_DEPTH_BUFFER_BIT);
  glBindFramebuffer(GL_FRAMEBUFFER, static_cast<GLuint>(previous));
}

void RenderTexture::MakeMipmaps() {
  if (!m_kind.mipmaps || !Screen::HasDevice()) return;
  Upload();
  glGenerateMipmap(GL_TEXTURE_2D);
}

std::shared_ptr<Picture> RenderTexture::Read(int x, int y, int width, int height) {
  if (!Screen::HasDevice() || width <= 0 || height <= 0) return nullptr;
  auto picture = Picture::Make(width, height);
  glBindFramebuffer(GL_READ_FRAMEBUFFER, Framebuffer());
  glPixelStorei(GL_PACK_ALIGNMENT, 1);
  if (m_kind.format == Format::Light && DrawsFloats()) {
    std::vector<glm::vec4> light(static_cast<size_t>(width) * height);
    glReadPixels(x, y, width, height, GL_RGBA, GL_FLOAT, light.data());
    const auto byte = [](float part) {
      return static_cast<uint8_t>(std::lround(std::pow(std::clamp(part, 0.0f, 1.0f), 1 / 2.2f) * 255));
    };
    uint8_t* pixel = picture->PixelsToChange().data();
    for (const glm::vec4& from : light) {
      *pixel++ = byte(from.r);
      *pixel++ = byte(from.g);
      *pixel++ = byte(from.b);
      *pixel++ = static_cast<uint8_t>(std::lround(std::clamp(from.a, 0.0f, 1.0f) * 255));
    }
  } else {
    glReadPixels(x, y, width, height, GL_RGBA, GL_UNSIGNED_BYTE, picture->PixelsToChange().data());
  }
  return picture;
}

glm::vec4 RenderTexture::ReadLight(int x, int y) {
  glm::vec4 light(0);
  if (!Screen::HasDevice()) return light;
  glBindFramebuffer(GL_READ_FRAMEBUFFER, Framebuffer());
  if (m_kind.format == Format::Light && DrawsFloats()) {
    glReadPixels(x, y, 1, 1, GL_RGBA, GL_FLOAT, &light);
  } else {
    std::array<uint8_t, 4> bytes{};
    glReadPixels(x, y, 1, 1, GL_RGBA, GL_UNSIGNED_BYTE, bytes.data());
    for (int i = 0; i < 4; ++i) light[i] = static_cast<float>(bytes[i]) / 255;
  }
  return light;
}
