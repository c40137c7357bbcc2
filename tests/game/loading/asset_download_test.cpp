// The download of asset packs when the menu opens, with its popup.
#include "engine/content/text_file.h"
#include "engine/net/network.h"
#include "engine/scene/scenes.h"
#include "game/assets/asset_bundles.h"
#include "game/assets/qv_asset_on_demand.h"
#include "game/assets/qv_async_operation_handler.h"
#include "game/gallery/lone_start.h"
#include "game/loading/asset_download_downloading.h"
#include "game/loading/asset_download_manager.h"
#include "game/loading/asset_downloader.h"
#include "game/menu/game_controller.h"
#include "game/menu/main_controller.h"
#include "game/menu/popup_type.h"
#include "game/menu/screen_names.h"
#include "game/state/globals_saved.h"
#include "tests/game/assets/pack_test.h"

namespace {

TEST(AssetDownloadPopup, TellsSizes) {
  EXPECT_EQ(AssetDownload_Downloading::SizeText(0.5f, 524'288), "256 KB / 512 KB");
  EXPECT_EQ(AssetDownload_Downloading::SizeText(1, 1'572'864), "2 MB / 2 MB");
  EXPECT_EQ(AssetDownload_Downloading::SizeText(0, 2'621'440), "0 MB / 2 MB");
}

class AssetDownload : public PackTest {
 protected:
  void OpenMenu(eTutorialStates tutorial) {
    Globals::CurrTutorialState = tutorial;
    Globals::BYORTutorialModeActive = false;
    AssetOnDemand::onAssetDownloadProcessCompleted.Add([this] { ++m_completions; });
    LoneStart::Run();
    Scenes::Load("Menu3Dscene");
    RunFramesUntil([] { return Manager().IsDownloadPopUpActive(); });
  }
  static AssetDownload_Manager& Manager() { return AssetDownload_Manager::Instance(); }
  static MainController& Menu() { return *GameController::Instance().MainControllerHandle(); }
  static bool IsMenuOpen() { return Menu().CurrentScreenName() != ScreenNames::NONE; }
  static std::string Text(const char* name) { return FindObject(name)->Get<Label>()->Text(); }

  int m_completions = 0;
};

TEST_F(AssetDownload, ClosesByItselfWhenNothingIsMissing) {
  Offer("ondemand_short");
  const auto earlier = QVAssetOnDemand::DownloadAllOnDemandAssetPacks();
  RunFramesUntil([&] { return earlier->IsDone(); });
  OpenMenu(eTutorialStates::MODESEL_ALLMODES_UNLOCK);
  RunFramesUntil(&IsMenuOpen);
  EXPECT_FALSE(Manager().IsDownloadPopUpActive());
  EXPECT_EQ(Menu().CurrentPopUpType(), ePopupType::NONE);
  EXPECT_EQ(m_completions, 1);
}

TEST_F(AssetDownload, TriesAgainWithoutGoingBack) {
  Offer("ondemand_notes", {{"packed/note.txt", std::string(1 << 20, 'x')}});
  Offer("ondemand_short");
  Spoil("ondemand_notes", "cut");
  Spoil("ondemand_notes", "slow");
  OpenMenu(eTutorialStates::MODESEL_ALLMODES_UNLOCK);
  float last = 0;
  RunFramesUntil([&] {
    if (!Manager().IsDownloadPopUpActive()) return IsMenuOpen();
    const Object* bar = FindObject("progress_bar");
    const float shown = bar ? bar->Get<ProgressBar>()->Value() : last;
    EXPECT_GE(shown, last);
    last = shown;
    EXPECT_FALSE(FindObject("continue_button")) << "only new players may go on without it";
    return false;
  });
  EXPECT_GT(last, 0.3f);
  EXPECT_EQ(m_completions, 1);
  EXPECT_TRUE(AssetBundles::LoadResource<TextFile>("packed/note"));
}

TEST_F(AssetDownload, LetsANewPlayerGoOn) {
  Offer("ondemand_notes");
  SetNetworkReachability(Reachability::None);
  OpenMenu(eTutorialStates::TITLE_GAME_INTRODUCTION);
  RunFramesUntil([] { return PopupMessageScreen::m_bIsPopUpActive(); });  // there is no internet
  PopupMessageScreen::ClosePopUpOnBackKeyPress();
  FindObject("continue_button")->Get<Button>()->Tap();
  RunFramesUntil(&IsMenuOpen);
  EXPECT_EQ(Menu().CurrentPopUpType(), ePopupType::NONE) << "else the back key would do nothing";
  Menu().ShowScreen(ScreenNames::OPTIONS, true);
  SetNetworkReachability(Reachability::LocalNetwork);
  RunFramesUntil([] { return Manager().IsDownloadComplete(); });
  RunFramesUntil([frames = 0]() mutable { return ++frames > 30; });
  EXPECT_EQ(Menu().CurrentScreenName(), ScreenNames::OPTIONS) << "he stays where he is";
}

}  // namespace
