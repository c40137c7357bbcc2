#include "engine/content/asset.h"

#include <gtest/gtest.h>

#include "engine/content/content_files.h"
#include "engine/content/text_file.h"
#include "engine/core/background_work.h"
#include "engine/core/object.h"
#include "engine/core/world.h"
#include "tests/engine/content/content_pack.h"

namespace {

/// Numbers in a file of their own kind.
class Count : public Asset {
 public:
  int value = 0;
};
const RegisterAsset<Count> s_counts({".count"}, [](const AssetFile& file) {
  auto count = std::make_shared<Count>();
  count->value = std::stoi(file.bytes);
  return count;
});

/// A few small files.
class Content : public testing::Test {
 protected:
  Content() {
    pack.Write("Tables/Robots.txt", "\xEF\xBB\xBFone\r\ntwo\r\n");
    pack.Write("Tables/b.count", "7");
    pack.Write("Tables/a.count", "none");
    pack.Write("Tables/Deep/c.count", "9");
    pack.Write("streaming/Cards/king.png", "x");
    pack.Write("../outside.txt", "secret");
  }
  ContentPack pack;
};

TEST_F(Content, IsFoundByPathAndKind) {
  EXPECT_EQ(LoadText("tables/ROBOTS"), "one\ntwo\n");
  EXPECT_EQ(LoadBytes("Tables/Robots.txt")->size(), 13u);
  auto count = LoadAsset<Count>("tables/b");
  ASSERT_TRUE(count);
  EXPECT_EQ(count->value, 7);
  EXPECT_EQ(count->name, "b");
  EXPECT_EQ(LoadAsset<Count>("TABLES/B.COUNT"), count) << "shared while somebody holds it";
  EXPECT_FALSE(LoadAsset<Count>("tables/robots.txt")) << "of another kind";
  EXPECT_FALSE(LoadAsset<Count>("tables/a")) << "broken";
}

TEST_F(Content, NoPathLeavesTheFolder) {
  const std::string absolute = (pack.Folder().parent_path() / "outside.txt").string();
  for (const std::string& path : {std::string("../outside"), std::string("tables/../../outside.txt"), absolute,
                                  std::string("..\\outside.txt"), std::string("../outside.txt\0.count", 20)}) {
    EXPECT_FALSE(LoadText(path)) << path;
    EXPECT_FALSE(ContentFiles::StreamingFile("../" + path)) << path;
  }
  EXPECT_TRUE(ContentFiles::StreamingFile("cards/king.png"));
}

TEST_F(Content, FoldersAreListedByName) {
  EXPECT_EQ(ContentFiles::List("tables"),
            (std::vector<std::string>{"Tables/a.count", "Tables/b.count", "Tables/Robots.txt"}));
  EXPECT_EQ(ContentFiles::ListAll("tables").size(), 4u);
}

TEST_F(Content, LoadsWhileTheGameRuns) {
  auto good = LoadAssetLater<Count>("tables/b");
  auto broken = LoadAssetLater<Count>("tables/a");
  auto missing = LoadAssetLater<Count>("tables/x");
  EXPECT_FALSE(good.IsDone()) << "never inside the call";
  EXPECT_TRUE(BackgroundWork::IsUnderWay());
  while (!missing.IsDone()) {
    std::this_thread::sleep_for(std::chrono::milliseconds(1));
    World::Get().RunFrame(0.001);
  }
  ASSERT_TRUE(good.Get());
  EXPECT_EQ(good.Get()->value, 7);
  EXPECT_EQ(good.Error(), "");
  EXPECT_EQ(broken.Error(), "Tables/a.count: stoi");
  EXPECT_EQ(missing.Error(), "tables/x: there is no such file of that kind");
  EXPECT_FALSE(BackgroundWork::IsUnderWay());
}

}  // namespace
