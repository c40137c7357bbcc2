/*
 * Compares the reader's results for small texts with what they should hold. Tables are flattened
 * to one string by Shown, so that a whole table fits in one comparison; key and value lines are
 * checked through an Entry and through the map of a whole text.
 */
#include "game/plugins/game_update/csv_file_reader.h"

#include <fmt/ranges.h>
#include <gtest/gtest.h>

namespace {

/// "a|b" for each row.
std::string Shown(const CSVFileReader::Table& table) {
  std::string rows;
  // A row without cells and a row with one empty cell look the same here: both give "[]".
  for (const auto& row : table) rows += fmt::format("[{}]", fmt::join(row, "|"));
  return rows;
}

TEST(CSVFileReader, ReadsTables) {
  // A comma at the end of a line opens another empty cell if a line break follows, but not at the
  // end of the text. Quotes inside a cell stay in it, yet still shield a comma.
  const std::pair<const char*, const char*> cases[] = {
      {"a,b,c\n1,2", "[a|b|c][1|2]"},
      {R"("x,y",z)", "[x,y|z]"},
      {R"("say ""hi""",2)", R"([say "hi"|2])"},
      {R"("""abc""",x)", R"(["abc"|x])"},
      {R"("",x)", R"(["|x])"},
      {"a,b,\n", "[a|b|]"},
      {"a,b,", "[a|b]"},
      {",", "[]"},
      {"a\n\nb", "[a][][b]"},
      {"\"l1\nl2\",x\ny", "[l1\nl2|x][y]"},
      {R"(ab"cd,e"f,g)", R"([ab"cd,e"f|g])"},
      {R"(a,"b)", R"([a|"b])"},
      {"", ""},
  };
  for (const auto& [text, rows] : cases) EXPECT_EQ(Shown(CSVFileReader::ReadCSV(text)), rows) << text;
  EXPECT_EQ(Shown(CSVFileReader::ReadI2CSV("A[*]B[ln]C")), "[A|B][C]");
  EXPECT_EQ(Shown(CSVFileReader::ReadI2CSV("")), "[]");
}

TEST(CSVFileReader, ReadsListsOfValues) {
  CSVFileReader::Entry entry;
  // In a raw string the backslash and n are two plain characters: this is the written form of a
  // line break, which reads back as \r\n.
  ASSERT_TRUE(CSVFileReader::TextAsset_ReadLine(R"(Title = Hello<\n>World // shown on top)", entry));
  EXPECT_EQ(entry.key + "=" + entry.value + "/" + entry.comment, "Title=Hello\r\nWorld/shown on top");
  // The backslash becomes the separator of the key, while the slash that was there is dropped.
  ASSERT_TRUE(CSVFileReader::TextAsset_ReadLine(R"([Menu]Main\Play/Start = Go)", entry));
  EXPECT_EQ(entry.termType + ":" + entry.key, "Menu:Main/PlayStart");
  const std::map<std::string, std::string> expected = {{"a", "2"}, {"web", "http:"}};
  // Lines without "=", without a value or without a key are skipped. A later "a" replaces the
  // earlier one, and "//" starts a comment even inside an address.
  EXPECT_EQ(CSVFileReader::ReadTextAsset("a = 1\r\nnothing\rb =\n = c\nweb = http://there\na=2"), expected);
  EXPECT_EQ(CSVFileReader::EncodeString("a\r\nb\rc\n"), "a<\\n>b<\\n>c<\\n>");
}

}  // namespace
