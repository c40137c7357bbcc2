#pragma once
#include "engine/ui/paint.h"
#include "engine/ui/text_layout.h"
#include "engine/ui/widget_part.h"

/// A text on a widget, also on one that is a button or a panel. Signs in it: "\n"; `[#RRGGBB]` or `[#RRGGBBAA]` colours
/// what follows until the next one; `<#RRGGBB>` and `<color=...>` end with `</color>`, `<size=...>` with `</size>`;
/// `<sprite=N>` or `<sprite=name>` puts an icon. Broken signs show as text. With `tags="0"` the text stands as it is,
/// also where the font draws a character as an icon: the "$" of a price.
///
/// A text that is too wide for its widget and does not wrap is drawn smaller, in two lines if there is room for them.
class Label : public WidgetPart {
 public:
  const std::string& Text() const { return m_text; }
  void SetText(std::string text) { m_text = std::move(text); }
  /// As it is read, without signs and icons.
  std::string PlainText() const;
  const Color& GetColor() const { return m_color.from; }
  void SetColor(const Color& color) { m_color = color; }
  /// An icon before the text, by name.
  void SetIcon(std::string icon) { m_style.icon = std::move(icon); }

  // ---- Letters ----
  /// Their size in points.
  float FontSize() const { return m_style.size; }
  void SetFontSize(float points) { m_style.size = points; }
  /// The sprite kit's measure: 1 is the size of usual text there.
  void SetCharacterSize(float size) { SetFontSize(size * kCharacterSize); }
  /// Without one of its own: what all menus use at the moment, see Font::Current.
  const std::shared_ptr<::Font>& Font() const;
  void SetFont(std::shared_ptr<::Font> font) { m_style.font = std::move(font); }

  // ---- Room, in units of the kit: points or world units ----
  /// Lines wrap there; 0: where the widget ends, if it wraps at all.
  void SetMaxWidth(float width);
  /// Width and height of the text as it stands now.
  glm::vec2 MeasuredSize();
  /// How the text comes into its widget as that was last laid out.
  struct Fit {
    float size = 1;       ///< of the letters, as a share of the wanted size
    glm::vec2 beyond{0};  ///< so many points of it don't find room
  };
  Fit FindFit();

  void Describe(Members& m) override;
  glm::vec2 Measure(float maxWidth) override;
  bool Wraps() const override { return m_wraps; }
  void Draw(Painter& painter) override;

 private:
  static constexpr float kCharacterSize = 24;
  /// A text whose lines stand, and what for.
  struct Laid {
    std::string text;
    TextStyle style;
    TextLayout layout;
  };
  const TextLayout& Lay(Laid& laid, float maxWidth, float size) const;
  /// As it is wanted in a room of that width.
  const TextLayout& LayIn(float width);
  const TextLayout& FitInto(glm::vec2 room);
  /// For the letters, in points from the widget's left edge.
  struct Room {
    float left = 0;
    glm::vec2 size{0};
  };
  Room RoomIn(glm::vec2 widgetSize);

  std::string m_text;
  TextStyle m_style;
  Paint m_color{{0.91f, 0.929f, 0.957f, 1}};
  Align m_align = Align::Start;
  Align m_verticalAlign = Align::Center;
  float m_lean = 0;    // degrees
  float m_shadow = 0;  // how far down a dark copy lies, points
  bool m_wraps = false;

  Laid m_natural, m_wrapped, m_smaller;
};
