/*
 * Checks the life of the plugins' central object: its single start, its survival of scene changes,
 * and the events it passes on. Pauses, deep links and build changes reach the game through static
 * events of PluginsManager, so handlers can be added before the object exists. The remaining tests
 * cover the data that a new build clears, the backup for testers, and the messages that come from
 * the phone's side.
 */
#include "device/dialogs.h"
#include "device/native_library.h"
#include "device/permissions.h"
#include "engine/app/platform.h"
#include "game/plugins/qv_plugins_manager.h"
#include "game/utils/android_permission_util.h"
#include "game/utils/android_util.h"
#include "game/utils/qv_player_pref.h"
#include "game/utils/util.h"
#include "tests/game/plugins/plugin_test.h"

namespace {

TEST(PluginsManager, StartsOnceAndLivesThroughScenes) {
  EXPECT_THROW(PluginsManager::GetQVPluginManager(), std::runtime_error);
  QVPluginsManager* manager = QVPluginsManager::Initialize();
  EXPECT_EQ(QVPluginsManager::Initialize(), manager);
  EXPECT_EQ(QVPluginsManager::GetQVPluginManager(), manager);
  EXPECT_EQ(PluginsManager::GetQVPluginManager(), FindObject("QVPluginManager"));
  EXPECT_TRUE(PluginsManager::hasInitilized);
  EXPECT_FALSE(PluginsManager::gameId.empty());
  World::Get().EndScene(World::kCurrent);
  EXPECT_EQ(QVPluginsManager::Instance(), manager);

  std::string told;
  // Quitting is reported as a last pause, which explains the second "paused". At that point
  // IsApplicationQuit must still be false; it turns true only afterwards.
  PluginsManager::OnApplicationPaused.Add([&](bool isPaused) {
    told += isPaused ? "paused " : "back ";
    EXPECT_FALSE(PluginsManager::IsApplicationQuit);
  });
  World::Get().RunFrame(1.0 / 30);
  World::Get().Pause(true);
  World::Get().Pause(false);
  World::Get().Quit();
  EXPECT_EQ(told, "paused back paused ");
  EXPECT_TRUE(PluginsManager::IsApplicationQuit);
}

TEST(PluginsManager, TellsOfLinksThatOpenTheGame) {
  std::string links;
  PluginsManager::onDeepLinkActivated.Add([&](const std::string& link) { links += link + " "; });
  // Nobody passes on a link that arrives before the start. It is kept and delivered by Initialize,
  // ahead of later ones.
  Platform::OpenLink("game://first");
  EXPECT_EQ(links, "");
  QVPluginsManager::Initialize();
  Platform::OpenLink("game://second");
  EXPECT_EQ(links, "game://first game://second ");
}

TEST(PluginsManager, ClearsTheDataOfTheOldBuild) {
  const std::string table = Util::CombinePersistancePath("CDN_Files/table.txt");
  const auto restart = [] {
    // Initialize returns an existing manager as it is, so the old one has to go at once for the
    // stored build version to be compared again.
    if (auto* manager = QVPluginsManager::Instance()) manager->object->DestroyNow();
    QVPluginsManager::Initialize();
    return PluginsManager::isBuildVersionChanged;
  };
  EXPECT_TRUE(restart()) << "the first start counts as a new build";
  Util::WriteFile(table, "text", false);
  EXPECT_FALSE(restart());
  EXPECT_TRUE(Util::IsFileExist(table));

  QVPlayerPref::SetString("qv_plugin_build_version", "0.9");
  QVPlayerPref::SetFloat("local_game_variable_version", 3);
  std::string versionWhileClearing;
  // Handlers run before the new version is stored, so they can still read which build the old data
  // came from, here "0.9".
  PluginsManager::onBuildVersionChanged.Add(
      [&] { versionWhileClearing = QVPlayerPref::GetString("qv_plugin_build_version"); });
  EXPECT_TRUE(restart());
  EXPECT_FALSE(Util::IsFileExist(table));
  EXPECT_EQ(QVPlayerPref::GetFloat("local_game_variable_version"), 0);
  EXPECT_EQ(versionWhileClearing, "0.9");
}

TEST(PluginsManager, BacksUpDataOnlyWhenATesterAsks) {
  QVPluginsManager::Initialize();
  // The backup is switched on by a file in external storage, and the permission is granted before
  // that file is written. Without the file the backup returns an empty path.
  Permissions::Set(AndroidPermissionUtil::PERMISSION_WRITE_EXTERNAL_STORAGE, true);
  Util::WriteFile(Util::CombinePersistancePath("CDN_Files/table.txt"), "text", false);
  EXPECT_EQ(PluginsManager::BackupQVPluginsData(), "");
  Util::WriteFileInExternal_Android("QVPluginsConfig.txt", "qvpluginsdatabackup");
  const std::string folder = PluginsManager::BackupQVPluginsData();
  EXPECT_EQ(Util::ReadFile(folder + "/CSharpData/CDN_Files/table.txt"), "text");
}

TEST(PluginsManager, HandsOnWhatThePhoneSays) {
  QVPluginsManager::Initialize();
  DialogButton pressed = DialogButton::NONE;
  Dialogs().AnswerWith(DialogButton::NEGATIVE);
  AndroidUtil::ShowNativeDialog("Quit?", "Yes", "No", "", [&](DialogButton button) { pressed = button; });
  std::string link;
  PluginsManager::onDeepLinkActivated.Add([&](const std::string& url) { link = url; });
  // Calls the object by method name with a string, and the link ends in the same event as one
  // opened through Platform.
  FindObject("QVPluginManager")->Call("onDeepLinkActivated", std::string("game://gift"));
  EXPECT_EQ(link, "game://gift");
  // Six seconds of frames leave time for the dialog's answer to arrive and for the Player_Data
  // event to be sent to the native library.
  for (int i = 0; i < 6 * 30; ++i) World::Get().RunFrame(1.0 / 30);
  EXPECT_EQ(pressed, DialogButton::NEGATIVE);
  const auto& calls = NativeLibrary::Calls();
  EXPECT_TRUE(std::any_of(calls.begin(), calls.end(), [](const NativeLibrary::Call& call) {
    return call.operation == "_SendEvent" && call.arguments[0] == "Player_Data";
  }));
}

}  // namespace
