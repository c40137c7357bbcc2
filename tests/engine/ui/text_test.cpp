#include <gtest/gtest.h>

#include "engine/ui/font.h"
#include "engine/ui/text_layout.h"
#include "engine/ui/text_tags.h"
#include "engine/ui/utf8.h"

namespace {

/// Runs as "text{colour,size}" and "(icon)".
std::string Show(const std::vector<TextRun>& runs) {
  std::string shown;
  for (const TextRun& run : runs) {
    shown += run.icon.empty() ? ToUtf8(run.text) : "(" + run.icon + ")";
    if (run.color) shown += "{" + run.color->Text() + "}";
    if (run.size > 0) shown += "{" + std::to_string(static_cast<int>(run.size)) + "}";
  }
  return shown;
}

TEST(TextTags, AreReadOrStayAsText) {
  const std::pair<const char*, const char*> cases[] = {
      {"[#FF0000]red[#00FF0080]green", "red{#ff0000}green{#00ff0080}"},
      {"a<#FF0000>b</color>c", "ab{#ff0000}c"},
      {"<color=#FF0000>a<color=\"#00FF00\">b</color>c</color>d", "a{#ff0000}b{#00ff00}c{#ff0000}d"},
      {"<size=45>a</size><sprite=12>b", "a{45}(12)b"},
      {"1 < 2 > 0 [x] <b> <color=nonsense> <size=big> [#12] <color=#FF0000",
       "1 < 2 > 0 [x] <b> <color=nonsense> "
       "<size=big> [#12] <color=#FF0000"},
  };
  for (const auto& [text, runs] : cases) EXPECT_EQ(Show(ReadTags(text)), runs) << text;
  EXPECT_TRUE(ReadTags("<color=yellow>x").front().color) << "colours have names";
}

/// The lines that a text gets in a room of so many letters "m".
std::string Lines(std::string_view text, float letters) {
  TextStyle style;
  style.font = Font::Current();
  style.maxWidth = TextLayout::Make("m", style).size.x * letters;
  const TextLayout layout = TextLayout::Make(text, style);
  const std::u32string characters = FromUtf8(text);
  std::string lines;
  size_t breaks = 0;  // have no sign of their own
  for (const TextLayout::Line& line : layout.lines) {
    if (&line != layout.lines.data()) lines += "|";
    while (line.first + breaks < characters.size() && characters[line.first + breaks] == U'\n') ++breaks;
    lines += ToUtf8(characters.substr(line.first + breaks, line.count));
    EXPECT_LE(line.width, style.maxWidth + 0.1f) << text;
  }
  return lines;
}

TEST(TextLayout, BreaksLinesAsEachLanguageDoes) {
  EXPECT_EQ(Lines("mm mm mm", 5.5f), "mm mm|mm");
  EXPECT_EQ(Lines("mmmmmmm mm", 5), "mmmmm|mm mm") << "a long word breaks where the line ends";
  EXPECT_EQ(Lines("mm\nmm", 9), "mm|mm");
  EXPECT_EQ(Lines("机器人会，变强", 5.5f), "机器人|会，变强") << "no line begins with a comma";
  EXPECT_EQ(Lines("강화 몸통 강화", 6.5f), "강화 몸통|강화") << "Korean breaks at blanks";
  EXPECT_EQ(Lines("mm mm ?", 4.6f), "mm|mm ?") << "a French question mark stays with its word";
}

TEST(TextLayout, LongNumbersHaveGapsBetweenThousands) {
  const std::pair<const char*, const char*> cases[] = {{"1111", "1111"},
                                                       {"x 11111.", "x 11 111."},
                                                       {"1111111/11111", "1 111 111/11 111"},
                                                       {"0.11111 a11111 11111b", "0.11111 a11111 11111b"}};
  const TextStyle style{.font = Font::Current(), .size = 1};
  const float one = TextLayout::Make("1", style).signs[0].advance;
  for (const auto& [text, shown] : cases) {
    const std::vector<TextLayout::Sign> signs = TextLayout::Make(text, style).signs;
    std::string read;
    for (size_t i = 0; i < signs.size(); ++i) {
      read += text[i];
      if (text[i] == '1' && signs[i].advance > one + 0.01f) read += ' ';
    }
    EXPECT_EQ(read, shown);
  }
}

TEST(Fonts, DrawSingleCharactersAsIcons) {
  const auto font = LoadAsset<Font>("fonts/russian/menu_font/ta_menufont_agencynormal");
  ASSERT_TRUE(font);
  EXPECT_EQ(font->SignOf(U'£', false).icon, "coin");
  EXPECT_NE(font->SignOf(U'£', false, true).glyph, 0u);  // in a price
  EXPECT_NE(font->SignOf(U'Ж', true).glyph, 0u);
  EXPECT_TRUE(Font::Current()->SignOf(U'£', false).icon.empty());
}

TEST(TextLayout, CapitalsOfAllAlphabets) {
  std::u32string upper;
  for (const char32_t c : FromUtf8("später отмена ёж ß")) upper += ToUpper(c);
  EXPECT_EQ(ToUtf8(upper), "SPÄTER ОТМЕНА ЁЖ ß");
  EXPECT_EQ(ToUtf8(FromUtf8("a\xff\xc3z\xed\xa0\x80")), "a\ufffd\ufffdz\ufffd") << "broken bytes harm nothing";
}

}  // namespace
