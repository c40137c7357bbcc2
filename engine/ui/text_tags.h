#pragma once
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "engine/render/color.h"

/// A stretch of text that looks alike, or an icon in its place.
struct TextRun {
  std::u32string text;
  std::string icon;
  std::optional<Color> color;
  float size = 0;  // in points; 0: as the text has it
};

/// Takes the signs out of a text, see Label. What is no sign, or a broken one, stays as text.
std::vector<TextRun> ReadTags(std::string_view text);
