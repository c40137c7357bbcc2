#include "game/backend/framework/base_request.h"

#include "game/backend/player/fn_user.h"
#include "game/backend/timer.h"
#include "tests/game/backend/backend_test.h"

using namespace Fenwright;
using Hub = Events::Timer;

namespace {

class BaseRequestTest : public BackendTest {
 protected:
  BaseRequestTest() {
    Listen("time", Hub::OnCurrentTimeRequestSuccess);
    Listen("no time", Hub::OnCurrentTimeRequestFailed);
  }
};

TEST_F(BaseRequestTest, ACallIsAnsweredOnceWithItsTag) {
  Database(DataFolder() / "services.db").Run("UPDATE clock SET offset = 1600000000 - unixepoch()");
  Timer::GetCurrentTime("a");
  WaitForEvents(1);
  EXPECT_TRUE(heard[0].starts_with("time: 16000000")) << heard[0];

  const auto error = [](std::string_view code, std::string_view name, std::string_view status = "error") {
    return fmt::format(R"({{"status":"{}","error":{{"code":{},"code_str":"{}","message":"why"}}}})", status, code,
                       name);
  };
  const std::string unreadable = "server: -20 Invalid JSON in output E_SERVER_ERROR [tag]";
  const std::string failed = "no time: -20 E_SERVER_ERROR Invalid JSON in output [tag]";
  struct Case {
    std::string reply;
    std::vector<std::string> events;
    int status = 200;
  };
  const Case cases[] = {
      {R"({"status":"OK","timestamp":0})", {"time: 0 [tag]"}},
      {error("7", "E_ODD"), {"no time: 7 E_ODD why [tag]"}},
      {error("4294967297", "e_profile_locked"), {"no time: 1 e_profile_locked why [tag]"}},
      {error("3", "E_PROFILE_LOCKED"),
       {"locked: 3 E_PROFILE_LOCKED why [tag]", "no time: 3 E_PROFILE_LOCKED why [tag]"}},
      {error("3", "E_PROFILE_LOCKED", "Maintenance"),
       {"maintenance: 3 E_PROFILE_LOCKED why [tag]", "no time: 3 E_PROFILE_LOCKED why [tag]"}},
      {"<html>", {unreadable, failed}},
      {"", {unreadable, failed}},
      {"[]", {unreadable, failed}},
      {R"({"timestamp":0})", {unreadable, failed}},
      {R"({"status":"error"})", {unreadable, failed}},
      {R"({"status":"error","error":{"code":1,"code_str":null,"message":"why"}})", {unreadable, failed}},
      {R"({"status":"ok"})", {unreadable, failed}},
      {R"({"status":"ok","timestamp":"soon"})", {unreadable, failed}},
      {R"({"status":"ok","timestamp":0})",
       {"server: -20 Server error: 500 Internal Server Error E_SERVER_ERROR [tag]"},
       500},
  };
  for (const auto& [reply, events, status] : cases) {
    heard.clear();
    Choose("timer/current_time", reply, status);
    Timer::GetCurrentTime("tag");
    WaitForEvents(events.size());
    EXPECT_EQ(heard, events) << reply;
  }
}

TEST_F(BaseRequestTest, WithoutAConnectionOneErrorComes) {
  SetNetworkReachability(Reachability::None);
  Timer::GetCurrentTime("tag");
  EXPECT_EQ(heard, std::vector<std::string>{"network: -10 No network connection available. E_NO_NETWORK [tag]"});
  SetNetworkReachability(Reachability::LocalNetwork);

  setenv("ROBOT_BOXING_SERVICES", "http://127.0.0.1:1", 1);
  Timer::GetCurrentTime("refused");
  WaitForEvents(2);
  EXPECT_TRUE(heard[1].starts_with("server: -20 Server error: ")) << heard[1];
  for (int i = 0; i < 5; ++i) World::Get().RunFrame(1.0 / 30);
  EXPECT_EQ(heard.size(), 2u);
}

TEST_F(BaseRequestTest, WritesTheAddressAsTheBackendReadsIt) {
  static HubEvent<> succeeded("succeeded");
  static HubEvent<FNException> failed("failed");
  Listen("succeeded", succeeded);
  Listen("failed", failed);
  const auto send = [&](REQ_TYPE type, const std::string& name) {
    BaseRequest request(type, "profile/{0}/{1}/new", {"username", name}, "tag");
    request.AddField("a", "x y");
    request.AddField("b", "&");
    request.Execute(succeeded, failed);
  };
  Choose("*", R"({"status":"ok"})");
  EXPECT_EQ(After([&] { send(REQ_TYPE::HTTP_GET, "a/b?#%"); }), "succeeded: [tag]");
  EXPECT_EQ(Sent(), "GET /v1/app/1042/profile/username/a%2Fb%3F%23%25/new?secret_key=***&a=x+y&b=%26");
  Choose("*", R"({"status":"ok"})");
  EXPECT_EQ(After([&] { send(REQ_TYPE::HTTP_POST, "\u00e4 b"); }), "succeeded: [tag]");
  EXPECT_EQ(Sent(), "POST /v1/app/1042/profile/username/%C3%A4%20b/new secret_key=***&a=x%20y&b=%26");
  EXPECT_EQ(After([&] { send(REQ_TYPE::HTTP_GET, ".."); }),
            "failed: -30 E_INVALID_REQUEST \"..\" can't stand in an address [tag]");
}

TEST_F(BaseRequestTest, TheBackendAnswersOnlyTheGame) {
  manager->secret_key = "0123456789abcdef0123456789abcdef";
  EXPECT_EQ(After([] { Timer::GetCurrentTime("t"); }),
            "no time: -10001 E_INVALID_SECRET This is not a call of the game [t]");
}

TEST_F(BaseRequestTest, TimersRunForPlayers) {
  Listen("added", Hub::OnTimerAddSuccess);
  Listen("cancelled", Hub::OnTimerCancelSuccess);
  Timer added;
  const auto token = Hub::OnTimerAddSuccess.Add([&](const Timer& timer, const std::string&) { added = timer; });
  const auto player = std::make_shared<FNUser>("username", "Rosa");
  const std::pair<TimerType, const char*> fields[] = {{TimerType::TIMER_ONE_SHOT, "timeout=300"},
                                                      {TimerType::TIMER_PERIODIC, "period=300"},
                                                      {TimerType::TIMER_UNKNOWN, ""}};
  for (const auto& [type, field] : fields) {
    Choose("timer/*", R"({"status":"ok","timer_id":"5"})");
    EXPECT_EQ(After([&] { Timer::AddTimer(player, 300, type, "t"); }), "added: [t]");
    EXPECT_EQ(SentFields(), std::string("timer/username/Rosa/add?") + field);
  }
  EXPECT_NEAR(static_cast<double>(added.timestamp), DateTime::UtcNow().UnixSeconds() + 300, 30);
  Choose("timer/*", R"({"status":"ok"})");
  EXPECT_EQ(After([&] { added.Cancel("t"); }), "cancelled: [t]");
  EXPECT_EQ(SentFields(), "timer/5/cancel?");
  Hub::OnTimerAddSuccess.Remove(token);
}

}  // namespace
