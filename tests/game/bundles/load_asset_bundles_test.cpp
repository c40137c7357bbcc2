// The older downloader as a whole: the list of bundles, their way into the cache, and what goes wrong on it.
#include "game/bundles/load_asset_bundles.h"

#include <gtest/gtest.h>

#include "engine/core/clock.h"
#include "engine/core/object.h"
#include "engine/core/world.h"
#include "engine/storage/data_folder.h"
#include "game/bundles/ab_config.h"
#include "game/bundles/ab_download_manager.h"
#include "game/bundles/ab_utility.h"
#include "game/bundles/native_video.h"
#include "game/utils/qv_android_native_manager.h"
#include "tests/game/assets/make_bundle.h"
#include "tests/game/bundles/file_server.h"

namespace {

using enum ABUISTATE;
using Strings = std::vector<std::string>;

const std::string kList = "GET /Android/xmlDefinitions/1_0_0/AssetsVersions.xml";
const std::string kMenu = "GET /Android/AB/menu/3/menu.ab3d";
const std::string kArenas = "GET /Android/AB/arenas/1/arenas.ab3d";
const std::string kRobots = "GET /Android/AB/robots/2/robots.ab3d";

/// A server with three bundles, of which players need two, and a device that has none.
class Bundles : public testing::Test {
 protected:
  Bundles() {
    ABConfig::buildFor = BUILDTYPE::BUILDTYPE_WITHAB;
    QVAndroidNativeManager::Initilize();
    MakeBundle(m_folder / "Android/AB/menu/3/menu.ab3d", {{"ABAI/list.txt", "one\ntwo"}});
    MakeBundle(m_folder / "Android/AB/arenas/1/arenas.ab3d", {{"scenes/hall.xml", "<Scene/>"}});
    MakeBundle(m_folder / "Android/AB/robots/2/robots.ab3d", {{"robots/a.txt", "a"}});
    // Two bundles may be of one type.
    WriteList(Entry("menu", "AB_MENUPREFABS", "YES", "3") + Entry("arenas", "AB_MENUPREFABS", "YES", "1") +
              Entry("robots", "ab_robots1", "NO", "2"));
    LoadAssetBundles::OnStateChanged.Add([this](ABUISTATE state) {
      if (m_states.empty() || m_states.back() != state) m_states.push_back(state);
    });
  }

  static std::string Entry(const std::string& name, const char* type, const char* essential, const char* version) {
    static int s_last = 0;
    return fmt::format(
        "<B{0}><Name>{1}</Name><Type>{2}</Type><Essential>{3}</Essential><Version>{4}</Version>"
        "<SceneList>hall</SceneList></B{0}>",
        ++s_last, name, type, essential, version);
  }
  void WriteList(const std::string& entries) {
    WriteFile(m_folder / "Android/xmlDefinitions/1_0_0/AssetsVersions.xml",
              "<Root><Asset_Bundles>" + entries + "</Asset_Bundles></Root>");
  }

  void StartGame() {
    if (m_manager) m_manager->object->DestroyNow();
    m_states.clear();
    server.TakeRequests();
    Object* host = Object::Make("downloader");
    m_loader = host->Add<LoadAssetBundles>();
    m_loader->testWithLocalAssetBundles = m_isLocal;
    m_loader->localAssetBundlePath_Device = "file://" + m_folder.native() + "/";
    m_loader->httpServerPath_Editor = server.Address();
    m_manager = host->Add<ABDownloadManager>();
    m_manager->Initialize();
  }
  void RunUntil(const std::function<bool()>& isOver) {
    const auto deadline = std::chrono::steady_clock::now() + std::chrono::seconds(30);
    while (!isOver() && std::chrono::steady_clock::now() < deadline) {
      World::Get().RunFrame(1.0 / 30);
      std::this_thread::sleep_for(std::chrono::milliseconds(1));
    }
    ASSERT_TRUE(isOver());
  }
  void RunUntilComplete() {
    RunUntil([this] { return m_loader->isDownloadCompleted(); });
    RunUntil([this] { return m_manager->CurrentState() == ABDownloadManager::ABDM_STATE::MAX; });
  }
  bool IsLoaded(const char* name) const { return ABUtility::HasKey(std::string("AB_") + name); }

