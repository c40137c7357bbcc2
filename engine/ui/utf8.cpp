#include "engine/ui/utf8.h"

#include <wctype.h>

#include <clocale>

std::u32string FromUtf8(std::string_view text) {
  std::u32string characters;
  characters.reserve(text.size());
  for (size_t i = 0; i < text.size();) {
    const auto first = static_cast<unsigned char>(text[i++]);
    const int more = first < 0x80 ? 0 : first >= 0xf0 && first < 0xf8 ? 3 : first >= 0xe0 ? 2 : first >= 0xc0 ? 1 : -1;
    if (more == 0) {
      characters += first;
      continue;
    }
    char32_t character = more < 0 || first >= 0xf8 ? 0 : first & (0x3f >> more);
    int read = 0;
    while (read < more && i < text.size() && (text[i] & 0xc0) == 0x80) {
      character = character << 6 | (static_cast<unsigned char>(text[i++]) & 0x3f);
      ++read;
    }
    constexpr char32_t kLowest[] = {0, 0x80, 0x800, 0x10000};
    const bool isSound = more > 0 && first < 0xf8 && read == more && character >= kLowest[more] &&
                         character <= 0x10ffff && (character < 0xd800 || character > 0xdfff);
    characters += isSound ? character : U'\ufffd';
  }
  return characters;
}

std::string ToUtf8(std::u32string_view text) {
  std::string bytes;
  for (const char32_t c : text) {
    if (c < 0x80) {
      bytes += static_cast<char>(c);
      continue;
    }
    const int more = c < 0x800 ? 1 : c < 0x10000 ? 2 : 3;
    constexpr unsigned char kFirst[] = {0, 0xc0, 0xe0, 0xf0};
    bytes += static_cast<char>(kFirst[more] | c >> (6 * more));
    for (int i = more - 1; i >= 0; --i) bytes += static_cast<char>(0x80 | (c >> (6 * i) & 0x3f));
  }
  return bytes;
}

static locale_t AllLetters() {
  static const locale_t all = newlocale(LC_CTYPE_MASK, "C.UTF-8", nullptr);
  return all;
}

char32_t ToUpper(char32_t letter) {
  return AllLetters() ? static_cast<char32_t>(towupper_l(static_cast<wint_t>(letter), AllLetters())) : letter;
}

char32_t ToLower(char32_t letter) {
  return AllLetters() ? static_cast<char32_t>(towlower_l(static_cast<wint_t>(letter), AllLetters())) : letter;
}
