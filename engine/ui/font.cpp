#include "engine/ui/font.h"

#include "engine/core/log.h"
#include "engine/ui/font_face.h"
#include "engine/ui/utf8.h"

static const RegisterAsset<Font> s_fonts({".font"}, &Font::Read);

std::shared_ptr<Font> Font::Read(const AssetFile& file) {
  auto font = std::make_shared<Font>();
  std::istringstream lines(file.Text());
  std::string line;
  for (int number = 1; std::getline(lines, line); ++number) {
    std::istringstream words(line);
    std::string what, first, second;
    words >> what >> first >> second;
    if (what.empty() || what[0] == '#') continue;
    if (what == "like") {
      const auto other = LoadAsset<Font>(first);
      if (!other) throw std::runtime_error("it builds on " + first + ", which does not load");
      font->m_faces = other->m_faces;
      font->m_icons = other->m_icons;
    } else if (what == "icon" && !second.empty()) {
      font->m_icons[FromUtf8(first).front()] = second;
    } else if (what == "spacing" && std::atof(first.c_str()) > 0) {
      font->m_spacing = static_cast<float>(std::atof(first.c_str()));
    } else if (what == "regular" || what == "bold" || what == "more") {
      const auto face = FontFace::Open(first);
      if (!face) continue;
      if (what != "bold") font->m_faces[0].push_back(face);
      if (what != "regular") font->m_faces[1].push_back(face);
    } else {
      LogWarning(
          "{}:{}: expected \"regular\", \"bold\" or \"more\" with a font file, \"like\" with another font, \"spacing\" "
          "with a number above 0, or \"icon\" with a character and the icon's name",
          file.path, number);
    }
  }
  if (font->m_faces[0].empty()) throw std::runtime_error("it names no font file that is there");
  font->m_ascent = font->m_faces[0].front()->Ascent();
  font->m_descent = font->m_faces[0].front()->Descent();
  return font;
}

const Font::Sign& Font::SignOf(char32_t character, bool bold, bool isPlain) const {
  auto [place, isNew] = m_signs[(isPlain ? 2 : 0) + (bold ? 1 : 0)].try_emplace(character);
  Sign& sign = place->second;
  if (!isNew) return sign;
  if (const auto icon = m_icons.find(character); icon != m_icons.end() && !isPlain) {
    sign.icon = icon->second;
    return sign;
  }
  for (const auto& face : m_faces[bold]) {
    const uint32_t glyph = face->GlyphOf(character);
    if (!glyph && face != m_faces[bold].back()) continue;  // the last one draws its sign for "missing"
    // Faces for more signs serve both kinds and have regular letters only.
    const auto& regular = m_faces[0];
    const bool thickened = bold && std::find(regular.begin(), regular.end(), face) != regular.end();
    sign = {face.get(), glyph, face->Advance(glyph) * m_spacing, thickened, {}};
    break;
  }
  return sign;
}

namespace {

std::shared_ptr<Font>& CurrentFont() {
  static std::shared_ptr<Font> font;
  return font;
}

}  // namespace

const std::shared_ptr<Font>& Font::Current() {
  auto& font = CurrentFont();
  if (!font) font = LoadAsset<Font>("fonts/menufont");
  if (!font) font = std::make_shared<Font>();  // draws nothing; the log says why
  return font;
}
void Font::SetCurrent(std::shared_ptr<Font> font) {
  if (font) CurrentFont() = std::move(font);
}
