#include <httplib.h>

#include "engine/app/device_clock.h"
#include "game/plugins/ticker/qv_ticker_system.h"
#include "game/utils/json_value.h"
#include "game/utils/project_manager.h"
#include "game/utils/util.h"
#include "services/service.h"
#include "tests/game/plugins/plugin_test.h"

namespace {

namespace Ticker = QVPlugins::QVTickerSystem;

/// The test's own ticker service: what it answers, and what it was asked and sent.
std::string s_messages, s_postReply;
std::string s_post;                           // may be read once it is counted
std::atomic<int> s_fetches = 0, s_posts = 0;  // by the server's threads
const Service s_service([](const ServiceHost& host) {
  host.http.Get("/test/ticker/getMsg", [](const httplib::Request& request, httplib::Response& response) {
    if (request.get_param_value("latest") == "20") ++s_fetches;
    response.set_content(Util::CompressToString(s_messages).value_or(""), "text/plain");
  });
  host.http.Post("/test/ticker/sendMsg", [](const httplib::Request& request, httplib::Response& response) {
    s_post = Util::DecompressToString(request.body).value_or("");
    response.set_content(Util::CompressToString(s_postReply).value_or(""), "text/plain");
    ++s_posts;
  });
});

class TickerTest : public PluginTest {
 protected:
  TickerTest() { ProjectManager::Instance()->tickerSystemUrl = site + "/test/ticker/"; }

  static std::string Next() {
    std::string text = "no call";
    Ticker::GetTickerMessage([&](const std::string& line) { text = line; });
    return text;
  }
  /// A line that the service took so long ago.
  static std::string Line(const char* md5, double hours, const char* data = nullptr) {
    JsonValue::Map post, line;
    post["data"] = md5;
    line["md5"] = md5;
    line["data"] = data ? std::string(data) : Json::Serialize(post);
    line["timestamp"] = std::to_string(Util::GetMilliSeconds(DeviceClock::UtcNow()) / 1000 - int64_t(hours * 3600));
    return Json::Serialize(line);
  }
  /// For what must not happen.
  static void RunSomeFrames() {
    for (int i = 0; i < 50; ++i) {
      World::Get().RunFrame(1.0 / 30);
      std::this_thread::sleep_for(std::chrono::milliseconds(1));
    }
  }
};

TEST_F(TickerTest, ShowsEachLineOnceTheOldestFirst) {
  s_messages = "[" + Line("c", 1) + "," + Line("a", 23.9) + "," + Line("old", 24.1) + "," + Line("broken", 3, "7") +
               "," + Line("b", 2) + R"(,{"md5":"","data":"x"}])";
  EXPECT_EQ(Next(), "") << "and asks for more";
  RunFramesUntil([] { return Ticker::ReadAllTickerMessage().size() == 4; });
  EXPECT_EQ(Next(), "a");
  RunSomeFrames();
  EXPECT_EQ(s_fetches, 1) << "three are left";
  EXPECT_EQ(Next(), "b");
  RunFramesUntil([] { return s_fetches == 2; });
  EXPECT_EQ(Next(), "c");
  RunFramesUntil([] { return s_fetches == 3; });
  RunSomeFrames();
  EXPECT_EQ(Next(), "") << "the service sends them again";
}

TEST_F(TickerTest, StopsAskingAServiceThatFails) {
  s_messages = "no JSON";
  for (int i = 0; i < 5; ++i) Ticker::RefreshTickerMessagesFromServer();
  RunFramesUntil([] { return s_fetches >= 3; });
  RunSomeFrames();
  EXPECT_EQ(s_fetches, 3);
}

TEST_F(TickerTest, SendsLinesUntilTheyArrive) {
  const auto post = [](const char* line, const char* reply) {
    s_postReply = reply;
    s_posts = 0;
    Ticker::PostUserDataToServer(line);
    RunFramesUntil([] { return s_posts > 0; });
    RunSomeFrames();
    std::string lines;
    const JsonValue request = Json::Deserialize(s_post);
    for (const JsonValue& sent : *request["data"].AsList()) {
      lines += *Json::Deserialize(*sent.AsText())["data"].AsText() + " ";
    }
    return lines;
  };
  EXPECT_EQ(post("one", R"({"status":"error"})"), "one ");
  const std::string both = post("two", R"({"status":"OK"})");
  EXPECT_TRUE(both == "one two " || both == "two one ") << both;
  EXPECT_EQ(post("three", "{}"), "three ");
}

}  // namespace
