#pragma once
#include "engine/ui/paint.h"
#include "engine/ui/widget_part.h"

struct TextLayout;

/// A text on a widget. Signs in it: "\n"; `[#RRGGBB]` or `[#RRGGBBAA]` colour until the next one; `<#RRGGBB>` and
/// `<color=...>` until `</color>`; `<size=...>` until `</size>`; `<sprite=N>` or `<sprite=name>` puts an icon. Broken
/// signs show as text.
class Label : public WidgetPart {
 public:
  const std::string& Text() const { return m_text; }
  void SetText(std::string text);
  /// The text as it is read, without signs.
  std::string PlainText() const;
  const Color& GetColor() const { return m_color.from; }
  void SetColor(const Color& color) { m_color = color; }

  // ---- Size ----
  /// Height of the letters in points.
  float FontSize() const { return m_size; }
  void SetFontSize(float points);
  /// The sprite kit's measure: 1 is the size of a usual text there.
  float CharacterSize() const { return m_size / kCharacterSize; }
  void SetCharacterSize(float size) { SetFontSize(size * kCharacterSize); }
  /// Room between letters: 1 is as the font has it.
  float CharacterSpacing() const { return 1 + m_spacing; }
  void SetCharacterSpacing(float factor);
  /// Lines wrap there; 0: they don't. In units of the kit.
  void SetMaxWidth(float width);
  /// Width and height of the text as it stands, in units of the kit.
  glm::vec2 MeasuredSize();

  /// The name of a font family, see fonts.h. Empty: the current one of all menus.
  const std::string& Font() const { return m_font; }
  void SetFont(std::string font);

  void Describe(Members& m) override;
  glm::vec2 Measure(float maxWidth) override;
  void Draw(Painter& painter) override;

 private:
  static constexpr float kCharacterSize = 24;

  std::string m_text;
  std::string m_icon;  // drawn before the text
  std::string m_font;
  Paint m_color;
  float m_size = 20;
  float m_spacing = 0;  // share of the size
  float m_maxWidth = 0;
  float m_lineHeight = 1.2f;
  Align m_align = Align::Start;
  Align m_verticalAlign = Align::Middle;
  bool m_bold = false;
  bool m_upper = false;
  bool m_wraps = false;
  bool m_tags = true;
  std::shared_ptr<const TextLayout> m_layout;
};
