/*
 * Checks how the plugins learn the time and whether a connection exists. Raw NTP packets and
 * settings are tested without any request. The later tests send the monitor, the clock and the
 * shared timer to two routes of the local server: one refuses and counts its questions, the other
 * answers with a fixed date in its header. Frames are run until an answer shows.
 */
#include <httplib.h>

#include "engine/core/workers.h"
#include "engine/net/network.h"
#include "game/plugins/internet/qv_internet.h"
#include "game/plugins/internet/qv_internet_thread.h"
#include "game/plugins/internet/qv_timer.h"
#include "game/plugins/plugins_manager.h"
#include "game/utils/response_header.h"
#include "services/service.h"
#include "tests/game/plugins/plugin_test.h"

namespace {

constexpr int64_t kNewYear2024 = 1'704'067'200'000;

// Atomic because the server handles requests on its own threads. Nothing resets the counts, so
// they add up over the whole process.
std::array<std::atomic<int>, 3> s_questions;  // to each server without a clock
const Service s_service([](const ServiceHost& host) {
  host.http.Get("/test/no-clock/(\\d)", [](const httplib::Request& request, httplib::Response& response) {
    ++s_questions.at(std::stoul(request.matches[1]));
    response.status = 503;
  });
  host.http.Get("/test/2024", [](const httplib::Request&, httplib::Response& response) {
    response.set_header("Date", "Mon, 01 Jan 2024 00:00:00 GMT");
    response.status = 204;
  });
});

std::string Address(const std::string& path) { return std::string(kServicesHost) + "/test/" + path; }

TEST(TimeServers, NtpAnswers) {
  struct Case {
    const char* stamp;
    size_t size;
    int64_t millis;
  };
  // The last four stamp bytes are a binary fraction of a second: 0x80000000 of 2^32 is a half,
  // hence the 500 ms. A packet one byte short and a stamp of zeros both give 0.
  for (const Case& test : {Case{"\xE9\x3C\x7F\x00\x80\x00\x00\x00", 48, kNewYear2024 + 500},
                           Case{"\xE9\x3C\x7F\x00\x80\x00\x00\x00", 47, 0}, Case{"\0\0\0\0\0\0\0\0", 48, 0}}) {
    // The transmit stamp fills bytes 40 to 47 of an NTP packet. Its length is passed along because
    // it contains zero bytes, at which a plain C string would end.
    const std::string answer = std::string(40, '\x1C') + std::string(test.stamp, 8);
    EXPECT_EQ(GetTimeFromNTPServerResponse(std::string_view(answer).substr(0, test.size)), test.millis);
  }
}

TEST(TimeServers, SettingsFallBackToTheBuiltInOnes) {
  const QVInternetConfigData builtIn = QVInternetConfigData::GetDefaultData();
  EXPECT_FALSE(builtIn.IsHttpCodeValid(404));
  EXPECT_TRUE(builtIn.IsHttpCodeValid(204));
  for (const char* json : {"no JSON", R"({"timeServersList":[],"timeoutInMillis":0,"maxUpdateIntervalInMillis":-1})"}) {
    const QVInternetConfigData read = QVInternetConfigData::Read(json);
    EXPECT_EQ(read.timeServersList, builtIn.timeServersList);
    EXPECT_EQ(read.timeoutInMillis, 5000);
    EXPECT_EQ(read.maxUpdateIntervalInMillis, 20000);
  }
  const QVInternetConfigData own = QVInternetConfigData::Read(R"({"timeServersList":["a"],"timeoutInMillis":7})");
  EXPECT_EQ(own.timeServersList, std::vector<std::string>{"a"});
  EXPECT_EQ(own.timeoutInMillis, 7);
  EXPECT_TRUE(own.IsHttpCodeValid(404)) << "without a list no code means that the connection is lost";
}

class InternetTest : public PluginTest {};

TEST_F(InternetTest, TwoRoundsAtOnceAskEveryServer) {
  QVInternetConfigData settings = QVInternetConfigData::GetDefaultData();
  settings.timeServersList = {Address("no-clock/0"), Address("no-clock/1"), Address("no-clock/2")};
  const QVInternetThread monitor(settings);
  const auto ask = [&] {
    int status = 0;
    EXPECT_EQ(monitor.GetCurrentMillis(status, {}), 0);
    EXPECT_EQ(status, 404);
  };
  // Both threads use the same const monitor. Each round has to walk the whole list by itself, so
  // every server counts 1 + 1 = 2. The counts are final only after the join.
  std::thread other(ask);
  ask();
  other.join();
  for (const auto& questions : s_questions) EXPECT_EQ(questions, 2);
}

TEST_F(InternetTest, MonitorsTheConnectionAndSetsTheClock) {
  setenv("ROBOT_BOXING_TIME_SERVERS", (Address("no-clock/0") + " " + Address("2024")).c_str(), 1);
  QVInternet* internet = QVInternet::Instance();
  EXPECT_TRUE(internet->IsInternetConnected()) << "nobody has looked yet";
  internet->InitializeInternetMonitoring();
  EXPECT_TRUE(internet->IsInternetMonitoringInProgress());
  RunFramesUntil([&] { return internet->CurrentRealTimeMillis() > 0; });
  EXPECT_EQ(internet->CurrentRealTimeMillis(), kNewYear2024);
  RunFramesUntil([] { return QVTimer::Instance()->IsTimerReady(); });
  // The value above is the server's answer itself and can be compared exactly. This clock has been
  // running since then, so it gets 10 seconds of room.
  EXPECT_LT(std::abs(internet->CurrentTimeMillis() - kNewYear2024), 10'000);
  EXPECT_TRUE(internet->IsInternetConnected());
  SetNetworkReachability(Reachability::None);
  EXPECT_FALSE(internet->IsInternetConnected());

  World::Get().Pause(true);
  EXPECT_FALSE(internet->IsInternetMonitoringInProgress());
  World::Get().Pause(false);
  EXPECT_TRUE(internet->IsInternetMonitoringInProgress());
  const auto start = std::chrono::steady_clock::now();
  World::Get().Quit();
  EndWorkers();
  EXPECT_LT(std::chrono::steady_clock::now() - start, std::chrono::seconds(2)) << "the monitor sleeps for 3 seconds";
}

TEST_F(InternetTest, ClockFollowsServersAlone) {
  QVPlugins::Internet::Timer clock;
  const int64_t device = Util::GetMilliSeconds(DeviceClock::UtcNow());
  EXPECT_EQ(clock.CurrentMilliSeconds(), device);
  EXPECT_FALSE(clock.ShouldUpdate(0));
  EXPECT_TRUE(clock.ShouldUpdate(1));
  clock.SetServerTimeFromServerResponse(ResponseHeader({{"Date", "yesterday"}}, 200));
  EXPECT_FALSE(clock.IsInitialized()) << "a date that is none does not set the clock to 1970";

  clock.SetServerTimeInMillis(kNewYear2024, false);
  // The tolerance includes its ends in both directions: 10,000 ms off is left alone, 10,001 ms
  // calls for an update.
  for (const int64_t difference : {0, 10'000, -10'000}) EXPECT_FALSE(clock.ShouldUpdate(kNewYear2024 + difference));
  for (const int64_t difference : {10'001, -10'001}) EXPECT_TRUE(clock.ShouldUpdate(kNewYear2024 + difference));
  // The three days that the player adds must not show; only the frame of 0.25 s moves the clock,
  // by 250 ms.
  DeviceClock::SetByPlayer(DeviceClock::Now().AddDays(3));
  World::Get().RunFrame(0.25);
  EXPECT_EQ(clock.CurrentMilliSeconds(), kNewYear2024 + 250);
  EXPECT_EQ(clock.CurrentDateTime().Year(), 2024);
  clock.StopStopwatch();
  EXPECT_GT(clock.CurrentMilliSeconds(), device);
}

TEST_F(InternetTest, CallersShareOneAnswer) {
  setenv("ROBOT_BOXING_TIME_SERVERS", Address("2024").c_str(), 1);
  std::string answers;
  // Both callers ask before a frame runs. The first one throws, and the second must still get the
  // time after it.
  QVTimer::Instance()->RefreshCurrentTimeFromServer([&](int64_t) {
    answers += "a";
    throw std::runtime_error("on purpose");
  });
  QVTimer::Instance()->RefreshCurrentTimeFromServer([&](int64_t time) { answers += time == kNewYear2024 ? "b" : "?"; });
  RunFramesUntil([&] { return answers.size() >= 2; });
  EXPECT_EQ(answers, "ab");

  std::vector<bool> pauses;
  QVTimer::OnTimerPause.Add([&](bool isPaused, int64_t now) {
    pauses.push_back(isPaused);
    // On pausing, the clock still gives the server's time, close to the start of 2024. On return
    // it is no longer set and gives the device's time, which lies beyond the 100 seconds.
    EXPECT_EQ(now < kNewYear2024 + 100'000, isPaused) << "the clock stands still in the background";
  });
  PluginsManager::OnApplicationPaused(true);
  EXPECT_FALSE(QVTimer::Instance()->IsInitialized());
  PluginsManager::OnApplicationPaused(false);
  EXPECT_EQ(pauses, (std::vector<bool>{true, false}));
  RunFramesUntil([] { return QVTimer::Instance()->IsInitialized(); });
}

TEST(Workers, StopAtTheEnd) {
  std::atomic<int> ended = 0;
  for (int i = 0; i < 3; ++i) {
    // The workers write to a local counter, so EndWorkers may return only when all three are
    // through. The stop cuts the minute short, which makes the sleep return false, and the
    // exception must stay inside its worker.
    RunOnWorker([&](const std::stop_token& stop) {
      EXPECT_FALSE(SleepUntilStopped(std::chrono::minutes(1), stop));
      ++ended;
      throw std::runtime_error("on purpose");
    });
  }
  EndWorkers();
  EXPECT_EQ(ended, 3);
}

}  // namespace
