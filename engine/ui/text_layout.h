#pragma once
#include <glm/vec2.hpp>
#include <memory>
#include <string>
#include <vector>

#include "engine/render/color.h"

class Font;
class FontFace;
struct Icon;

/// What decides where the letters of a text stand.
struct TextStyle {
  std::shared_ptr<Font> font;
  float size = 20;
  float spacing = 0;        // between letters, share of the size
  float lineHeight = 1.2f;  // share of the size
  float maxWidth = 0;       // lines wrap there; 0: they don't
  bool bold = false;
  bool upper = false;
  bool hasTags = true;
  std::string icon;  // drawn before the text
  bool operator==(const TextStyle&) const = default;
};

/// A text whose letters stand in their lines, in points from the upper left corner.
struct TextLayout {
  /// A letter, or an icon as high as one.
  struct Sign {
    const FontFace* face = nullptr;
    const Icon* icon = nullptr;
    uint32_t glyph = 0;
    int color = -1;  // in `colors`; -1: the text's own
    float x = 0;
    float size = 0;
    float advance = 0;
    bool thickened = false;
  };
  struct Line {
    size_t first = 0;  // in `signs`
    size_t count = 0;
    float width = 0;
    float baseline = 0;
  };

  static TextLayout Make(std::string_view text, const TextStyle& style);

  std::vector<Sign> signs;
  std::vector<Line> lines;
  std::vector<Color> colors;
  glm::vec2 size{0};
  bool isWrapped = false;  // a wider room would change it
};
