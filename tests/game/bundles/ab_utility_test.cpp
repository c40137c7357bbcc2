#include "game/bundles/ab_utility.h"

#include <gtest/gtest.h>

#include "engine/core/object.h"
#include "engine/render/color.h"
#include "engine/storage/data_folder.h"
#include "engine/storage/files.h"
#include "game/bundles/assets_bundle_info.h"
#include "game/bundles/bundle_cache.h"
#include "tests/game/assets/make_bundle.h"

namespace fs = std::filesystem;

namespace {

TEST(ABUtility, ReadsTexts) {
  EXPECT_EQ(ABUtility::GetColorFromString("255,128,0;17"), (Color{1, 128 / 255.0f, 0}));
  EXPECT_FALSE(ABUtility::GetColorFromString("255,256,0"));
  EXPECT_EQ(ABUtility::GetIntFromString(" +3 "), 3);
  EXPECT_FALSE(ABUtility::GetIntFromString("3a"));
  EXPECT_EQ(ABUtility::GetFloatFromString("-1.5"), -1.5f);
  using enum eAssetBundleType;
  for (const auto& [text, type] : std::map<const char*, eAssetBundleType>{
           {"ab_scenes ", AB_SCENES}, {"2", AB_ROBOTS1}, {"9", NONE}, {"NULL", NONE}}) {
    EXPECT_EQ(ABUtility::GetEnumFromString<eAssetBundleType>(text), type) << text;
  }
  for (const auto& [address, path] : std::map<const char*, const char*>{
           {"file:///sdcard/a?t=1?t=12", "/sdcard/a?t=1"}, {"http://b/c", "b/c"}, {"d", "d"}}) {
    EXPECT_EQ(ABUtility::GetFilepathWithoutProtocol(address), path);
  }
  EXPECT_EQ(ABUtility::GetDirectoryPath("/a/b"), "/a");
  EXPECT_EQ(ABUtility::GetDirectoryPath("/a/"), "");
  EXPECT_EQ(ABUtility::GetDirectoryPath("a"), "");
}

TEST(ABUtility, FindsActiveObjects) {
  Object* top = Object::Make("top");
  Object* hidden = Object::Make("hidden", top);
  Object::Make("wanted", hidden);
  Object* wanted = Object::Make("wanted", Object::Make("middle", top));
  hidden->SetActive(false);
  EXPECT_EQ(ABUtility::FindTransform(top, "wanted"), wanted);
  EXPECT_EQ(ABUtility::FindTransform(top, "top"), top);
  EXPECT_FALSE(ABUtility::FindTransform(top, "hidden"));
}

TEST(ABUtility, DeletesNothingBehindLinks) {
  const fs::path folder = DataFolder() / "old", elsewhere = DataFolder() / "elsewhere";
  for (const int level : {0, 1}) {
    WriteFile(elsewhere / "save", "precious");
    WriteFile(folder / "deep/file", "old");
    fs::create_directory_symlink(elsewhere, folder / "deep/link");
    ABUtility::RecursiveDelete(folder, level);
    EXPECT_EQ(fs::exists(folder), level == 0);
    EXPECT_FALSE(fs::exists(folder / "deep"));
    EXPECT_TRUE(fs::exists(elsewhere / "save"));
  }
}

TEST(BundleCache, ForgetsScenesAndOldVersions) {
  const auto put = [](const std::string& name, int version, const std::string& scene) {
    const BundleSource source = {name, version, "http://server/" + name};
    MakeBundle(BundleCache::FileOf(source), {{"scenes/" + scene + ".xml", "<Scene/>"}});
    return source;
  };
  const BundleSource hall = put("hall", 12, "Hall"), old = put("hall", 1, "Yard"), port = put("port", 1, "Port");
  ABUtility::DeleteStreamedScenes("Menu, hall");
  EXPECT_TRUE(BundleCache::Holds(hall)) << "names have no blanks around them";
  BundleCache::KeepOnly("hall", 12);
  EXPECT_TRUE(BundleCache::Holds(hall));
  EXPECT_FALSE(BundleCache::Holds(old));
  ABUtility::DeleteStreamedScenes("Menu,hall");
  EXPECT_FALSE(BundleCache::Holds(hall));
  EXPECT_TRUE(BundleCache::Holds(port));
}

}  // namespace
