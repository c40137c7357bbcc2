#include "engine/ui/font_face.h"

#include <ft2build.h>
#include FT_FREETYPE_H
#include FT_OUTLINE_H

#include "engine/content/content_files.h"
#include "engine/core/log.h"

struct FontFace::Data {
  FT_Face face = nullptr;
  std::string bytes;  // of a file from the content
};

namespace {

FT_Library Library() {
  static const FT_Library library = [] {
    FT_Library made = nullptr;
    if (FT_Init_FreeType(&made)) LogError("the font library does not start: there will be no text");
    return made;
  }();
  return library;
}

constexpr const char* kSystemFonts = "/usr/share/fonts/truetype/";

Coverage Paint(FT_Outline& outline) {
  FT_BBox box;
  FT_Outline_Get_CBox(&outline, &box);
  Coverage painted;
  painted.left = static_cast<int>(std::floor(static_cast<double>(box.xMin) / 64));
  painted.top = static_cast<int>(std::ceil(static_cast<double>(box.yMax) / 64));
  painted.width = static_cast<int>(std::ceil(static_cast<double>(box.xMax) / 64)) - painted.left;
  painted.height = painted.top - static_cast<int>(std::floor(static_cast<double>(box.yMin) / 64));
  if (painted.width <= 0 || painted.height <= 0) return {};
  FT_Outline_Translate(&outline, -painted.left * 64L, (painted.height - painted.top) * 64L);
  painted.pixels.resize(static_cast<size_t>(painted.width * painted.height));
  FT_Bitmap bitmap = {};
  bitmap.width = static_cast<unsigned>(painted.width);
  bitmap.rows = static_cast<unsigned>(painted.height);
  bitmap.pitch = painted.width;
  bitmap.buffer = painted.pixels.data();
  bitmap.num_grays = 256;
  bitmap.pixel_mode = FT_PIXEL_MODE_GRAY;
  FT_Outline_Get_Bitmap(Library(), &outline, &bitmap);
  return painted;
}

}  // namespace

std::shared_ptr<const FontFace> FontFace::Open(std::string_view path) {
  static std::map<std::string, std::shared_ptr<const FontFace>, std::less<>> faces;
  if (const auto known = faces.find(path); known != faces.end()) return known->second;
  auto& result = faces[std::string(path)];
  auto data = std::make_unique<Data>();
  if (auto bytes = ContentFiles::Read(ContentFiles::Find("fonts/" + std::string(path)).value_or(""))) {
    data->bytes = std::move(*bytes);
    FT_New_Memory_Face(Library(), reinterpret_cast<const FT_Byte*>(data->bytes.data()),
                       static_cast<FT_Long>(data->bytes.size()), 0, &data->face);
  } else {
    FT_New_Face(Library(), (kSystemFonts + std::string(path)).c_str(), 0, &data->face);
  }
  if (!data->face) {
    LogError("font file {} is missing or broken: install its package with tools/install-packages", path);
    return nullptr;
  }
  auto face = std::shared_ptr<FontFace>(new FontFace);
  face->m_data = std::move(data);
  face->m_number = static_cast<int>(faces.size());
  return result = face;
}

FontFace::~FontFace() { FT_Done_Face(m_data->face); }

uint32_t FontFace::GlyphOf(char32_t character) const { return FT_Get_Char_Index(m_data->face, character); }

float FontFace::Advance(uint32_t glyph) const {
  if (FT_Load_Glyph(m_data->face, glyph, FT_LOAD_NO_SCALE)) return 0;
  return static_cast<float>(m_data->face->glyph->metrics.horiAdvance) / m_data->face->units_per_EM;
}
float FontFace::Ascent() const { return static_cast<float>(m_data->face->ascender) / m_data->face->units_per_EM; }
float FontFace::Descent() const { return -static_cast<float>(m_data->face->descender) / m_data->face->units_per_EM; }

Coverage FontFace::Paint(uint32_t glyph, float pixels, float shift, bool thickened) const {
  const FT_Face face = m_data->face;
  FT_Set_Char_Size(face, 0, std::lround(pixels * 64), 72, 72);
  if (FT_Load_Glyph(face, glyph, FT_LOAD_NO_BITMAP | FT_LOAD_NO_HINTING)) return {};
  FT_Outline& outline = face->glyph->outline;
  if (thickened) FT_Outline_Embolden(&outline, std::lround(pixels * 64 / 22));
  FT_Outline_Translate(&outline, std::lround(shift * 64), 0);
  return ::Paint(outline);
}

Coverage PaintPolygon(std::span<const std::vector<glm::vec2>> outlines, int width, int height) {
  std::vector<FT_Vector> points;
  using Number = std::remove_pointer_t<decltype(FT_Outline::contours)>;  // without a sign since FreeType 2.13.3
  using Tag = std::remove_pointer_t<decltype(FT_Outline::tags)>;
  std::vector<Number> ends;
  for (const auto& outline : outlines) {
    for (const glm::vec2& point : outline) {
      points.push_back({std::lround(point.x * 64), std::lround((static_cast<float>(height) - point.y) * 64)});
    }
    ends.push_back(static_cast<Number>(points.size() - 1));
  }
  std::vector<Tag> tags(points.size(), FT_CURVE_TAG_ON);
  FT_Outline outline = {
      static_cast<Number>(ends.size()), static_cast<Number>(points.size()), points.data(), tags.data(), ends.data(),
      FT_OUTLINE_EVEN_ODD_FILL};
  // A picture of the whole box, wherever the polygon lies in it, keeps the icon's place.
  Coverage painted{width, height, 0, height, {}};
  painted.pixels.resize(static_cast<size_t>(width * height));
  FT_Bitmap bitmap = {};
  bitmap.width = static_cast<unsigned>(width);
  bitmap.rows = static_cast<unsigned>(height);
  bitmap.pitch = width;
  bitmap.buffer = painted.pixels.data();
  bitmap.num_grays = 256;
  bitmap.pixel_mode = FT_PIXEL_MODE_GRAY;
  FT_Outline_Get_Bitmap(Library(), &outline, &bitmap);
  return painted;
}
