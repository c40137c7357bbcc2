#include "game/state/save/custom_player_pref.h"

#include <gtest/gtest.h>
#include <sys/wait.h>
#include <unistd.h>

#include "engine/core/log.h"
#include "engine/storage/data_folder.h"
#include "engine/storage/files.h"
#include "engine/storage/preferences.h"
#include "game/state/globals.h"
#include "game/state/save/save_cipher.h"
#include "game/state/upper_game.h"
#include "game/utils/json_value.h"
#include "game/utils/qv_json_helper.h"

namespace {

using namespace CustomPlayerPref;

Preferences& Plain() { return Preferences::Shared(); }

/// Runs one life of the game to its end, before this process has opened the save.
void Live(void (*life)()) {
  DataFolder();  // is the same for both
  const pid_t process = fork();
  if (process == 0) {
    LoadAllGameData();
    life();
    _exit(Plain().Save() ? 0 : 1);
  }
  int status = -1;
  waitpid(process, &status, 0);
  ASSERT_EQ(status, 0);
}

/// What the server gives back of an exported save.
JsonValue Downloaded(const std::map<std::string, std::string>& save) {
  return JsonValue::Parse(QVJsonHelper::Serialize(save));
}

TEST(CustomPlayerPref, ValuesOutliveTheGameAndNobodyReadsThemInTheFile) {
  Live([] {
    SetInt("USER_COIN", -1234567, true);
    SetFloat("music_volume", 0.8125f, true);
    SetString("USER_NAME", "Größter Bösewicht", false);
  });
  std::string bytes;
  for (const auto& file : std::filesystem::recursive_directory_iterator(DataFolder())) {
    if (file.is_regular_file()) bytes += ReadFile(file.path()).value_or("");
  }
  EXPECT_NE(bytes.find("USER_COIN"), bytes.npos) << "in the list for the server";
  for (const char* secret : {"1234567", "0.8125", "wicht", "USER_NAME"}) EXPECT_EQ(bytes.find(secret), bytes.npos);

  LoadAllGameData();
  EXPECT_EQ(GetInt("USER_COIN"), -1234567);
  EXPECT_EQ(GetFloat("music_volume"), 0.8125f);
  EXPECT_EQ(GetString("USER_NAME"), "Größter Bösewicht");
}

TEST(CustomPlayerPref, WritesOnlyWhatChanges) {
  LoadAllGameData();
  const int before = ChangeCount();
  SetInt("a", 0, true);
  SetString("b", "", true);
  EXPECT_FALSE(HasKey("a"));
  EXPECT_FALSE(HasKey("b"));
  EXPECT_EQ(ChangeCount(), before);
  EXPECT_EQ(Plain().GetString("PrefIntKeys"), "a") << "listed all the same";

  for (int i = 0; i < 2; ++i) {
    SetInt("a", 5, true);
    SetFloat("c", 1 / 3.0f, true);  // has more digits than the save keeps
    EXPECT_EQ(ChangeCount(), before + 2);
  }
  SetInt("d", 1, true);
  EXPECT_EQ(Plain().GetString("PrefIntKeys"), "a~d");
  DeleteKey("a");
  EXPECT_EQ(GetInt("a"), 0);
  EXPECT_EQ(Plain().GetString("PrefIntKeys"), "a~d");
}

TEST(CustomPlayerPref, ListsAValueBesideTheOthersAlsoBeforeTheGameHasLoaded) {
  Plain().SetString("PrefIntKeys", "a~b");
  SetInt("c", 1, true);
  EXPECT_EQ(Plain().GetString("PrefIntKeys"), "a~b~c");
}

TEST(CustomPlayerPref, ReadsWhatItCanAndSaysNothingOfTheRest) {
  static std::string log;
  AddLogReader([](LogLevel, std::string_view line) { log += line; });
  SetString("text", std::string("no\0number", 9), false);
  EXPECT_EQ(GetString("text"), "nonumber");
  EXPECT_EQ(GetInt("text"), 0);
  EXPECT_EQ(GetFloat("text"), 0);
  SetFloat("half", 0.5f, false);
  EXPECT_EQ(GetInt("half"), 0);
  EXPECT_EQ(GetString("half"), "0.5");

  const std::string name = Utility::Encrypt_Aes("broken");
  const std::string noUtf8 = Utility::Encrypt_Aes("\xff\xfe secret");
  for (const std::string& entry : {std::string("secret, no Base64!"), std::string("c2VjcmV0"), noUtf8}) {
    Plain().SetString(name, entry);
    EXPECT_EQ(GetString("broken"), "") << entry;
    EXPECT_EQ(GetInt("broken"), 0) << entry;
  }
  for (const char* secret : {"secret", "c2VjcmV0", "number"}) EXPECT_EQ(log.find(secret), log.npos) << log;
}

TEST(CustomPlayerPref, KeepsTheFormOfNumbersAndCiphers) {
  const std::pair<float, const char*> floats[] = {{0.5f, "0.5"},        {0.0001f, "0.0001"},
                                                  {1234567, "1234567"}, {12345678, "1.234568E+07"},
                                                  {0.00001f, "1E-05"},  {-2, "-2"}};
  for (const auto& [value, text] : floats) EXPECT_EQ(FloatText(value), text);
  const std::pair<int, int> sizes[] = {{0, 0}, {1, 24}, {16, 24}, {17, 44}};  // bytes and Base64 digits
  for (const auto& [bytes, digits] : sizes) {
    const std::string text(bytes, 'x');
    EXPECT_EQ(Utility::Encrypt_Aes(text).size(), digits);
    EXPECT_EQ(Utility::Decrypt_Aes(Utility::Encrypt_Aes(text)), text);
  }
}

TEST(CustomPlayerPref, TheWholeSaveGoesToAnotherDeviceAndBack) {
  LoadAllGameData();
  SetInt("LegalInfo", 1, false);
  SetInt("coins", 7, true);
  SetFloat("volume", 0.5f, true);
  SetString("robot", "a \"b\"\\\n", true);
  std::map<std::string, std::string> save = GetPlayerPrefDictList();
  EXPECT_FALSE(save.contains("~S_Key_LAST_SAVED_TIME")) << "the server's clock does not run";
  UpperGame::GetServerTimeInSeconds = [] { return int64_t{1'700'000'000}; };
  save = GetPlayerPrefDictList();
  const std::map<std::string, std::string> expected = {
      {"~F_volume", "0.5"}, {"~I_coins", "7"}, {"~S_Key_LAST_SAVED_TIME", "1700000000"}, {"~S_robot", "a \"b\"\\\n"}};
  EXPECT_EQ(save, expected);
  EXPECT_EQ(Globals::LastTimeInSeconds, 1'700'000'000);
  const std::string json = GetPlayerPrefJSON("game", "me", 3);

  int replaced = 0;
  OnSaveReplaced.Add([&] { ++replaced; });
  for (bool asJson : {false, true}) {
    EXPECT_EQ(DeleteAllGameData(), eResponse::SUCESS);
    EXPECT_EQ(GetInt("coins"), 0);
    EXPECT_EQ(GetInt("LegalInfo"), 1);
    EXPECT_TRUE(Plain().HasKey("PrefIntKeys"));
    EXPECT_EQ(Plain().GetString("PrefIntKeys"), "");
    SetInt("of another player", 1, true);
    EXPECT_TRUE(asJson ? LoadPlayerPrefFromJSON(json) : LoadPlayerPrefFromDictList(Downloaded(save)));
    EXPECT_EQ(GetPlayerPrefDictList(), expected);
    EXPECT_EQ(GetInt("LegalInfo"), 1);
  }
  EXPECT_EQ(replaced, 2);
  EXPECT_EQ(ChangeCount(), 0) << "since the last document";
}

TEST(CustomPlayerPref, ABadSaveFromTheServerChangesNothing) {
  LoadAllGameData();
  SetInt("coins", 7, true);
  SetInt("LegalInfo", 1, false);
  OnSaveReplaced.Add([] { ADD_FAILURE(); });
  const char* maps[] = {
      "null",
      "[1]",
      "{}",
      R"({"~S_version":"1.0", "~I_gold":"many", "~I":"1", "~X_coins":"1"})",
      R"({"~S_Key_LAST_SAVED_TIME":"1700000000", "~I_coins":{}})",
  };
  for (const char* map : maps) EXPECT_FALSE(LoadPlayerPrefFromDictList(JsonValue::Parse(map))) << map;
  const char* documents[] = {
      "",
      R"({"int":[{"Key":"coins", "Value":1})",
      R"({"int":[{"Key":"coins", "Value":1},{"Key":"gold", "Value":"many"}]})",
      R"({"GameId":"game", "int":{}})",
  };
  for (const char* document : documents) EXPECT_FALSE(LoadPlayerPrefFromJSON(document)) << document;
  EXPECT_EQ(GetInt("coins"), 7);
  EXPECT_EQ(Plain().GetString("PrefIntKeys"), "coins");

  // The import fails when it has already deleted the old save and written a part of the new one.
  AddLogReader([](LogLevel, std::string_view line) {
    if (line.starts_with("Load server Data: ~I_last")) throw std::runtime_error("no memory");
  });
  EXPECT_FALSE(LoadPlayerPrefFromDictList(JsonValue::Parse(R"({"~I_LegalInfo":"5", "~I_new":"5", "~I_last":"5"})")));
  EXPECT_EQ(GetInt("coins"), 7);
  EXPECT_EQ(GetInt("LegalInfo"), 1);
  EXPECT_FALSE(HasKey("new"));
  EXPECT_EQ(Plain().GetString("PrefIntKeys"), "coins");
}

TEST(CustomPlayerPref, TakesTheGoodEntriesOfAMap) {
  LoadAllGameData();
  const JsonValue map = JsonValue::Parse(
      R"({"~I_a":" 5 ", "~I_b":7, "~F_c":"(1,000.5) ", "~F_d":1e3, "~S_e":null, "~S_f":2.5, "~S_version":"1",)"
      R"("~I_g":"x"})");
  EXPECT_TRUE(LoadPlayerPrefFromDictList(map));
  EXPECT_EQ(GetInt("a"), 5);
  EXPECT_EQ(GetInt("b"), 7);
  EXPECT_EQ(GetFloat("c"), -1000.5f);
  EXPECT_EQ(GetFloat("d"), 1000);
  EXPECT_EQ(GetString("e"), "");
  EXPECT_EQ(GetString("f"), "2.5");
  EXPECT_FALSE(HasKey("version"));
  EXPECT_FALSE(HasKey("g"));

  EXPECT_EQ(GetPrefKeyForGameSync_IntVal(map, "a"), 5);
  EXPECT_EQ(GetPrefKeyForGameSync_IntVal(map, "g"), 0);
  EXPECT_EQ(GetPrefKeyForGameSync_IntVal({}, "a"), 0);
  EXPECT_EQ(GetPrefKeyForGameSync_FloatVal(map, "c"), -1000.5f);
  EXPECT_EQ(GetPrefKeyForGameSync_StringVal(map, "missing"), "");
}

TEST(CustomPlayerPref, FindsSingleValuesOfADocument) {
  const JsonValue document = JsonValue::Parse(
      R"({"int":[{"Key":"a", "Value":5}], "float":[{"Key":"a", "Value":0.5}], "string":[{"Key":"a", "Value":"x"}]})");
  EXPECT_EQ(ReturnValueFromJSON(document, "a", 0), "5");
  EXPECT_EQ(ReturnValueFromJSON(document, "a", 1), "0.5");
  EXPECT_EQ(ReturnValueFromJSON(document, "a", 2), "x");
  SetChangeCount(3);
  EXPECT_EQ(ReturnValueFromJSON(document, "b", 2), "");
  EXPECT_EQ(ReturnValueFromJSON({}, "a", 7), "");
  EXPECT_EQ(ChangeCount(), 0);
}

void MakeOldSave() {
  Plain().SetString("PrefIntKeys", "coins~cash~offer_1");
  Plain().SetString("PrefFloatKeys", "volume");
  Plain().SetString("PrefStringKeys", "robot");
  Plain().SetInt("coins", 7);
  Plain().SetInt("cash", 3);
  Plain().SetFloat("volume", 0.5f);
  Plain().SetString("robot", "Vantor");
}

TEST(CustomPlayerPref, EncryptsAnOldSaveEvenWhenItWasCutOff) {
  MakeOldSave();
  // An earlier start has moved the first name.
  SetInt("coins", 7, false);
  Plain().DeleteKey("coins");

  LoadAllGameData();
  EXPECT_EQ(GetInt("coins"), 7);
  EXPECT_EQ(GetInt("cash"), 3);
  EXPECT_EQ(GetFloat("volume"), 0.5f);
  EXPECT_EQ(GetString("robot"), "Vantor");
  for (const char* name : {"coins", "cash", "volume", "robot"}) EXPECT_FALSE(Plain().HasKey(name)) << name;
  EXPECT_EQ(Plain().GetString("PrefIntKeys"), "coins~cash") << "without offers";
  EXPECT_EQ(Plain().GetInt("EncryptApply"), 1);

  Plain().SetInt("cash", 100);
  LoadAllGameData();
  EXPECT_EQ(GetInt("cash"), 3) << "only once";
}

TEST(CustomPlayerPref, LeavesASaveThatIsAlreadyEncrypted) {
  MakeOldSave();
  SetString("DID", "device", false);
  LoadAllGameData();
  EXPECT_EQ(GetInt("coins"), 0);
  EXPECT_FALSE(HasKey("DID"));
  EXPECT_EQ(Plain().GetInt("EncryptApply"), 1);
}

}  // namespace
