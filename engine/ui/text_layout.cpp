#include "engine/ui/text_layout.h"

#include "engine/ui/font.h"
#include "engine/ui/icons.h"
#include "engine/ui/text_tags.h"
#include "engine/ui/utf8.h"

namespace {

bool IsIdeograph(char32_t c) {
  return (c >= 0x2e80 && c < 0xa4d0) || (c >= 0xf900 && c < 0xfb00) || (c >= 0xff00 && c < 0xffef) ||
         (c >= 0x20000 && c < 0x30000);
}
bool IsIn(std::u32string_view characters, char32_t c) { return characters.find(c) != characters.npos; }

/// A line may end between these two. Chinese and Japanese do without blanks, but no line of theirs begins with a
/// closing sign or ends with an opening one. Korean breaks at blanks. French has blanks before some signs, Russian
/// before a dash, and these stay with their word.
bool MayBreak(char32_t before, char32_t after) {
  if (before == U' ' || before == U'\u200b') return after != U' ' && !IsIn(U"?!:;%»—", after);
  if (before == U'-' || before == U'–') return after != U' ' && !(after >= U'0' && after <= U'9');
  if (!IsIdeograph(before) && !IsIdeograph(after)) return false;
  return !IsIn(U"、。，．！？：；）」』】》〉ー々ぁぃぅぇぉっゃゅょゎァィゥェォッャュョヮ・…%）", after) &&
         !IsIn(U"（「『【《〈", before) && after != U' ' && !IsIn(U".,!?:;)%", after);
}

constexpr float kGap = 0.16f;  // share of the size

/// Numbers of five and more digits have a gap between thousands, which all languages read. Codes with letters and what
/// stands behind a point have none.
bool HasGapBehind(std::u32string_view text, size_t place) {
  const auto isDigit = [&](size_t i) { return i < text.size() && text[i] >= U'0' && text[i] <= U'9'; };
  const auto isLetter = [&](size_t i) {
    return i < text.size() && text[i] < 0x80 && (std::isalpha(static_cast<int>(text[i])) || text[i] == U'_');
  };
  if (!isDigit(place) || !isDigit(place + 1)) return false;
  size_t first = place, end = place + 1;
  while (first > 0 && isDigit(first - 1)) --first;
  while (isDigit(end)) ++end;
  return end - first >= 5 && (end - place) % 3 == 1 && !isLetter(end) &&
         (first == 0 || (!isLetter(first - 1) && text[first - 1] != U'.'));
}

/// Sets one sign after the other and begins new lines where the room ends.
class Typesetter {
 public:
  Typesetter(const TextStyle& style, TextLayout& layout) : m_style(style), m_layout(layout) {
    m_layout.lines.push_back({});
  }

  void Add(const TextRun& run) {
    int color = -1;
    if (run.color) {
      color = static_cast<int>(m_layout.colors.size());
      m_layout.colors.push_back(*run.color);
    }
    const float size = run.size > 0 ? run.size : m_style.size;
    if (!run.icon.empty()) return AddIcon(run.icon, size, color);
    for (size_t i = 0; i < run.text.size(); ++i) {
      const char32_t c = run.text[i];
      if (c == U'\n') {
        EndLine(m_layout.signs.size(), m_layout.signs.size());
        m_before = 0;
        continue;
      }
      if (c == U'\r') continue;
      const char32_t shown = m_style.upper ? ToUpper(c) : c;
      const Font::Sign& sign = m_style.font->SignOf(shown, m_style.bold, !m_style.hasTags);
      if (sign.icon.empty()) {
        const bool hasGap = m_style.hasTags && HasGapBehind(run.text, i);  // without tags it is what somebody types
        const float spacing = (m_style.spacing + (hasGap ? kGap : 0)) * size;
        Push({sign.face, nullptr, sign.glyph, color, 0, size, sign.advance * size + spacing, sign.thickened}, shown);
      } else {
        AddIcon(sign.icon, size, color);
      }
    }
  }

  void Finish() {
    EndLine(m_layout.signs.size(), m_layout.signs.size());
    m_layout.lines.pop_back();
    float y = 0;
    for (TextLayout::Line& line : m_layout.lines) {
      float size = line.count ? 0 : m_style.size;
      for (size_t i = line.first; i < line.first + line.count; ++i) size = std::max(size, m_layout.signs[i].size);
      const float height = size * m_style.lineHeight;
      const float letters = (m_style.font->Ascent() + m_style.font->Descent()) * size;
      line.baseline = y + (height - letters) / 2 + m_style.font->Ascent() * size;
      y += height;
      m_layout.size.x = std::max(m_layout.size.x, line.width);
    }
    m_layout.size.y = y;
  }

 private:
  void AddIcon(const std::string& name, float size, int color) {
    const Icon* icon = Icon::Find(name);
    // Icons are higher than capitals, with a little room at their sides.
    if (icon) Push({nullptr, icon, 0, color, 0, size, icon->width * size * 1.1f + size * 0.22f, false}, U'\u4e00');
  }

  void Push(TextLayout::Sign sign, char32_t character) {
    const size_t place = m_layout.signs.size();
    if (m_before && MayBreak(m_before, character)) m_breakAt = place;
    sign.x = m_x;
    m_x += sign.advance;
    m_layout.signs.push_back(sign);
    m_isBlank.push_back(character == U' ');
    m_before = character;
    const bool overflows = m_style.maxWidth > 0 && character != U' ' && m_x > m_style.maxWidth + 0.01f;
    if (!overflows || place == m_layout.lines.back().first) return;
    // A word longer than the line breaks where the line ends.
    const size_t next = m_breakAt > m_layout.lines.back().first ? m_breakAt : place;
    size_t end = next;
    while (end > m_layout.lines.back().first && m_isBlank[end - 1]) --end;
    EndLine(end, next);
    m_layout.isWrapped = true;
  }

  /// The line holds the signs up to `end`; the next one begins at `next`.
  void EndLine(size_t end, size_t next) {
    TextLayout::Line& line = m_layout.lines.back();
    line.count = end - line.first;
    if (line.count) {
      const TextLayout::Sign& last = m_layout.signs[end - 1];
      line.width = last.x + last.advance - (last.face ? m_style.spacing * last.size : 0);
    }
    const float shift = next < m_layout.signs.size() ? m_layout.signs[next].x : m_x;
    for (size_t i = next; i < m_layout.signs.size(); ++i) m_layout.signs[i].x -= shift;
    m_x -= shift;
    m_layout.lines.push_back({next, 0, 0, 0});
    m_breakAt = 0;
  }

  const TextStyle& m_style;
  TextLayout& m_layout;
  std::vector<bool> m_isBlank;
  float m_x = 0;
  size_t m_breakAt = 0;
  char32_t m_before = 0;
};

}  // namespace

TextLayout TextLayout::Make(std::string_view text, const TextStyle& style) {
  TextLayout layout;
  Typesetter typesetter(style, layout);
  if (!style.icon.empty()) {
    typesetter.Add({{}, style.icon, {}, 0});
    if (!text.empty()) typesetter.Add({U"\u00a0\u00a0", {}, {}, 0});
  }
  if (style.hasTags) {
    for (const TextRun& run : ReadTags(text)) typesetter.Add(run);
  } else {
    typesetter.Add({FromUtf8(text), {}, {}, 0});
  }
  typesetter.Finish();
  return layout;
}
