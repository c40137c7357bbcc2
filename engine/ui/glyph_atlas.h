#pragma once
#include <cstdint>
#include <memory>
#include <unordered_map>

class FontFace;
class Picture;
struct Coverage;
struct Icon;

/// Letters and parts of icons as they are seen, each painted once for each size in pixels, in one picture that grows
/// as needed. So a whole page of text is one draw call.
class GlyphAtlas {
 public:
  /// A rectangle in the picture, and where it lies from the pen on the line; pixels, +y down.
  struct Spot {
    int16_t x = 0, y = 0;
    int16_t width = 0, height = 0;
    int16_t left = 0, top = 0;
  };
  static GlyphAtlas& Get();

  /// `quarter`: how many quarters of a pixel the letter stands right of a whole one.
  Spot Letter(const FontFace& face, uint32_t glyph, float pixels, int quarter, bool thickened);
  /// One part of an icon that is a polygon, for an icon of that size.
  Spot IconPart(const Icon& icon, size_t part, int width, int height);

  const std::shared_ptr<Picture>& Texture() const { return m_picture; }
  /// Another number after all spots have become invalid.
  uint32_t Generation() const { return m_generation; }
  /// Starts anew if the last frame needed more letters than fit; those were missing in it.
  void BeginFrame();

 private:
  GlyphAtlas();
  Spot Place(const Coverage& painted);
  void Clear();

  std::shared_ptr<Picture> m_picture;
  std::unordered_map<uint64_t, Spot> m_spots;
  // Filled in rows: the pen moves right, and down when a row is full.
  int m_x = 0, m_y = 0, m_rowHeight = 0;
  uint32_t m_generation = 0;
  bool m_isFull = false;
};
