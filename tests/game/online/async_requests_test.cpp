#include "engine/app/device_clock.h"
#include "game/online/globals_online.h"
#include "game/state/globals.h"
#include "game/state/upper_game.h"
#include "tests/game/online/async_multiplayer_test.h"

namespace {

using Lines = std::vector<std::string>;

std::string Error(std::string_view name, std::string_view status = "error") {
  return fmt::format(R"({{"status":"{}","error":{{"code":-5,"code_str":"{}","message":"why"}}}})", status, name);
}

class AsyncRequests : public AsyncMultiplayerTest {};

TEST_F(AsyncRequests, EachEndOfARequestHasItsEventsAndTheTag) {
  Start();
  Note("data", Facade::OnGetUserSavedDataSuccessEvent);
  Note("no data", Facade::OnGetUserSavedDataFailureEvent);
  const auto ask = [] { Facade::Instance()->GetUserSavedData("ann", {}, "t"); };
  struct Case {
    std::string reply;
    std::string last;
    Lines told;
    int status = 200;
  };
  const Case cases[] = {
      {R"({"status":"ok","version":"latest","states":[]})", "data", {"start: ", "stop: ", "success: [t]", "data: [t]"}},
      {Error("E_ODD"), "no data", {"start: ", "stop: ", "failure: [t]", "no data: -5[E_ODD][t]"}},
      {Error("E_ODD", "maintenance"),
       "no data",
       {"start: ", "failure: [t]", "maintenance: [why][t]", "stop: ", "failure: [t]", "no data: -5[E_ODD][t]"}},
      {Error("E_PROFILE_LOCKED"),
       "no data",
       {"start: ", "failure: [t]", "locked: [why][t]", "stop: ", "failure: [t]", "no data: -5[E_PROFILE_LOCKED][t]"}},
      {"<html>",
       "no data",
       {"start: ", "failure: [t]", "server error: -20[Invalid JSON in output][t]", "stop: ", "failure: [t]",
        "no data: -20[E_SERVER_ERROR][t]"}},
      {"",
       "server error",
       {"start: ", "stop: ", "failure: [t]", "server error: -20[Server error: 503 Service Unavailable][t]"},
       503},
  };
  for (const auto& [reply, last, events, status] : cases) {
    Choose("storage/*", reply, status);
    EXPECT_EQ(Told(ask, last), events) << reply;
    EXPECT_EQ(Facade::RequestCount(), 0) << reply;
  }
  SetNetworkReachability(Reachability::None);
  EXPECT_EQ(Told(ask, "no network"), Lines{"no network: -10[No network connection available.][t]"});
  SetNetworkReachability(Reachability::LocalNetwork);
}

TEST_F(AsyncRequests, TheTimeServerStandsInForTheBackend) {
  Note("no time", Facade::OnCurrentTimeFailureEvent);
  const std::string good = QV_ServerLayer::Instance().CurrentTimeUrl_QV;
  const Lines ready = {"start: ", "stop: ", "success: []", "ready: []"};
  const Lines failed = {"start: ", "stop: ", "failure: []", "no time: -20[Invalid JSON in output][]",
                        "not ready: -20[Invalid JSON in output][]"};
  Start();
  struct Case {
    std::string reply;
    int status;
    std::string timeServer;
    const Lines& told;
  };
  const Case cases[] = {
      {"", 500, good, ready},
      {"no JSON", 200, good, ready},
      {Error("E_ODD"), 200, good, ready},
      {R"({"status":"ok","timestamp":0})", 200, good, ready},
      {"", 500, site + "/faults/status/500", failed},
      {"", 500, site + "/faults/status/200", failed},  // answers "status 200"
  };
  for (const auto& [reply, status, timeServer, events] : cases) {
    Facade::Instance()->Logout();
    QV_ServerLayer::Instance().CurrentTimeUrl_QV = timeServer;
    Choose("timer/*", reply, status);
    EXPECT_EQ(Told([] { Facade::Init(); }, events.back().substr(0, 5)), events) << reply << " " << timeServer;
    EXPECT_EQ(Facade::TimeInSeconds() > 1'700'000'000, &events == &ready);
  }

  // Only the question for the time is answered elsewhere.
  Facade::Instance()->Logout();
  Choose("storage/*", "", 500);
  EXPECT_EQ(Told([] { Facade::Instance()->GetUserSavedData("ann", {}, "t"); }, "server error").size(), 4u);
}

TEST_F(AsyncRequests, TheClockGoesOnWhileTheGameIsInTheBackground) {
  DeviceClock::FollowFrames(false);
  Start();
  const double before = Facade::currentTimeInSeconds;
  std::this_thread::sleep_for(std::chrono::milliseconds(400));
  World::Get().RunFrame(0);
  EXPECT_GE(Facade::currentTimeInSeconds - before, 0.4);
}

TEST_F(AsyncRequests, TheBusyIndicatorGoesOffWithTheLastRequestThatThePlayerWaitsFor) {
  Start();
  const auto lines = Told(
      [&] {
        Choose("timer/*", "", 500);
        Facade::Instance()->GetCurrentTime("sync");
        Facade::Instance()->GetUserSavedData("ann", {}, "1");
        RunFramesUntil([&] { return std::ranges::count(told, "failure: [sync]") == 1; });
        Facade::Instance()->GetUserSavedData("ann", {}, "2");
      },
      "stop");
  EXPECT_EQ(std::ranges::count(lines, "start: "), std::ranges::count(lines, "stop: "));
  EXPECT_NE(lines[0], "stop: ");

  // Told inside the call.
  EXPECT_EQ(Told([] { Facade::Init(); }, "ready"), Lines{"ready: []"});
}

TEST_F(AsyncRequests, GameVariablesNameTheAddressesOfLeagues) {
  const QV_ServerLayer& layer = QV_ServerLayer::Instance();
  Globals::IsFNSandboxOn = true;
  Globals::QV_AsyncConfigureSettings();
  EXPECT_EQ(layer.CompletedLeaguesUrl_QV(), site + "/qvgamesapi/fetchExpiredLeague3.0");
  Globals::IsFNSandboxOn = false;
  const auto variables = std::exchange(UpperGame::GetExperimentVariable, [](const std::string& key) {
    return std::string(key == "FN_URL_LEAGUES_RUNNING" ? "running" : "");
  });
  Globals::QV_AsyncConfigureSettings();
  UpperGame::GetExperimentVariable = variables;
  EXPECT_EQ(layer.RunningLeaguesUrl_QV(), site + "/qvgamesapi/running");
  EXPECT_EQ(layer.UpcomingLeaguesUrl_QV(), site + "/qvgamesapi/fetchUpcomingLeague2.0");
}

TEST_F(AsyncRequests, WithoutABackendNobodyWaits) {
  QV_ServerLayer::Instance().IsEnabled = false;
  EXPECT_EQ(Told([] { Facade::Init(); }, "not ready"), Lines{"not ready: -1[ASYNC_DISABLED][]"});
  EXPECT_EQ(Told([] { Facade::Init(); }, "not ready"), Lines{"not ready: -1[ASYNC_DISABLED][]"})
      << "for the next scene";
  Facade::Instance()->GetUserSavedData("ann", {}, "t");
  EXPECT_FALSE(Facade::IsBusy());
}

}  // namespace
