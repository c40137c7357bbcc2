#pragma once
#include <cstdint>
#include <glm/vec2.hpp>
#include <memory>
#include <span>
#include <string_view>
#include <vector>

/// A picture of one byte for each pixel, the upper row first, and where it lies from the pen on the line.
struct Coverage {
  int width = 0;
  int height = 0;
  int left = 0;
  int top = 0;  // above the line
  std::vector<uint8_t> pixels;
};

/// One font file. It tells the widths of letters and paints them at any size.
class FontFace {
 public:
  /// A file below content/fonts or of the system's fonts; each is opened once. Nothing if it is missing.
  static std::shared_ptr<const FontFace> Open(std::string_view path);
  ~FontFace();

  int Number() const { return m_number; }
  /// 0 if the face lacks the character.
  uint32_t GlyphOf(char32_t character) const;
  float Advance(uint32_t glyph) const;  // share of the size
  float Ascent() const;
  float Descent() const;
  /// `shift`: part of a pixel to the right.
  Coverage Paint(uint32_t glyph, float pixels, float shift, bool thickened) const;

 private:
  struct Data;
  FontFace() = default;
  std::unique_ptr<Data> m_data;
  int m_number = 0;
};

/// Paints a polygon with smooth edges; points in pixels, +y down. Its parts may leave holes in each other.
Coverage PaintPolygon(std::span<const std::vector<glm::vec2>> outlines, int width, int height);
