#pragma once
#include "engine/content/asset.h"

/// What a shader can sample: pictures, render textures, cube maps. (0, 0) is the lower left corner.
///
/// Textures are shared and need no graphics context: they reach the graphics memory when something is first drawn with
/// them. The last holder may let go on any thread.
class Texture : public Asset {
 public:
  enum class Filter { Nearest, Linear, Mipmaps };
  enum class Wrap { Clamp, Repeat };

  virtual int Width() const = 0;
  virtual int Height() const = 0;
  Filter GetFilter() const { return m_filter; }
  void SetFilter(Filter filter);
  void SetWrap(Wrap wrap);

  // ---- For the renderer ----
  /// The texture's name in OpenGL, brought up to date; 0 without a graphics context.
  virtual unsigned Upload() = 0;
  virtual bool IsCube() const { return false; }

 protected:
  /// Sets filter and wrap on the texture that is bound to `target`, if they have changed.
  void ApplySampling(unsigned target);

 private:
  Filter m_filter = Filter::Linear;
  Wrap m_wrap = Wrap::Clamp;
  bool m_samplingStands = false;
};
