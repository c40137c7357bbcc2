#include "game/state/labels/globals_text.h"

#include <gtest/gtest.h>

#include "engine/core/date_time.h"
#include "engine/core/log.h"

namespace {

using Pieces = std::vector<std::string>;

TEST(GlobalsText, SplitsAndKeepsEmptyPieces) {
  struct {
    std::string_view text, separator;
    bool lowerCase;
    Pieces pieces;
  } const cases[] = {
      {"a, b ,c", ",", false, {"a", "b", "c"}},
      {",a,,b,", ",", false, {"", "a", "", "b", ""}},
      {"", ",", false, {""}},
      {"A|B c", "|", true, {"a", "b c"}},
      {"x|||y||||z", "|||", false, {"x", "y", "|z"}},
      {"aXbxc", "X", true, {"a", "bxc"}},
  };
  for (const auto& c : cases) EXPECT_EQ(Globals::Split(c.text, c.separator, c.lowerCase), c.pieces) << c.text;
  EXPECT_EQ(Globals::Split("a;b", ';'), (Pieces{"a", "b"}));
}

TEST(GlobalsText, ComparesWithoutCaseAndBlanks) {
  EXPECT_TRUE(Globals::Equals(" Gold", "gold "));
  EXPECT_FALSE(Globals::Equals("gold", "golden"));
  EXPECT_TRUE(Globals::Contains("My_ROBOT_1", " robot"));
  EXPECT_TRUE(Globals::StartsWith("Robot_1", "robot"));
  EXPECT_FALSE(Globals::StartsWith("Robot_1", "1"));
  EXPECT_TRUE(Globals::EndsWith("Robot_A ", "_a"));
  EXPECT_TRUE(Globals::EndsWith("x", " "));
}

TEST(GlobalsText, ABadNumberIsZeroAndOneLine) {
  static std::vector<std::string> lines;
  AddLogReader([](LogLevel, std::string_view line) { lines.emplace_back(line); });
  EXPECT_EQ(Globals::ConvertToInt(" -42 "), -42);
  EXPECT_EQ(Globals::ConvertToLong("9000000000"), 9'000'000'000);
  EXPECT_EQ(Globals::ConvertToFloat("1,000.5"), 1000.5f);
  EXPECT_EQ(Globals::ConvertToFloat("2,5"), 25);
  EXPECT_EQ(Globals::ConvertToDouble("-1.5e3"), -1500);
  EXPECT_TRUE(lines.empty());

  for (const char* text : {"", "4.0", "2147483648", "1,000", "12a"}) EXPECT_EQ(Globals::ConvertToInt(text), 0) << text;
  for (const char* text : {"abc", "1e39", "NaN"}) EXPECT_EQ(Globals::ConvertToFloat(text), 0) << text;
  EXPECT_EQ(Globals::ConvertToLong("x"), 0);
  EXPECT_EQ(Globals::ConvertToDouble("x"), 0);
  ASSERT_EQ(lines.size(), 10u);
  EXPECT_TRUE(lines[0].starts_with("Value is not integer. Error: ") && lines[0].ends_with(". Value : ")) << lines[0];
  EXPECT_TRUE(lines[5].starts_with("Value integer/float. Error:") && lines[5].ends_with(". Value : abc")) << lines[5];
}

TEST(GlobalsText, FindsAndReplacesInTexts) {
  const std::pair<const char*, int> numbers[] = {
      {"Pack_1200_coins", 1200}, {"x-5", 5}, {"none", 0}, {"99999999999", 0}};
  for (const auto& [text, number] : numbers) EXPECT_EQ(Globals::ExtractNumber(text), number) << text;

  EXPECT_EQ(Globals::ReplaceTextAt("0000", 2, "1"), "0010");
  EXPECT_EQ(Globals::ReplaceTextAt("0000", 0, "12"), "12000");
  EXPECT_EQ(Globals::ReplaceTextAt("0000", 3, ""), "000");
  for (int place : {-1, 4}) EXPECT_EQ(Globals::ReplaceTextAt("0000", place, "1"), "0000");

  EXPECT_TRUE(Globals::IsNullorEmpty("") && Globals::IsNullorEmpty("NULL"));
  EXPECT_FALSE(Globals::IsNullorEmpty(" ") || Globals::IsNullorEmpty("nul"));
}

TEST(GlobalsText, ReadsDatesWithTheMonthFirst) {
  EXPECT_EQ(Globals::ParseDateTime("12/31/2023 11:59:59 PM"), DateTime(2023, 12, 31, 23, 59, 59));
  EXPECT_EQ(Globals::ParseDateTime("2023-12-31 23:59:59"), DateTime(2023, 12, 31, 23, 59, 59));
  EXPECT_EQ(Globals::ParseDateTime("tomorrow"), DateTime(1970, 1, 1));
}

}  // namespace
