// The screens of the older downloader, from their scenes to the menu.
#include <gtest/gtest.h>

#include "device/native_library.h"
#include "engine/app/input_events.h"
#include "engine/core/world.h"
#include "engine/scene/scenes.h"
#include "engine/storage/data_folder.h"
#include "engine/ui/controls/button.h"
#include "game/bundles/ab_config.h"
#include "game/bundles/ab_utility.h"
#include "game/loading/ab_download_ui.h"
#include "tests/game/assets/make_bundle.h"
#include "tests/game/bundles/file_server.h"

namespace {

using enum ABUISTATE;

void RunUntil(const std::function<bool()>& isOver) {
  for (int i = 0; i < 3000 && !isOver(); ++i) {
    World::Get().RunFrame(1.0 / 30);
    std::this_thread::sleep_for(std::chrono::milliseconds(1));
  }
  ASSERT_TRUE(isOver());
}
void GoTo(const char* scene) {
  Scenes::Load(scene);
  RunUntil([scene] { return Scenes::CurrentName() == scene; });
}
void RunUntilIn(const char* scene) {
  RunUntil([scene] { return Scenes::CurrentName() == scene; });
}
void PressBack() {
  for (const auto kind : {InputEvent::Kind::KeyDown, InputEvent::Kind::KeyUp}) {
    QueueInputEvent({.kind = kind, .text = "Escape"});
    World::Get().RunFrame(1.0 / 30);
  }
}

TEST(ABDownload, LeadsToTheLogoSceneAtOnce) {
  for (const char* scene : {"ABDownloadScene", "ABDownloadDemoScene"}) {
    GoTo(scene);
    RunUntilIn("Video_Logo");
  }
}

TEST(ABDownload, TellsProgressAndErrors) {
  for (const auto& [percent, text] :
       std::map<float, const char*>{{0, ""}, {0.5f, ".5"}, {45.678f, "45.68"}, {100, "100"}}) {
    EXPECT_EQ(ABDownloadUI::PercentText(percent), text);
  }
  ABConfig::buildFor = BUILDTYPE::BUILDTYPE_WITHAB;
  ABConfig::fAutoRetryTime = 1000;
  GoTo("ABDownloadScene");
  const auto popup = []() -> std::string {
    const Object* title = FindObject("popup_header_text");
    return title ? title->Get<Label>()->Text() + (FindObject("yes_button") ? " ?" : "") : "";
  };
  const std::string failed = "Download stopped", leaves = "Leave the game? ?";
  RunUntil([&] { return popup() == failed; });  // this device has no folder with bundles
  PressBack();
  EXPECT_EQ(popup(), leaves);
  LoadAssetBundles::OnStateChanged(ABUISTATE_ERROR);
  EXPECT_EQ(popup(), leaves) << "he is still asked";
  FindObject("no_button")->Get<Button>()->Tap();
  EXPECT_EQ(popup(), failed);

  LoadAssetBundles::OnStateChanged(ABUISTATE_DOWNLOADING);
  EXPECT_EQ(popup(), "");
  RunUntil([] { return FindObject("download_percentage_text")->Get<Label>()->Text().ends_with(" %"); });
  const auto failures = [] {
    return std::ranges::count_if(NativeLibrary::Calls(), [](const NativeLibrary::Call& call) {
      return std::ranges::count(call.arguments, "ABDownload screen;Fail") > 0;
    });
  };
  const auto before = failures();
  for (int i = 0; i < 4; ++i) LoadAssetBundles::OnStateChanged(ABUISTATE_ERROR);
  EXPECT_EQ(failures() - before, 2);
  PressBack();
  PressBack();
  EXPECT_EQ(popup(), failed);
}

TEST(AssetDataScreen, FetchesTheNewestDataAndOpensTheMenu) {
  const auto folder = DataFolder() / "served", data = folder / "Global/HLX/SANDBOX";
  FileServer server(folder);
  MakeBundle(data / "Data_7.ab3d", {{"a.txt", "a"}});
  GoTo("AssetDataScene");
  RunUntilIn("Menu3Dscene");  // without a server
  ABConfig::DataServerAddress = server.Address();
  ABConfig::DataServerAddress.pop_back();
  using Strings = std::vector<std::string>;
  for (const auto& [version, bundles] :
       std::vector<std::pair<const char*, Strings>>{{"7\n", {"Data_7.ab3d"}}, {"8", {"Data_8.ab3d"}}, {"-1", {}}}) {
    WriteFile(data / "dataversion.txt", version);
    GoTo("AssetDataScene");
    RunUntilIn("Menu3Dscene");
    Strings fetched;
    for (const std::string& request : server.TakeRequests()) {
      const std::string file = request.substr(request.rfind('/') + 1);
      if (file != "dataversion.txt") fetched.push_back(file);
    }
    EXPECT_EQ(fetched, bundles) << version;
  }
  EXPECT_EQ(ABUtility::GetIntPlayerPrefs("AssetBundleDataVersion"), 8);
}

}  // namespace
