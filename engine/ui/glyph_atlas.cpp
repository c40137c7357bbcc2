#include "engine/ui/glyph_atlas.h"

#include "engine/render/picture.h"
#include "engine/ui/font_face.h"
#include "engine/ui/icons.h"

namespace {

constexpr int kWidth = 1024;
constexpr int kFirstHeight = 1024;  // 1,500 Chinese letters fill it

}  // namespace

GlyphAtlas& GlyphAtlas::Get() {
  static auto* atlas = new GlyphAtlas;
  return *atlas;
}

GlyphAtlas::GlyphAtlas() { Clear(); }

void GlyphAtlas::Clear() {
  m_picture = Picture::Make(kWidth, kFirstHeight, Picture::Format::Mask);
  m_spots.clear();
  m_x = m_y = m_rowHeight = 0;
  m_isFull = false;
  ++m_generation;
}

void GlyphAtlas::BeginFrame() {
  if (m_isFull) Clear();
}

GlyphAtlas::Spot GlyphAtlas::Letter(const FontFace& face, uint32_t glyph, float pixels, int quarter, bool thickened) {
  // In quarters of a pixel. Large letters take coarser steps, so that a text that grows does not fill the atlas.
  const float step = pixels < 32 ? 1 : pixels < 80 ? 4 : 8;
  const auto size = static_cast<uint64_t>(std::lround(pixels * 4 / step) * std::lround(step));
  const uint64_t key = uint64_t{glyph} | size << 24 | static_cast<uint64_t>(quarter) << 40 | uint64_t{thickened} << 42 |
                       static_cast<uint64_t>(face.Number()) << 43;
  const auto [place, isNew] = m_spots.try_emplace(key);
  if (isNew)
    place->second = Place(face.Paint(glyph, static_cast<float>(size) / 4, static_cast<float>(quarter) / 4, thickened));
  return place->second;
}

GlyphAtlas::Spot GlyphAtlas::IconPart(const Icon& icon, size_t part, int width, int height) {
  const uint64_t key = uint64_t{1} << 63 | static_cast<uint64_t>(icon.place) << 40 | uint64_t{part} << 32 |
                       static_cast<uint64_t>(width) << 16 | static_cast<uint64_t>(height);
  const auto [place, isNew] = m_spots.try_emplace(key);
  if (isNew) {
    std::vector<std::vector<glm::vec2>> outlines = icon.parts[part].outlines;
    const glm::vec2 size(width, height);
    for (auto& outline : outlines) {
      for (glm::vec2& point : outline) point *= size;
    }
    place->second = Place(PaintPolygon(outlines, width, height));
  }
  return place->second;
}

GlyphAtlas::Spot GlyphAtlas::Place(const Coverage& painted) {
  constexpr int kGap = 1;  // or neighbours would shine in when a letter is drawn stretched
  if (painted.width <= 0 || painted.height <= 0 || painted.width > kWidth) return {};
  if (m_x + painted.width > kWidth) {
    m_y += m_rowHeight + kGap;
    m_x = m_rowHeight = 0;
  }
  const int bottom = m_y + painted.height;
  if (bottom > m_picture->Height()) {
    const int height = m_picture->Height() * 2;
    if (height > Picture::kLargest || bottom > height) {
      m_isFull = true;
      return {};
    }
    auto larger = Picture::Make(kWidth, height, Picture::Format::Mask);
    std::ranges::copy(m_picture->Pixels(), larger->PixelsToChange().begin());
    m_picture = std::move(larger);
  }
  const auto rows = m_picture->RowsToChange(m_y, painted.height);
  for (int y = 0; y < painted.height; ++y) {
    std::copy_n(painted.pixels.begin() + y * painted.width, painted.width, rows.begin() + y * kWidth + m_x);
  }
  const Spot spot{static_cast<int16_t>(m_x),           static_cast<int16_t>(m_y),
                  static_cast<int16_t>(painted.width), static_cast<int16_t>(painted.height),
                  static_cast<int16_t>(painted.left),  static_cast<int16_t>(-painted.top)};
  m_x += painted.width + kGap;
  m_rowHeight = std::max(m_rowHeight, painted.height);
  return spot;
}
