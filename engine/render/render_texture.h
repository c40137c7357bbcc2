#pragma once
#include "engine/render/picture.h"

/// A texture that cameras and effects draw into.
class RenderTexture final : public Texture {
 public:
  enum class Format {
    Light,   // floating point, linear light: what cameras draw and effects calculate with
    Screen,  // 8 bits, colours as on the screen: finished pictures
    Shadow,  // depth alone, which shaders compare
  };
  struct Kind {
    int width = 0;
    int height = 0;
    int depthBits = 0;  // 0 or 24
    Format format = Format::Light;
    int samples = 1;  // above 1 it can't be sampled, only copied into a plain one
    bool mipmaps = false;
    auto operator<=>(const Kind&) const = default;
  };

  static std::shared_ptr<RenderTexture> Make(const Kind& kind);
  /// A texture for a moment, from a pool. It goes back there when the last holder lets go of it. Its contents are
  /// whatever was drawn there last.
  static std::shared_ptr<RenderTexture> Temporary(const Kind& kind, Filter filter = Filter::Linear);
  static std::shared_ptr<RenderTexture> Temporary(int width, int height, int depthBits = 0,
                                                  Format format = Format::Light, Filter filter = Filter::Linear) {
    return Temporary({width, height, depthBits, format}, filter);
  }
  ~RenderTexture() override;
  /// Once a frame: frees pooled textures that nobody has asked for lately.
  static void TrimPool();

  int Width() const override { return m_kind.width; }
  int Height() const override { return m_kind.height; }
  const Kind& GetKind() const { return m_kind; }
  /// The depth that was drawn, 0 near to 1 far, as a texture; none without depth bits or with several samples.
  const std::shared_ptr<Texture>& Depth() const { return m_depth; }

  /// Everything in it may be forgotten, which spares the device some work.
  void Discard();
  void Clear(const glm::vec4& color);
  void MakeMipmaps();
  /// The pixels of a rectangle, (0, 0) at the lower left; light is turned into screen colours.
  std::shared_ptr<Picture> Read(int x, int y, int width, int height);
  std::shared_ptr<Picture> Read() { return Read(0, 0, Width(), Height()); }
  /// The light of one pixel as it is.
  glm::vec4 ReadLight(int x, int y);

  unsigned Upload() override;
  /// The framebuffer's name in OpenGL.
  unsigned Framebuffer();

 private:
  explicit RenderTexture(const Kind& kind);

  Kind m_kind;
  std::shared_ptr<Texture> m_depth;
  unsigned m_texture = 0;
  unsigned m_colorBuffer = 0;  // in place of the textures with several samples
  unsigned m_depthBuffer = 0;
  unsigned m_framebuffer = 0;
};
