#pragma once
#include <cstdint>
#include <glm/vec3.hpp>
#include <memory>
#include <span>
#include <string>

#include "engine/render/color.h"
#include "engine/render/texture.h"

/// A picture from a PNG or JPEG file, from the network, from a camera, or painted by code. Pixels are 4 bytes (red,
/// green, blue, alpha) or, for letters and masks, 1 byte; the lowest row comes first.
class Picture final : public Texture {
 public:
  enum class Format { Color = 4, Mask = 1 };
  enum class Answer { Loaded, DoesNotDecode, TooLarge };
  static constexpr int kLargest = 4096;  // pixels on a side: all devices take so much

  /// The picture in a file of the content. Without a window hardly anybody looks at it: then it is decoded only when
  /// somebody does.
  static std::shared_ptr<Picture> FromFile(const AssetFile& file);
  /// A blank picture, transparent black, to be painted or filled later.
  static std::shared_ptr<Picture> Make(int width, int height, Format format = Format::Color);
  /// The picture in the bytes of a PNG or JPEG file, or nothing.
  static std::shared_ptr<Picture> Decode(std::string_view bytes);
  ~Picture() override;

  /// Replaces size and pixels by those of a PNG or JPEG file. On failure the picture stays as it was.
  Answer Load(std::string_view bytes);
  /// Replaces size and pixels by those of another picture.
  void CopyFrom(const Picture& other);
  std::string ToPng() const;
  std::string ToJpeg(int quality = 75) const;

  int Width() const override { return m_width; }
  int Height() const override { return m_height; }

  std::span<const uint8_t> Pixels() const { return {Bytes(), ByteCount()}; }
  /// For painting; what was changed is seen from the next draw on.
  std::span<uint8_t> PixelsToChange();
  /// Outside the picture: the nearest pixel.
  Color At(int x, int y) const;
  void Set(int x, int y, const Color& color);
  /// Tells that only the rows from `firstRow` on were changed, so that an atlas of letters can grow cheaply.
  std::span<uint8_t> RowsToChange(int firstRow, int count);

  unsigned Upload() override;

 private:
  Picture() = default;
  uint8_t* Bytes() const;
  size_t RowLength() const { return static_cast<size_t>(m_width) * static_cast<size_t>(m_format); }
  size_t ByteCount() const { return RowLength() * static_cast<size_t>(m_height); }

  int m_width = 0;
  int m_height = 0;
  Format m_format = Format::Color;
  mutable std::unique_ptr<uint8_t, void (*)(void*)> m_pixels{nullptr, nullptr};
  mutable std::string m_encoded;  // until somebody looks at the pixels
  int m_changedFrom = 0;          // rows that the graphics memory lacks
  int m_changedTo = 0;
  unsigned m_texture = 0;
  glm::ivec3 m_textureSize{0};  // width, height and format in the graphics memory
  bool m_mipmapsStand = false;
};