  const std::filesystem::path m_folder = DataFolder().parent_path() / "100% local";
  FileServer server{m_folder};
  bool m_isLocal = false;
  Ref<LoadAssetBundles> m_loader;
  Ref<ABDownloadManager> m_manager;
  std::vector<ABUISTATE> m_states;
};

TEST_F(Bundles, ComeOnceAndStay) {
  StartGame();
  EXPECT_FALSE(m_loader->isDownloadCompleted());
  RunUntilComplete();
  EXPECT_EQ(m_states, (std::vector{ABUISTATE_VERIFYING, ABUISTATE_DOWNLOADING, ABUISTATE_COMPLETED}));
  EXPECT_EQ(server.TakeRequests(), (Strings{kList, kMenu, kArenas, kList}));
  EXPECT_EQ(ABUtility::GetIntPlayerPrefs("AB_menu"), 3);
  EXPECT_FALSE(IsLoaded("robots"));

  StartGame();
  RunUntilComplete();
  EXPECT_EQ(m_states, (std::vector{ABUISTATE_VERIFYING, ABUISTATE_CACHING, ABUISTATE_COMPLETED}));
  EXPECT_EQ(server.TakeRequests(), Strings{kList}) << "only behind the game";

  m_manager->AddDownloadDLC(eAssetBundleType::AB_ROBOTS1);
  m_manager->DownloadDLCs();
  RunUntilComplete();
  EXPECT_EQ(server.TakeRequests(), Strings{kRobots});
  EXPECT_TRUE(IsLoaded("robots"));
}

TEST_F(Bundles, ComeFromAFolderOrAsFilesToo) {
  for (const auto& [isLocal, isResumable] : {std::pair(true, false), {true, true}, {false, true}}) {
    SCOPED_TRACE(fmt::format("{} {}", isLocal, isResumable));
    m_isLocal = isLocal;
    ABConfig::bEnableResumeFunctionality = isResumable;
    ABUtility::CleanCache();
    ABUtility::DeleteAllKeys();
    StartGame();
    RunUntilComplete();
    EXPECT_TRUE(IsLoaded("menu") && IsLoaded("arenas"));
    EXPECT_EQ(server.TakeRequests().empty(), isLocal);
    if (isResumable) EXPECT_TRUE(std::filesystem::is_empty(ABUtility::GetLocalABDirPath())) << "they are in the cache";
    StartGame();
    RunUntilComplete();
    EXPECT_EQ(m_states[1], ABUISTATE_CACHING);
  }
}

TEST_F(Bundles, WaitUntilTheServerIsBack) {
  ABConfig::NetCheckWebAddress = server.Address() + "here";
  WriteFile(m_folder / "here", "yes");
  const auto fails = [this] { return m_loader->UISTATE() == ABUISTATE_ERROR; };
  server.isDown = true;
  StartGame();
  RunUntil(fails);
  server.TakeRequests();
  const double start = Time::Real();
  size_t questions = 0;
  RunUntil([&] { return (questions += server.TakeRequests().size()) >= 3; });
  EXPECT_GE(Time::Real() - start, 3 * 1.5);
  server.isDown = false;
  RunUntilComplete();

  ABUtility::CleanCache();
  const auto bundle = m_folder / "Android/AB/menu/3/menu.ab3d", away = m_folder / "away";
  std::filesystem::rename(bundle, away);
  StartGame();
  RunUntil(fails);
  std::filesystem::rename(away, bundle);
  RunUntilComplete();
}

TEST_F(Bundles, ThatAreBrokenComeTwiceAndThenTellIt) {
  ABConfig::bEnableResumeFunctionality = true;
  WriteFile(m_folder / "Android/AB/menu/3/menu.ab3d", "no archive");
  StartGame();
  RunUntil([this] { return m_loader->UISTATE() == ABUISTATE_ERROR; });
  const Strings requests = server.TakeRequests();
  EXPECT_EQ(std::count(requests.begin(), requests.end(), kMenu), 2);
  EXPECT_FALSE(IsLoaded("menu"));
}

TEST_F(Bundles, NeedAListThatIsStored) {
  const auto folder = DataFolder() / "AssetsVersions";
  WriteFile(folder, "in the folder's place");
  StartGame();
  RunUntil([this] { return m_loader->UISTATE() == ABUISTATE_ERROR; });
  EXPECT_EQ(ABUtility::GetStringPlayerPrefs("/AssetsVersions.xml"), "");
  std::filesystem::remove(folder);
  RunUntilComplete();

  const auto list = m_folder / "Android/xmlDefinitions/1_0_0/AssetsVersions.xml";
  const std::string text = ReadFile(list).value();
  for (const std::string& broken : {std::string("<html><body>Log in to this Wi-Fi</body></html>"),
                                    text.substr(0, text.size() / 2)}) {
    WriteFile(list, broken);
    std::filesystem::remove_all(folder);
    StartGame();
    RunUntil([this] { return m_loader->UISTATE() == ABUISTATE_ERROR; });
    EXPECT_EQ(server.TakeRequests(), Strings{kList}) << broken;
    WriteFile(list, text);
    RunUntilComplete();
  }

  WriteFile(folder / "AssetsVersions.xml", "<Root");
  StartGame();
  RunUntilComplete();
  EXPECT_EQ(server.TakeRequests(), (Strings{kList, kList})) << "once for the broken one, once behind the game";
}

TEST_F(Bundles, ComeAgainWhenTheCacheIsDamaged) {
  for (const bool isResumable : {false, true}) {
    ABConfig::bEnableResumeFunctionality = isResumable;
    ABUtility::CleanCache();
    ABUtility::DeleteAllKeys();
    StartGame();
    RunUntilComplete();
    for (const auto& entry :
         std::filesystem::recursive_directory_iterator(DataFolder() / "AssetBundleCache/files/menu")) {
      WriteFile(entry.path(), "damaged");
    }
    StartGame();
    RunUntilComplete();
    const Strings requests = server.TakeRequests();
    EXPECT_EQ(std::count(requests.begin(), requests.end(), kMenu), 1) << isResumable;
    EXPECT_EQ(std::count(m_states.begin(), m_states.end(), ABUISTATE_DOWNLOADING), 1) << "the player sees progress";
  }
}

TEST_F(Bundles, GoOnAfterTheyWereCancelled) {
  for (const bool isResumable : {false, true}) {
    ABConfig::bEnableResumeFunctionality = isResumable;
    ABUtility::CleanCache();
    ABUtility::DeleteAllKeys();
    StartGame();
    RunUntil([this] { return m_loader->CURRENTABDOWNLOADNAME() == "menu"; });
    m_manager->CancelDownload();
    for (int i = 0; i < 30; ++i) World::Get().RunFrame(1.0 / 30);
    EXPECT_EQ(m_loader->GetCurrentState(), LOADABSTATE::NONE);
    EXPECT_FALSE(IsLoaded("arenas"));
    m_manager->RetryDownload();
    RunUntilComplete();
    EXPECT_TRUE(IsLoaded("menu") && IsLoaded("arenas"));
  }
}

TEST_F(Bundles, LeadNowhereElse) {
  WriteList(Entry("../x", "AB_SCENES", "YES", "1") + Entry(".", "AB_SCENES", "YES", "1") +
            Entry("a/b", "AB_SCENES", "YES", "1") + Entry("new", "AB_SCENES", "YES", "soon") +
            Entry("menu", "unheard of", "YES", " 3 "));
  StartGame();
  RunUntilComplete();
  ASSERT_EQ(m_manager->m_localABList.size(), 1u);
  EXPECT_EQ(m_manager->m_localABList[0]->BundleType, eAssetBundleType::NONE);
  EXPECT_TRUE(IsLoaded("menu"));
}

TEST_F(Bundles, AreNoneInThisBuild) {
  ABConfig::buildFor = BUILDTYPE::BUILDTYPE_WITHOUTAB;
  StartGame();
  EXPECT_EQ(m_states, std::vector{ABUISTATE_COMPLETED}) << "within the call";
  RunUntilComplete();
  EXPECT_TRUE(server.TakeRequests().empty());
}

TEST_F(Bundles, WaitForTheEndOfTheVideo) {
  JavaClass(NativeVideo::kView).Method("show", [](JavaObject, std::string) {});
  StartGame();
  RunUntil([this] { return m_loader->DownloadComplete(); });
  EXPECT_TRUE(NativeVideo::Instance().isVideoPlaying());
  World::Get().RunFrame(1.0 / 30);
  EXPECT_FALSE(m_loader->isDownloadCompleted());
  m_loader->object->Call("VideoFinished");
  RunUntilComplete();
}

}  // namespace
