/*
 * Checks where game variables and data tables come from: the build, the device's stored copies, or
 * the service. The fixture writes a small build of its own, and Restart plays the next start of
 * the game, with preferences and files kept. Tests change the services' database or, for exact
 * control of the answer, point the game to the service below, then restart and read through
 * PluginsManager. Downloads go on over several frames after the start, so their results have to be
 * waited for.
 */
#include <httplib.h>

#include "engine/content/content_files.h"
#include "engine/net/network.h"
#include "engine/storage/database.h"
#include "engine/storage/encoding.h"
#include "engine/storage/files.h"
#include "game/plugins/game_balancing/game_balancing_plugin.h"
#include "game/plugins/game_balancing/game_variable_api.h"
#include "game/plugins/qv_plugins_manager.h"
#include "game/utils/project_manager.h"
#include "game/utils/qv_player_pref.h"
#include "services/encryption.h"
#include "services/service.h"
#include "tests/game/plugins/plugin_test.h"

namespace {

// A game-variable service whose every answer is up to the test.
std::string s_answer;
// The parameters of the last request, which show what the device believes it has.
httplib::Params s_asked;
const Service s_service([](const ServiceHost& host) {
  host.http.Get("/test/game-variables", [](const httplib::Request& request, httplib::Response& response) {
    s_asked = request.params;
    response.set_content(s_answer, "text/plain");
  });
});

class GameBalancingTest : public PluginTest {
 protected:
  GameBalancingTest() {
    // What the build would have, beside its own tables.
    const auto built = DataFolder() / "pack/HalvaneGamesData/game_variable_api_files";
    // The byte order mark, the spaces and the line end tell the two ways of reading apart: as text
    // they are cut off, as bytes they stay.
    WriteFile(built / "cdn_files/test/common.txt", "\xEF\xBB\xBF  of the build \r\n");
    WriteFile(built / "cdn_files/test/platform.txt", "common");
    // The same name in the Android folder must win over the common one: "phone", not "common".
    WriteFile(built / "cdn_files_android/test/platform.txt", "phone");
    WriteFile(built / "cdn_files/test/secret.txt", ToBase64(EncryptForGame("secret")));
    ContentFiles::AddPack(DataFolder() / "pack");
  }
  /// As after the end of the game.
  void Restart() {
    // There is no manager before the first start. The document is static and would outlive the
    // manager, so it is dropped by hand; otherwise the new start would find the old variables in
    // memory.
    if (auto* manager = QVPluginsManager::Instance()) manager->object->DestroyNow();
    GameVariableAPI::jsonSchema.reset();
    QVPluginsManager::Initialize();
    Initialize();
  }
  void Initialize() {
    bool isOver = false;
    // The language has a space and brackets, so that a request shows whether it gets through an
    // address unharmed.
    GameBalancingPlugin::Initialize(
        "Chinese (traditional)", true, [&] { isOver = true; }, true);
    RunFramesUntil([&] { return isOver; });
  }
  template <class... Values>
  void ChangeServices(std::string_view statement, const Values&... values) {
    Database(DataFolder() / "services.db").Run(statement, values...);
  }
  // A missing value reads as "nothing", which keeps the comparisons below to plain strings. A test
  // must not use that word as a real value.
  std::string Variable(const std::string& name) { return PluginsManager::GetVariableValue(name).value_or("nothing"); }
  std::string Table(const std::string& name) { return PluginsManager::GetFileData(name).value_or("nothing"); }
};

TEST_F(GameBalancingTest, ReadsTheBuildWithoutANetwork) {
  SetNetworkReachability(Reachability::None);
  EXPECT_EQ(Table("test/common.txt"), "of the build") << "even before the start";
  EXPECT_EQ(Variable("QV_COUNTRY_SERVER_REFRESH_DAYS"), "nothing");
  QVPluginsManager::Initialize();
  bool isOver = false;
  GameBalancingPlugin::Initialize(
      "English", true, [&] { isOver = true; }, true);
  EXPECT_TRUE(isOver) << "at once";
  EXPECT_TRUE(GameBalancingPlugin::IsInitialized());

  struct Case {
    const char* name;
    bool isEncrypted;
    std::optional<std::string> text;
  };
  // Names are found whatever their case, but need their ending. Reading plain text as encrypted
  // gives no value rather than garbage.
  for (const Case& test : {Case{"test/common.txt", false, "of the build"},
                           Case{"Test/Common.TXT", false, "of the build"}, Case{"test/platform.txt", false, "phone"},
                           Case{"test/secret.txt", true, "secret"}, Case{"test/common.txt", true, std::nullopt},
                           Case{"test/none.txt", false, std::nullopt}, Case{"test/common", false, std::nullopt}}) {
    EXPECT_EQ(PluginsManager::GetFileData(test.name, test.isEncrypted), test.text) << test.name;
    // Starts with a text that no case expects. Where no value is due, this still proves that the
    // callback was called, and before the function returned.
    std::optional<std::string> later = "no answer";
    GameBalancingPlugin::GetFileData_Asynchronous(
        test.name, [&](auto text) { later = text; }, test.isEncrypted);
    EXPECT_EQ(later, test.text) << test.name;
  }
  EXPECT_EQ(PluginsManager::GetFileData_Bytes("test/common.txt"), "\xEF\xBB\xBF  of the build \r\n");

  // A variable that is missing gives 0 as an int, or the default that the caller passes.
  EXPECT_GT(PluginsManager::GetVariableValue<int>("QV_COUNTRY_SERVER_REFRESH_DAYS"), 0);
  EXPECT_EQ(PluginsManager::GetVariableValue<int>("test"), 0);
  EXPECT_EQ(GameBalancingPlugin::GetVariableValue("test", 5.5), 5.5);
}

TEST_F(GameBalancingTest, KeepsWhatTheServiceHasChanged) {
  // The service now has one variable and one newer table that the build lacks. The table is marked
  // as required, so play should wait for it.
  ChangeServices("INSERT INTO game_variables VALUES ('test', '12')");
  ChangeServices("INSERT INTO data_files (name, content, required) VALUES ('test/common.txt', 'newer', 1)");
  Restart();
  EXPECT_EQ(PluginsManager::GetVariableValue<int>("test"), 12);
  EXPECT_NE(Variable("QV_COUNTRY_SERVER_REFRESH_DAYS"), "nothing");
  EXPECT_EQ(Table("test/common.txt"), "of the build") << "until the download ends";
  EXPECT_FALSE(GameBalancingPlugin::IsAllRequiredFilesDownload());
  RunFramesUntil([] { return GameBalancingPlugin::IsAllRequiredFilesDownload(); });
  EXPECT_EQ(Table("test/common.txt"), "newer");
  // The build's own text stays readable after a newer one has replaced it for normal reads.
  EXPECT_EQ(GameBalancingPlugin::GetDefaultFileData("test/common.txt"), "of the build");

  std::optional<bool> isChanged;
  const auto ask = [&] {
    // Without this the answer to the question before would end the wait at once.
    isChanged.reset();
    GameBalancingPlugin::IsAnyRequiredFileChangeOnServer([&](bool changed) { isChanged = changed; });
    RunFramesUntil([&] { return isChanged.has_value(); });
    return *isChanged;
  };
  EXPECT_FALSE(ask());
  ChangeServices("UPDATE data_files SET content = 'newest'");
  EXPECT_TRUE(ask());
  EXPECT_EQ(Table("test/common.txt"), "newer") << "a question changes nothing";

  // From here on there is no service, so what is read must come from the device.
  SetNetworkReachability(Reachability::None);
  Restart();
  EXPECT_EQ(Variable("test"), "12");
  EXPECT_EQ(Table("test/common.txt"), "newer");
  EXPECT_TRUE(GameBalancingPlugin::IsAllRequiredFilesDownload());

  // A stored version other than the running one means that the game was updated. The downloaded
  // table is then given up for the build's, even though no network is there to fetch it again.
  QVPlayerPref::SetString("qv_plugin_build_version", "of an older build");
  Restart();
  EXPECT_TRUE(PluginsManager::isBuildVersionChanged);
  EXPECT_EQ(Table("test/common.txt"), "of the build");
}

TEST_F(GameBalancingTest, TakesOnlyGoodAnswers) {
  struct Case {
    std::string answer;
    const char* variable;          // after this answer,
    const char* versionAndCohort;  // and in the next request
  };
  const auto document = [](const char* json) { return ToBase64(EncryptForGame(json)); };
  // The rows build on each other, as the device keeps what an earlier row left. An answer that
  // can't be read or has an error status changes nothing. One without a status is taken: version
  // 13 replaces 12.5, and its missing cohort sets 5 back to 0. The last row has a list where a map
  // belongs, and its version 14 is not asked for later.
  const std::vector<Case> cases = {
      {"no Base64!", "nothing", "0 0"},
      {document("[1]"), "nothing", "0 0"},
      {document(R"({"status":"error","gameVariableVersion":3,"gameVariables":{"test":1}})"), "nothing", "0 0"},
      {document(R"({"status":"OK","gameVariableVersion":12.5,"cohortId":5,"gameVariables":{"test":true}})"), "True",
       "12.5 5"},
      {document(R"({"gameVariableVersion":13})"), "True", "13 0"},  // without variables: the device keeps its own
      {"", "True", "13 0"},
      {document(R"({"gameVariableVersion":14,"gameVariables":["test"]})"), "nothing", "13 0"},
  };
  QVPluginsManager::Initialize();
  ProjectManager::GetInstance()->gameVariableApiUrl = std::string(kServicesHost) + "/test/game-variables";
  for (const Case& test : cases) {
    s_answer = test.answer;
    Restart();
    EXPECT_EQ(Variable("test"), test.variable) << test.answer;
    // A second start with an empty answer, which changes nothing on the device. Its request shows
    // the version and cohort that were kept from the answer before.
    s_answer.clear();
    Restart();
    const auto asked = [](const char* field) { return s_asked.find(field)->second; };
    EXPECT_EQ(asked("gameVariableVersion") + " " + asked("cohortId"), test.versionAndCohort) << test.answer;
    EXPECT_EQ(asked("language"), "Chinese (traditional)");
    EXPECT_EQ(asked("isNewsFeedRequired"), "true");
  }
}

TEST_F(GameBalancingTest, UnpacksWhatItDownloads) {
  // Name, and whether it is encrypted, compressed, sent as raw bytes, needed before play.
  const std::vector<std::tuple<std::string, int, int, int, int>> tables = {
      {"test/plain.txt", 0, 0, 0, 0},          {"test/compressed.txt", 0, 1, 0, 0},
      {"test/compressed_raw.txt", 0, 1, 1, 0}, {"test/encrypted.txt", 1, 0, 0, 1},
      {"test/encrypted_raw.txt", 1, 0, 1, 1},  {"test/both.txt", 1, 1, 0, 1},
      {"test/both_raw.txt", 1, 1, 1, 1},       {"../outside.txt", 0, 0, 0, 0},
      {"test/platform.txt", 0, 0, 0, 0},
  };
  for (const auto& [name, encrypted, compressed, inBytes, required] : tables) {
    // The values fill the columns in their order. Each table has its own name as content, so it
    // can be checked after unpacking without a list of texts; only the platform table is empty.
    ChangeServices("INSERT INTO data_files VALUES (?, ?, ?, ?, ?, ?)", name, name == "test/platform.txt" ? "" : name,
                   encrypted, compressed, inBytes, required);
  }
  std::vector<std::string> downloads;
  GameBalancingPlugin::OnFileDownloadComplete.Add([&](const std::string& name) { downloads.push_back(name); });
  GameBalancingPlugin::OnAllRequiredFilesDownloadComplete.Add([&] { downloads.push_back("all required"); });
  Restart();
  const auto mark = [](const std::string& name) { return QVPlayerPref::GetString(name + "_local_md5"); };
  // Seven tables arrive, and "all required" makes eight. The path that leads outside and the empty
  // table raise no event, so the end of the empty one is seen by its mark "0".
  RunFramesUntil([&] { return downloads.size() == 8 && mark("test/platform.txt") == "0"; });
  // Four tables are required, and they stand behind others in the list. Index 4 therefore shows
  // that they are downloaded first and announced before the optional ones.
  EXPECT_EQ(downloads[4], "all required");
  for (const auto& table : tables) {
    const std::string& name = std::get<0>(table);
    if (name.starts_with("test/") && name != "test/platform.txt") EXPECT_EQ(Table(name), name);
  }
  EXPECT_EQ(Table("test/platform.txt"), "phone") << "an empty download is none";
  // A name that leads out of the folder must leave neither a mark nor a file.
  EXPECT_EQ(mark("../outside.txt"), "");
  EXPECT_FALSE(std::filesystem::exists(Util::CombinePersistancePath("outside.txt")));

  const auto before = GameVariableAPI::jsonSchema;
  Initialize();
  EXPECT_EQ(GameVariableAPI::jsonSchema, before) << "after a failed download only the next start asks again";
}

/// A build with tables of its own. The services read the content when they begin, so it stands before them.
struct OwnBuild {
  OwnBuild() {
    setenv("ROBOT_BOXING_CONTENT", (DataFolder() / "content").c_str(), 1);
    const auto built = DataFolder() / "content/HalvaneGamesData";
    // The game's address leads to this test's service, while the document below is the one that
    // the build carries. Both of its tables have the mark "2".
    WriteFile(built / "qv_plugins_config_info/qv_game_info.json",
              R"({"gameIdAndroid":"test","gameVariableApiUrl":"http://services.localhost/test/game-variables"})");
    WriteFile(built / "game_variable_api_files/game_variable_android.txt",
              ToBase64(EncryptForGame(R"({"files":[{"name":"a.txt","md5":"2"},{"name":"b.txt","md5":"2"}]})")));
  }
};
// Bases are constructed in the order they are listed. OwnBuild has to stay first, or the content
// would be written after the services have read it.
class PluginsOfOwnBuild : public OwnBuild, public PluginTest {};

TEST_F(PluginsOfOwnBuild, NeedNoDownloadOfTheirTables) {
  // Against the build's marks "a.txt" is the same, 2 and 2, and "b.txt" differs, 3 and 2. So only
  // the second counts as changed, though neither was ever downloaded.
  s_answer = ToBase64(EncryptForGame(R"({"files":[{"name":"a.txt","md5":"2"},{"name":"b.txt","md5":"3"}]})"));
  QVPluginsManager::Initialize();
  // No callback is given here, so the wait looks at the plugin's state instead.
  GameBalancingPlugin::Initialize("English", true, {}, true);
  RunFramesUntil([] { return GameBalancingPlugin::IsInitialized(); });
  EXPECT_FALSE(GameBalancingPlugin::IsFileChangeOnServer("a.txt"));
  EXPECT_TRUE(GameBalancingPlugin::IsFileChangeOnServer("b.txt"));
}

}  // namespace
