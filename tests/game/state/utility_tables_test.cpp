#include "game/state/utility_tables.h"

#include <gtest/gtest.h>

#include "game/state/upper_game.h"

namespace {

TEST(Tables, AreReadThroughExperiments) {
  static constexpr const char* kTable = "localization/english.txt";
  const auto own = Utility::GetFileData(kTable);
  ASSERT_TRUE(own && own->find("\nhead_btn_text~Head") != std::string::npos);
  EXPECT_FALSE(Utility::GetFileData("localization/unknown.txt"));

  UpperGame::GetExperimentPath = [](const std::string& path) { return path == kTable ? "missing.txt" : std::string(); };
  EXPECT_EQ(Utility::GetFileData(kTable), own) << "the tests have not begun";
  UpperGame::IsABTestingInitialized = [] { return true; };
  EXPECT_FALSE(Utility::GetFileData(kTable)) << "the ordinary table is no way out";
  EXPECT_EQ(Utility::GetFileData(kTable, true), own);

  EXPECT_EQ(Utility::GetVariableValue("PRICE"), "");
  UpperGame::GetExperimentVariable = [](const std::string& key) { return key == "PRICE" ? "5" : std::string(); };
  EXPECT_EQ(Utility::GetVariableValue("PRICE"), "5");
}

}  // namespace
