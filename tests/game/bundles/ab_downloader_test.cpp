#include "game/bundles/ab_downloader.h"

#include <gtest/gtest.h>

#include "engine/core/object.h"
#include "engine/core/world.h"
#include "engine/storage/data_folder.h"
#include "tests/game/bundles/file_server.h"

namespace {

TEST(ABDownloader, FetchesOneFileAfterTheOther) {
  const auto folder = DataFolder() / "served", copy = DataFolder() / "copies/file";
  WriteFile(folder / "long", std::string(1 << 20, 'x'));
  WriteFile(folder / "short", "short");
  FileServer server(folder);
  auto* downloader = Object::Make("downloader")->Add<ABDownloader>();
  const auto finish = [&] {
    while (downloader->IsDownloadInProgress()) World::Get().RunFrame(1.0 / 30);
    return !downloader->HasDownloadError();
  };
  downloader->DownloadABFileASync(server.Address() + "long", copy);
  downloader->DownloadABFileASync(server.Address() + "short", copy);
  EXPECT_TRUE(finish());
  EXPECT_EQ(ReadFile(copy), "short");
  downloader->DownloadABFileASync(server.Address() + "missing", copy);
  EXPECT_FALSE(finish());
  EXPECT_EQ(ReadFile(copy), "short");
}

}  // namespace
