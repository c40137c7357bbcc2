#include "game/bundles/assets_bundle_info.h"

#include <gtest/gtest.h>

#include "engine/storage/data_folder.h"
#include "engine/storage/files.h"
#include "game/bundles/ab_config.h"
#include "tests/game/bundles/file_server.h"

namespace {

using enum ABSTATE;

AssetsBundleInfo Menu(int version) {
  AssetsBundleInfo menu;
  menu.BundleName = "menu";
  menu.BundleVersion = version;
  return menu;
}

TEST(AssetsBundleInfo, RemembersTheSizeOfItsVersion) {
  Menu(3).SetSIZE(20'000'001);
  EXPECT_EQ(Menu(3).SIZE(), 20'000'000);
  EXPECT_EQ(Menu(4).SIZE(), 0);
  EXPECT_EQ(Menu(4).GetServerABSize(), AssetsBundleInfo::kNominalSize);
  EXPECT_EQ(Menu(3).SIZE(), 0) << "only one version is kept";
}

TEST(AssetsBundleInfo, FetchesItsFile) {
  ABConfig::bEnableResumeFunctionality = true;
  WriteFile(DataFolder() / "served/menu", "12345678");
  FileServer server(DataFolder() / "served");
  AssetsBundleInfo menu = Menu(1);
  menu.ServerPath = server.Address() + "menu";
  menu.LocalPath = DataFolder() / "AB/menu";
  EXPECT_EQ(menu.GetServerABSize(), 8);
  server.cutsNext = true;
  menu.StartDownload();
  EXPECT_EQ(menu.STATE, ERROR);
  EXPECT_FLOAT_EQ(menu.Progress(), 0.475f);
  menu.StartDownload();
  EXPECT_EQ(menu.STATE, DOWNLOAD_COMPLETED);
  EXPECT_FLOAT_EQ(menu.Progress(), 0.95f);
  EXPECT_EQ(server.TakeRequests().back(), "GET /menu 4");
  menu.IsDownloadComplete = false;
  menu.UpdateDownloadStatus();
  EXPECT_TRUE(menu.IsDownloadComplete);
  menu.STATE = LOADED;
  EXPECT_EQ(menu.Progress(), 1);
}

}  // namespace
