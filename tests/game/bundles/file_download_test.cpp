#include "game/bundles/file_download.h"

#include <gtest/gtest.h>

#include "engine/storage/data_folder.h"
#include "tests/game/bundles/file_server.h"

namespace {

std::string Letters(size_t from, size_t to) {
  std::string text;
  for (size_t i = from; i < to; ++i) text += static_cast<char>('a' + i % 26);
  return text;
}

TEST(FileDownload, GoesOnWhereTheLastOneEnded) {
  const auto folder = DataFolder() / "served", file = DataFolder() / "AB" / "copy";
  const std::string whole = Letters(0, 1000);
  WriteFile(folder / "whole", whole);
  FileServer server(folder);

  struct Case {
    const char* name;
    std::string here;
    const char* asked;  // after the question for the size
    std::string after = Letters(0, 1000);
    bool ignoresRanges = false;
    bool isCut = false;
  };
  for (const Case& test : {
           Case{.name = "none of it", .here = "", .asked = "GET /whole"},
           Case{.name = "a part", .here = Letters(0, 400), .asked = "GET /whole 400"},
           Case{.name = "too much", .here = Letters(0, 1200), .asked = "GET /whole"},
           Case{.name = "all", .here = whole, .asked = ""},
           Case{.name = "no ranges", .here = Letters(0, 400), .asked = "GET /whole 400", .ignoresRanges = true},
           Case{.name = "cut", .here = "", .asked = "GET /whole", .after = Letters(0, 500), .isCut = true},
       }) {
    SCOPED_TRACE(test.name);
    server.ignoresRanges = test.ignoresRanges;
    server.cutsNext = test.isCut;
    WriteFile(file, test.here);
    server.TakeRequests();
    FileDownload download;
    download.Start(server.Address() + "whole?t=1", file);
    while (download.IsUnderWay()) std::this_thread::yield();
    EXPECT_EQ(download.Error().empty(), !test.isCut) << download.Error();
    EXPECT_EQ(ReadFile(file), test.after);
    EXPECT_EQ(download.Bytes().received, static_cast<int64_t>(test.after.size()));
    const std::vector<std::string> requests = server.TakeRequests();
    ASSERT_EQ(requests.size(), *test.asked ? 2u : 1u);
    if (*test.asked) EXPECT_EQ(requests[1], test.asked);
  }
}

TEST(FileDownload, TellsWhatCannotBeFetched) {
  const auto source = DataFolder() / "100% full", copy = DataFolder() / "copy";
  WriteFile(source, "hello");
  DownloadedBytes bytes;
  DownloadFile("file://" + source.native() + "?t=12.5", copy, bytes);
  EXPECT_EQ(ReadFile(copy), "hello");
  for (const char* address : {"https://127.0.0.1:1/a", "Android/a", "file:///nowhere", "http://127.0.0.1:1/a"}) {
    EXPECT_THROW(DownloadFile(address, copy, bytes), std::runtime_error) << address;
  }
}

TEST(FileDownload, EndsWithItsOwner) {
  httplib::Server silent;  // takes connections, and never answers
  const int port = silent.bind_to_any_port("127.0.0.1");
  std::optional<FileDownload> download(std::in_place);
  const auto start = std::chrono::steady_clock::now();
  download->Start(fmt::format("http://127.0.0.1:{}/a", port), DataFolder() / "copy");
  download.reset();
  EXPECT_LT(std::chrono::steady_clock::now() - start, std::chrono::seconds(5));
}

}  // namespace
