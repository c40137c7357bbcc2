#include "game/assets/asset_bundles.h"

#include <gtest/gtest.h>

#include "engine/content/text_file.h"
#include "engine/core/object.h"
#include "engine/core/world.h"
#include "engine/scene/scenes.h"
#include "engine/scene/template.h"
#include "game/assets/asset_on_demand.h"
#include "tests/engine/content/content_pack.h"

namespace {

using AssetBundles::LoadResource;

std::vector<std::string> s_lines;
const bool s_reads = [] {
  AddLogReader([](LogLevel, std::string_view line) { s_lines.emplace_back(line); });
  return true;
}();

TEST(LoadResource, FindsTheGamesOwnFirstAndThenThoseOfPacks) {
  const std::string own = "HalvaneGamesData/time_service";
  const std::string text = LoadResource<TextFile>(own)->Text();
  ContentPack pack;
  pack.Write(own + ".json", "of the pack");
  pack.Write("packed/table.txt", "1,2");
  pack.Write("packed/lamp.xml", "<Object name='lamp'/>");
  EXPECT_EQ(LoadResource<TextFile>(own)->Text(), text);
  EXPECT_EQ(LoadResource<TextFile>("packed/table")->Text(), "1,2");
  EXPECT_EQ(LoadResource<Template>("packed/lamp")->Root().Name(), "lamp");

  s_lines.clear();
  for (const char* path : {"packed/nothing", "../packed/table", "/etc/passwd", "packed/../../../secret", ""}) {
    EXPECT_FALSE(LoadResource<TextFile>(path)) << path;
  }
  EXPECT_EQ(s_lines[0], "QV_AA->QVAssetOnDemand->LoadAssetsSync->>Calling for keys:packed/nothing");
}

TEST(LoadResource, KeysMustBeThere) {
  const auto complaint = [](auto load) -> std::string {
    try {
      load();
    } catch (const QVAssetOnDemandException& error) {
      return error.what();
    }
    return "none";
  };
  EXPECT_EQ(complaint([] { QVAssetOnDemand::LoadAssetAsync<TextFile>(std::nullopt); }), "key should not be null");
  EXPECT_EQ(s_lines.back(), "QV_AA->QVAssetOnDemand->LoadAssetAsync->>Calling for key:null");
  EXPECT_EQ(complaint([] { QVAssetOnDemand::LoadAssetsSync<TextFile>(std::nullopt); }), "keys list should not be null");
}

TEST(AssetOnDemandScenes, AreLoadedByNameAndMayWait) {
  ContentPack pack;
  pack.Write("scenes/Hall.xml", "<Scene><Object name='hall'/></Scene>");
  const auto load = AssetOnDemand::LoadSceneAsync("Hall", LoadSceneMode::Single, false);
  EXPECT_EQ(s_lines.back(), "QV_AA->QVAssetOnDemand->LoadSceneAsync->>Calling for SceneName:Assets/Scenes/Hall.xml");
  while (!load->IsReady()) World::Get().RunFrame(1.0 / 30);
  World::Get().RunFrame(1.0 / 30);
  EXPECT_FALSE(FindObject("hall"));
  load->Release();
  World::Get().RunFrame(1.0 / 30);
  EXPECT_TRUE(FindObject("hall"));
}

}  // namespace
