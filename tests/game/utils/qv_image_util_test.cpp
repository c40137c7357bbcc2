/*
 * Downloads pictures from the local server and checks the files and records kept for them. A
 * picture's file is named by a hash of its address, and a record in the QVPref store links the
 * server's mark to that address. Loading looks for the file first and asks the network when it is
 * missing. The last test writes files and records itself to see old ones removed.
 */
#include "game/utils/qv_image_util.h"

#include <gtest/gtest.h>
#include <httplib.h>

#include "engine/net/http.h"
#include "engine/render/picture.h"
#include "game/utils/qv_pref.h"
#include "game/utils/util.h"
#include "services/service.h"
#include "tests/game/utils/plugins_and_services.h"

namespace {

const Service s_pictures([](const ServiceHost& host) {
  host.http.Get("/pictures/.*", [](const httplib::Request&, httplib::Response& response) {
    // Each picture is 2 wide and 3 high, and the later sum of heights relies on the 3.
    response.set_content(Picture::Make(2, 3)->ToPng(), "image/png");
  });
});

class QVImageUtilTest : public PluginsAndServices {
 protected:
  const std::string first = site + "/pictures/a/banner", second = site + "/pictures/b/banner";
};

TEST_F(QVImageUtilTest, DownloadsAListAndTellsWhatFailed) {
  // Four ways to fail: an error status, a success status that brings no picture, a text in place
  // of a picture, and an empty address.
  const std::vector<std::string> wrong = {site + "/faults/status/404", site + "/faults/status/204",
                                          site + "/faults/status/200?login-page", ""};
  std::vector<std::string> urls = {first, second};
  // The wrong addresses go between the two good ones, so that a failure which stopped the list
  // would leave the second picture missing.
  urls.insert(urls.begin() + 1, wrong.begin(), wrong.end());
  std::vector<std::string> failed;
  int ends = 0;
  QVImageUtil::DownloadImagesFromUrl(
      urls, [&] { ++ends; },
      [&](const std::string& url, const std::string& error) {
        failed.push_back(url);
        EXPECT_FALSE(error.empty());
      });
  RunFramesUntil([&] { return ends > 0; });
  // The end is told once for the whole list, even though some of it failed.
  EXPECT_EQ(ends, 1);
  EXPECT_EQ(failed, wrong);
  for (const std::string& url : urls) {
    const bool isRight = url == first || url == second;
    EXPECT_EQ(QVImageUtil::IsExist(url), isRight) << url;
    EXPECT_EQ(QVImageUtil::LoadFromUrlIfExist(url) != nullptr, isRight) << url;
  }
  EXPECT_EQ(QVImageUtil::GetPrefInstance().GetDictionary().Size(), 2u);
}

TEST_F(QVImageUtilTest, KnowsAChangedFileByItsMark) {
  // The mark is the key and the address is the value, so a mark counts as known just together with
  // its address.
  QVImageUtil::GetPrefInstance().SetString("\"a-1\"", first);
  const auto isChanged = [](const std::string& url, const std::string& mark) {
    return QVImageUtil::IsFileChangedOnServer(
        url, {.outcome = HttpOutcome::Success, .status = 200, .headers = {{"ETag", mark}}});
  };
  EXPECT_FALSE(isChanged(first, "\"a-1\""));
  // Quotes and dashes do not count when marks are compared, so a1 is the same as "a-1".
  EXPECT_FALSE(isChanged(first, "a1"));
  EXPECT_TRUE(isChanged(first, "\"a-2\""));
  EXPECT_TRUE(isChanged(second, "\"a-1\"")) << "another picture";
  EXPECT_FALSE(isChanged(first, "")) << "no mark tells nothing";
}

TEST_F(QVImageUtilTest, LoadsWhatIsThereAtOnce) {
  int heights = 0;
  // A missing picture adds 100, which could not be mistaken for the 3 of a real one.
  const auto addHeight = [&](const std::shared_ptr<Picture>& picture) { heights += picture ? picture->Height() : 100; };
  QVImageUtil::LoadFromUrl(first, addHeight);
  EXPECT_EQ(heights, 0);
  RunFramesUntil([&] { return heights > 0; });
  QVImageUtil::LoadFromUrl(first, addHeight);
  // The second call adds its 3 to the first 3 with no frame in between, because the file is now
  // there.
  EXPECT_EQ(heights, 6) << "inside the call";
  QVImageUtil::DeleteImage(first);
  EXPECT_FALSE(QVImageUtil::IsExist(first));
}

TEST_F(QVImageUtilTest, ForgetsPicturesThatNobodyHasUsedFor16Days) {
  const std::vector<std::string> urls = {first, second};
  for (const std::string& url : urls) {
    const auto file = DataFolder() / "GameImages" / Util::GenerateMD5FromString(url);
    Util::WriteFile(file, "x", false);
    // The limit is 384 hours. The first file is 385 hours old and the second 383, one hour on
    // either side.
    const int hours = url == first ? 16 * 24 + 1 : 16 * 24 - 1;
    std::filesystem::last_write_time(file, std::filesystem::file_time_type::clock::now() - std::chrono::hours(hours));
  }
  {
    // The records are written through a store of their own that ends with this block. The next
    // access by QVImageUtil finds them and drops the one whose file is too old.
    QVPref records(QVImageUtil::GetPrefPath());
    records.SetString("\"mark\"", first);
    records.SetString("1704067200000", second);
  }
  EXPECT_EQ(QVImageUtil::GetPrefInstance().GetDictionary().Size(), 1u);
  EXPECT_FALSE(QVImageUtil::IsExist(first));
  EXPECT_TRUE(QVImageUtil::IsExist(second));
}

}  // namespace
