#include "game/menu/texts/text_sources.h"

#include <gtest/gtest.h>

#include "engine/core/log.h"
#include "game/state/utility_tables.h"
#include "tests/engine/content/content_pack.h"

namespace {

TEST(TextSources, BecomeOneTableForEachLanguage) {
  std::string errors;
  AddLogReader([&](LogLevel level, std::string_view line) {
    if (level == LogLevel::Error) errors += std::string(line) + "\n";
  });
  ContentPack pack;
  pack.Write("texts/test.txt",
             "# A topic\n"
             "test_short | One | Uno | Uno | Un | Eins~0.8\n"
             "test_long\n"
             "  | A sentence.\n"
             "  | Una frase.\n"
             "test_same = II\n"
             "  | too much\n"
             "no key here\n");

  const auto has = [](const char* table, const char* line) {
    return Utility::GetFileData(table).value_or("").find(line) != std::string::npos;
  };
  EXPECT_TRUE(has("localization/german.txt", "\ntest_short~Eins~0.8\n"));
  EXPECT_TRUE(has("localization/koriean.txt", "\ntest_short~One\n")) << "English in place of a missing translation";
  EXPECT_TRUE(has("localization/spanish.txt", "\ntest_long~Una frase.\n"));
  EXPECT_TRUE(has("localization/russian.txt", "\ntest_same~II"));
  EXPECT_EQ(errors,
            "texts/test.txt:7: this text belongs to no key or language\n"
            "texts/test.txt:8: expected a key with \"|\" or \"=\" behind it\n");
}

}  // namespace
