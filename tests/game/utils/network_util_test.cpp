/*
 * Sends requests to the local server and checks what the callbacks are told: the body, the status
 * and the flags of the header. The routine forms are started on the plugins component and go on as
 * frames run, so these tests wait with RunFramesUntil. The blocking forms return their result
 * directly and need no frames. Paths below /faults/ make the server give a chosen status, echo,
 * mark or silence.
 */
#include "game/utils/network_util.h"

#include <gtest/gtest.h>

#include "engine/storage/files.h"
#include "tests/game/utils/plugins_and_services.h"

namespace {

class NetworkUtilTest : public PluginsAndServices {
 protected:
  const std::string faults = site + "/faults/";
};

TEST_F(NetworkUtilTest, AnswersEachRequestOnce) {
  struct Case {
    HTTPMethod method;
    std::string url, data;
    // No value means that the callback gets no body, which is not the same as an empty text.
    std::optional<std::string> body;
    int status;
    bool isSuccess;
    std::string result;
  };
  using enum HTTPMethod;
  const std::vector<Case> cases = {
      {GET, faults + "status/", "200", "status 200", 200, true, "Success"},
      {GET, faults + "status/201", "?a=1", "status 201", 201, false, "Success"},
      {GET, faults + "status/500", "", std::nullopt, 500, false, "ProtocolError"},
      {GET, faults + "silence", "", std::nullopt, 0, false, "ConnectionError"},
      {POST, faults + "echo", "{\"a\":1}", "{\"a\":1}", 200, true, "Success"},
      {POST, "", "", std::nullopt, 0, false, ""},
  };
  for (const Case& test : cases) {
    // The two overloads report failure differently. The one with a log tag leaves the connection
    // result empty and IsError false even for status 500. The other one fills both, so callers of
    // the first have to look at the body or the status.
    for (const bool isLogged : {true, false}) {
      int answers = 0;
      const auto check = [&](std::optional<std::string> body, const ResponseHeader& header) {
        ++answers;
        EXPECT_EQ(body, test.body) << test.url;
        EXPECT_EQ(header.StatusCode(), test.status) << test.url;
        EXPECT_EQ(header.IsSuccess(), test.isSuccess) << test.url;
        EXPECT_EQ(header.ConnectionResult(), isLogged ? "" : test.result) << test.url;
        EXPECT_EQ(header.IsError(), !isLogged && !test.body) << test.url;
      };
      plugins->StartRoutine(
          isLogged ? NetworkUtil::WebRequest(test.url, test.data, 1, check, test.method, "test->>")
                   : NetworkUtil::WebRequest(test.url, test.data, 1, check, NetworkUtil::CONTENT_JSON, test.method));
      RunFramesUntil([&] { return answers > 0; });
      // One more frame after the first answer would bring a second call to light.
      World::Get().RunFrame(1.0 / 30);
      EXPECT_EQ(answers, 1);
    }
  }
}

TEST_F(NetworkUtilTest, AnswersAtOnceWithoutANetwork) {
  SetNetworkReachability(Reachability::None);
  int answers = 0;
  NetworkUtil::WebRequest_Post(faults + "echo", "data", "test->>", [&](auto body, const ResponseHeader& header) {
    answers += !body && header.StatusCode() == 0 && !header.IsError();
  });
  // No frame has run since the call, so the answer came from inside it.
  EXPECT_EQ(answers, 1);
  // StartRoutine already runs the routine as far as this answer. Unlike the form above, this one
  // names the reason in the header's error.
  plugins->StartRoutine(NetworkUtil::WebRequest(faults + "echo", "data", 0, [&](auto body, const auto& header) {
    answers += !body && header.Error() == "Network is Not Available";
  }));
  EXPECT_EQ(answers, 2);
}

TEST_F(NetworkUtilTest, TellsWhetherAFileHasChanged) {
  struct Case {
    std::string url;
    const char* localMd5;
    bool isChanged;
  };
  // Dashes in the server's mark do not count but case does: W-12-ab equals W12ab, while 12ab
  // differs from 12AB. The two status paths count as changed, so a caller would fetch the file
  // again; an empty address counts as unchanged.
  for (const Case& test :
       {Case{faults + "etag/W-12-ab", "W12ab", false}, Case{faults + "etag/12ab", "12AB", true},
        Case{faults + "status/200", "12ab", true}, Case{faults + "status/404", "", true}, Case{"", "12ab", false}}) {
    std::optional<bool> isChanged;
    plugins->StartRoutine(
        NetworkUtil::IsFileChangeOnServer(test.url, test.localMd5, [&](bool changed) { isChanged = changed; }));
    RunFramesUntil([&] { return isChanged.has_value(); });
    EXPECT_EQ(isChanged, test.isChanged) << test.url;
  }
}

TEST_F(NetworkUtilTest, DownloadsWithTheServersMark) {
  std::vector<std::string> answers;
  for (const char* path : {"etag/12ab", "status/404"}) {
    plugins->StartRoutine(NetworkUtil::DownloadFile(
        faults + path,
        [&](auto text, const std::string& tag, bool isSuccess) {
          answers.push_back(fmt::format("{} {} {}", text.value_or("nothing"), tag, isSuccess));
        },
        "test->>"));
    // The count is copied before the wait begins, so the wait ends with the one answer that
    // belongs to this request.
    RunFramesUntil([&, count = answers.size()] { return answers.size() > count; });
  }
  // The second text has two spaces in a row because a failed download hands over an empty mark
  // between them.
  EXPECT_EQ(answers, (std::vector<std::string>{"version 12ab 12ab true", "nothing  false"}));
}

TEST_F(NetworkUtilTest, BlocksWorkerThreads) {
  HttpFields headers;
  EXPECT_EQ(NetworkUtil::WebClientMethod(faults + "echo", "robots", HTTPMethod::POST, headers), "robots");
  EXPECT_FALSE(headers.empty());
  EXPECT_FALSE(NetworkUtil::WebClientMethod(faults + "status/", "500", HTTPMethod::GET));
  const auto file = DataFolder() / "file";
  EXPECT_TRUE(NetworkUtil::DownloadFileByWebClient(faults + "status/200", file, 5));
  EXPECT_EQ(ReadFile(file), "status 200");
  // A failed download leaves no file behind, not even the one that the successful call has just
  // written to the same path.
  EXPECT_FALSE(NetworkUtil::DownloadFileByWebClient(faults + "status/404", file, 5));
  EXPECT_FALSE(std::filesystem::exists(file));
}

// The header is stored as "date" and comes out as "Date". The spelling of the last key is part of
// the expected text, so changing it changes the JSON.
TEST(ResponseHeader, ReadsAsJson) {
  const ResponseHeader header({{"date", "today"}}, 201);
  EXPECT_EQ(header.ToString(),
            R"({"IsSuccess":false,"Date":"today","StatusCode":201,"IsError":false,"ElaspedTimeInSec":0.0})");
}

}  // namespace
