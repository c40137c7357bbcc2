#include "game/experiments/ab_testing_manager.h"

#include <gtest/gtest.h>

#include "game/loading/upper_start.h"
#include "game/state/utility_tables.h"
#include "tests/engine/content/content_pack.h"

namespace {

constexpr const char* kFolder = "HalvaneGamesData/game_variable_api_files/cdn_files_android/";
bool s_isMapThere = false;

TEST(Experiments, ReplaceTablesAndVariables) {
  ContentPack pack;
  const auto write = [&pack](const char* name, const char* text) { pack.Write(std::string(kFolder) + name, text); };
  write("ABtesting/ABTestingConfig.txt",
        "#No,prices.txt\r\n"
        "  \r\n"
        " Prices , prices.txt \r\n"
        "Later,prices.txt\r\n"
        "Itself,ABtesting/ABTestingConfig.txt\r\n"
        " #Odd,odd.txt,more\r\n"
        "Variables,Gamevariables/gamevariables.json");
  write("Gamevariables/gamevariables.json", "{broken");
  write("variables_b.json",
        R"([{"_Key": "Bonus", "_Value": "5"}, {"_Key": "Bonus", "_Value": "6"}, {"_Key": "LIMIT", "_Value": ""}])");
  write("prices.txt", "usual");
  write("prices_b.txt", "cheap");
  const auto read = [](const char* name) { return Utility::GetFileData(name).value_or("none"); };
  EXPECT_EQ(read("prices.txt"), "usual");

  UpperStart::StartABTests();
  const auto& tests = ABTestingManager::Instance();
  ASSERT_EQ(tests.ConfigData().size(), 5u);
  EXPECT_EQ(tests.ConfigData()[3]._Key, "#Odd");
  EXPECT_EQ(read("prices.txt"), "usual") << "the remote configuration is not there yet";
  ABTestingManager::GetFilePathForExperiment = [](const std::string& experiment) -> std::string {
    if (!s_isMapThere) return "";
    if (experiment == "Variables") return "variables_b.json";
    return experiment == "Prices" ? "prices_b.txt" : "missing.txt";
  };
  EXPECT_EQ(read("prices.txt"), "usual");
  UpperStart::ReadABTests();
  EXPECT_EQ(tests.GetGameVariables("Bonus"), "");
  s_isMapThere = true;
  EXPECT_EQ(read("prices.txt"), "cheap");
  EXPECT_EQ(read("Prices.txt"), "usual") << "the letter case counts";
  EXPECT_EQ(read("odd.txt"), "none") << "a missing table has no stand-in";

  UpperStart::ReadABTests();
  EXPECT_EQ(Utility::GetVariableValue("Bonus"), "5");
  s_isMapThere = false;
  UpperStart::ReadABTests();
  EXPECT_EQ(Utility::GetVariableValue("Bonus"), "5") << "one game goes on by the same numbers";
}

}  // namespace
