#include "engine/ui/label.h"

#include "engine/ui/canvas.h"
#include "engine/ui/font.h"
#include "engine/ui/icons.h"
#include "engine/ui/painter.h"
#include "engine/ui/text_tags.h"
#include "engine/ui/utf8.h"

static const auto s_class = RegisterComponent<Label>().Operation("SetText", &Label::SetText);

/// How many lines end without a blank: in the middle of a word, or between two Chinese signs.
static long CountTightBreaks(const TextLayout& layout) {
  long count = 0;
  for (size_t i = 1; i < layout.lines.size(); ++i) {
    const TextLayout::Line& before = layout.lines[i - 1];
    count += before.first + before.count == layout.lines[i].first;
  }
  return count;
}

void Label::Describe(Members& m) {
  m("text", m_text)("icon", m_style.icon)("color", m_color)("size", m_style.size)("bold", m_style.bold);
  m("upper", m_style.upper)("spacing", m_style.spacing)("lineheight", m_style.lineHeight)("font", m_style.font);
  m("textalign", m_align)("textvalign", m_verticalAlign)("wrap", m_wraps)("maxwidth", m_style.maxWidth);
  m("tags", m_style.hasTags)("textlean", m_lean)("shadow", m_shadow);
}

std::string Label::PlainText() const {
  if (!m_style.hasTags) return m_text;
  std::string text;
  for (const TextRun& run : ReadTags(m_text)) text += ToUtf8(run.text);
  return text;
}

const std::shared_ptr<::Font>& Label::Font() const { return m_style.font ? m_style.font : ::Font::Current(); }

void Label::SetMaxWidth(float width) { m_style.maxWidth = width / widget.UnitsPerPoint(); }

glm::vec2 Label::MeasuredSize() { return LayIn(0).size * widget.UnitsPerPoint(); }

const TextLayout& Label::Lay(Laid& laid, float maxWidth, float size) const {
  TextStyle style = m_style;
  style.font = Font();
  if (maxWidth > 0 && (style.maxWidth <= 0 || maxWidth < style.maxWidth)) style.maxWidth = maxWidth;
  style.size = size;
  if (laid.text == m_text && laid.style == style && !laid.layout.lines.empty()) return laid.layout;
  laid.layout = TextLayout::Make(m_text, style);
  if (m_align == Align::Center && laid.layout.isWrapped) {
    // Lines of even length, no single word in the last one.
    TextStyle narrower = style;
    const size_t lines = laid.layout.lines.size();
    for (float step = style.maxWidth / 4; step > 4; step /= 2) {
      narrower.maxWidth -= step;
      TextLayout even = TextLayout::Make(m_text, narrower);
      if (even.lines.size() > lines || CountTightBreaks(even) > CountTightBreaks(laid.layout)) {
        narrower.maxWidth += step;
      } else {
        laid.layout = std::move(even);
      }
    }
  }
  laid.text = m_text;
  laid.style = std::move(style);
  return laid.layout;
}

const TextLayout& Label::LayIn(float width) {
  const TextLayout& natural = Lay(m_natural, 0, m_style.size);
  return !m_wraps || width <= 0 || natural.size.x <= width ? natural : Lay(m_wrapped, width, m_style.size);
}

const TextLayout& Label::FitInto(glm::vec2 room) {
  const TextLayout& layout = LayIn(room.x);
  if (m_wraps || layout.size.x <= room.x + 0.5f || room.x <= 0) return layout;
  constexpr float kTwoLines = 0.72f, kSmallest = 0.5f;
  const float share = room.x / layout.size.x;
  if (share < kTwoLines && m_text.find(' ') != m_text.npos) {
    const TextLayout& folded = Lay(m_wrapped, room.x, m_style.size * kTwoLines);
    if (folded.size.x <= room.x && folded.size.y <= room.y) return folded;
  }
  return Lay(m_smaller, 0, m_style.size * std::max(kSmallest, share));
}

glm::vec2 Label::Measure(float maxWidth) {
  if (m_text.empty() && m_style.icon.empty()) return {0, 0};
  return LayIn(maxWidth).size;
}

Label::Room Label::RoomIn(glm::vec2 widgetSize) {
  const Insets& pad = widget.rules.pad;
  Room room{pad.left, widgetSize - glm::vec2(pad.left + pad.right, pad.top + pad.bottom)};
  if (!m_wraps && LayIn(0).size.x > room.size.x + 0.5f) {
    // A long word of some language: the margins go first, then the size of the letters.
    constexpr float kMargin = 6;
    const float given = std::max(0.0f, std::min(pad.left, pad.right) - kMargin);
    room.size.x += 2 * given;
    room.left -= given;
  }
  return room;
}

Label::Fit Label::FindFit() {
  if (m_text.empty()) return {};
  const glm::vec2 room = RoomIn(widget.Size()).size;
  const TextLayout& layout = FitInto(room);
  Fit fit;
  if (room.x > 0 && room.y > 0) fit.beyond = glm::max(layout.size - room, glm::vec2(0));
  for (const Laid* laid : {&m_wrapped, &m_smaller}) {
    if (&layout == &laid->layout) fit.size = laid->style.size / m_style.size;
  }
  return fit;
}

void Label::Draw(Painter& painter) {
  if (m_text.empty() && m_style.icon.empty()) return;
  const auto [side, room] = RoomIn(painter.Size());
  const TextLayout* layout = &FitInto(room);
  const auto start = [](Align align, float free) {
    return align == Align::Center ? free / 2 : align == Align::End ? free : 0;
  };
  const float top = widget.rules.pad.top + start(m_verticalAlign, room.y - layout->size.y);
  const auto draw = [&](float down, const Color* all) {
    for (const TextLayout::Line& line : layout->lines) {
      const float left = side + start(m_align, room.x - line.width);
      for (size_t i = line.first; i < line.first + line.count; ++i) {
        const TextLayout::Sign& sign = layout->signs[i];
        const glm::vec2 pen(left + sign.x, top + line.baseline + down);
        if (sign.icon) {
          // Capitals are 0.71 high: the icon's middle lies in theirs.
          const float height = sign.size * 1.1f;
          const Color tint{1, 1, 1, m_color.from.a};
          const float x = pen.x + (sign.advance - sign.icon->width * height) / 2;
          const Color& letters = m_color.from;
          // On a light button the icon gets a dark rim, like the letters beside it.
          if (!all && letters.r + letters.g + letters.b < 0.75f) {
            const float rim = height * 0.11f;
            painter.Draw(*sign.icon,
                         {x - rim, pen.y - sign.size * 0.355f - height / 2 - rim, sign.icon->width * height + 2 * rim,
                          height + 2 * rim},
                         Color{0.09f, 0.05f, 0.02f, 0.85f * letters.a});
          }
          painter.Draw(*sign.icon, {x, pen.y - sign.size * 0.355f - height / 2, sign.icon->width * height, height},
                       all ? *all : tint);
        } else if (sign.face) {
          const Color* color = all ? all : sign.color >= 0 ? &layout->colors[static_cast<size_t>(sign.color)] : nullptr;
          painter.Draw(Painter::Letter{sign.face, sign.glyph, sign.size, sign.thickened}, pen,
                       color ? *color : m_color.from, color ? *color : m_color.to, m_lean);
        }
      }
    }
  };
  if (m_shadow > 0) {
    const Color dark{0, 0, 0, 0.55f * m_color.from.a};
    draw(m_shadow, &dark);
  }
  draw(0, nullptr);
}
