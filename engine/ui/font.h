#pragma once
#include <array>
#include <unordered_map>
#include <vector>

#include "engine/content/asset.h"

class FontFace;

/// The letters of one kind of text, from a file below content/fonts: faces for regular and bold letters, more of them
/// for signs that these lack (Chinese, stars, arrows), and single characters that are drawn as icons.
class Font final : public Asset {
 public:
  /// One character as this font draws it: a letter of a face, or an icon.
  struct Sign {
    const FontFace* face = nullptr;
    uint32_t glyph = 0;
    float advance = 0;       // share of the size
    bool thickened = false;  // the face has no bold letters
    std::string icon;
  };

  static std::shared_ptr<Font> Read(const AssetFile& file);
  /// `isPlain`: never an icon.
  const Sign& SignOf(char32_t character, bool bold, bool isPlain = false) const;
  /// Of the letters above and below the line, as a share of the size; the same for all faces, so that lines keep their
  /// height in every language.
  float Ascent() const { return m_ascent; }
  float Descent() const { return m_descent; }

  /// What texts use that name no font of their own. It may change at any time, e.g. with the language.
  static const std::shared_ptr<Font>& Current();
  static void SetCurrent(std::shared_ptr<Font> font);

 private:
  std::array<std::vector<std::shared_ptr<const FontFace>>, 2> m_faces;  // regular, bold
  std::unordered_map<char32_t, std::string> m_icons;
  mutable std::array<std::unordered_map<char32_t, Sign>, 4> m_signs;  // bold ones, and from 2 on plain ones
  float m_spacing = 1;  // the room that letters take, as a share of what their face gives them
  float m_ascent = 0.93f;
  float m_descent = 0.24f;
};
