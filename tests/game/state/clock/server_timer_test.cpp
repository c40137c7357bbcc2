#include "game/state/clock/server_timer.h"

#include <httplib.h>

#include "engine/core/clock.h"
#include "engine/storage/preferences.h"
#include "game/state/save/custom_player_pref.h"
#include "game/state/save/save_keys.h"
#include "tests/game/utils/plugins_and_services.h"

namespace {

/// A time service that answers what the test wants.
class ServerTimerTest : public testing::Test {
 protected:
  ServerTimerTest() {
    m_http.Get("/qvgamesapi/getTimerData", [this](const httplib::Request& request, httplib::Response& response) {
      EXPECT_FALSE(request.get_param_value("gameId").empty());
      response.set_content(answer, "application/json");
    });
    m_http.set_keep_alive_max_count(1);  // else its end takes seconds
    const int port = m_http.bind_to_any_port("127.0.0.1");
    setenv("ROBOT_BOXING_SERVICES", fmt::format("http://127.0.0.1:{}", port).c_str(), 1);
    m_thread = std::thread([this] { m_http.listen_after_bind(); });
    while (!m_http.is_running()) std::this_thread::yield();

    ServerTimer::OnTimerUpdateEvent.Add([this](const TimerData& data) { Note("update", data.TimerId()); });
    ServerTimer::OnTimerExpiredEvent.Add([this](int64_t id, const TimerData&) { Note("expired", id); });
    ServerTimer::OnTimerErrorEvent.Add([this](int64_t id, const std::string& error) { Note(error, id); });
    ServerTimer::OnTimeRemainingCheckEvent.Add([this](int64_t id) { Note("check", id); });
  }
  ~ServerTimerTest() override {
    m_http.stop();
    m_thread.join();
  }

  /// Asks and waits for the answer; then tells the events that came.
  std::string Ask(const std::string& text) {
    answer = text;
    timer->GetCurrentTimerDetails();
    const size_t before = events.size();
    for (int i = 0; i < 5000 && events.size() == before; ++i) {
      World::Get().RunFrame(0);
      std::this_thread::sleep_for(std::chrono::milliseconds(1));
    }
    return TakeEvents();
  }
  std::string TakeEvents() { return std::exchange(events, {}); }
  static std::string Ok(const std::string& data) { return R"([{"status":"ok","timerData":{)" + data + "}}]"; }

  std::string answer;
  std::string events;
  ServerTimer* const timer = ServerTimer::Instance();

 private:
  void Note(const std::string& what, int64_t id) { events += fmt::format("{} {};", what, id); }
  httplib::Server m_http;
  std::thread m_thread;
};

const char* const kAnswer =
    R"("timeId":7,"timeRemaining":"10000","currentDateTime":1700000000500,"currentDateTimeGMTInSec":1700000000)";

TEST_F(ServerTimerTest, TellsTheServersTimeAndCountsItsTimerDown) {
  EXPECT_LT(timer->GetEpochCurrentTime(), 60) << "before the first answer it is January 1970";
  World::Get().RunFrame(7200);  // offline for two hours
  EXPECT_EQ(Ask(Ok(kAnswer)), "check -1;update 7;");
  EXPECT_EQ(timer->GetEpochCurrentTime(), 1700000000);
  EXPECT_EQ(CustomPlayerPref::GetString(PlayerPrefData::Key_InstalledDate), "1700000000");
  EXPECT_EQ(timer->TimeRemaining(), 15000);
  EXPECT_EQ(timer->GetCurretTimeInSeconds(), 1700000000 - 946684800);

  World::Get().RunFrame(14.9);
  EXPECT_EQ(timer->TimeReminingStr(), "00:00:00");
  EXPECT_EQ(timer->GetEpochCurrentTime(), 1700000014);
  EXPECT_NEAR(timer->CurrentDateTime().UnixSeconds(), 1700000015.4, 0.001);
  World::Get().RunFrame(0.2);
  EXPECT_EQ(TakeEvents(), "check 7;");
  World::Get().RunFrame(1.4);
  EXPECT_EQ(TakeEvents(), "") << "asks again after 1.5 to 2.5 seconds";

  EXPECT_EQ(Ask(Ok(R"("timeId":8,"timeRemaining":600000,"currentDateTimeGMTInSec":1700000100)")), "expired 7;");
  EXPECT_EQ(CustomPlayerPref::GetString(PlayerPrefData::Key_InstalledDate), "1700000000") << "the first one stays";
  EXPECT_EQ(Preferences::Shared().GetString("ST_TimerId"), "8");
  World::Get().RunFrame(60);
  EXPECT_EQ(timer->GetEpochCurrentTime(), 1700000160);
}

TEST_F(ServerTimerTest, GoesOnWhileTheGameIsInTheBackground) {
  DeviceClock::FollowFrames(false);
  Ask(Ok(kAnswer));
  const DateTime before = timer->CurrentDateTime();
  std::this_thread::sleep_for(std::chrono::milliseconds(50));
  World::Get().RunFrame(0);
  EXPECT_GE((timer->CurrentDateTime() - before).TotalSeconds(), 0.05);
}

TEST_F(ServerTimerTest, FallsBackToTheDevicesTimeOnce) {
  DeviceClock::Set(DateTime(2024, 5, 1));
  World::Get().RunFrame(100);
  const std::string error = "check -1;Error From Server -1;";
  EXPECT_EQ(Ask("no json"), error);
  EXPECT_TRUE(timer->IsErrorOccured());
  const int64_t device = ServerTimer::ConvertToUnixTimestamp(DeviceClock::UtcNow());
  EXPECT_EQ(timer->GetEpochCurrentTime(), device);
  World::Get().RunFrame(50);
  EXPECT_EQ(Ask(Ok(R"("timeId":7)")), error) << "an answer without the time is none";
  EXPECT_EQ(Ask(R"({"status":"error","error":{"message":"[closed]"}})"), "check -1;closed -1;");
  EXPECT_EQ(timer->GetEpochCurrentTime(), device + 50) << "later failures leave the clock alone";
  EXPECT_FALSE(CustomPlayerPref::HasKey(PlayerPrefData::Key_InstalledDate));
}

TEST_F(ServerTimerTest, UnderstandsTheLocalServer) {
  Server server(DataFolder());
  setenv("ROBOT_BOXING_SERVICES", server.Address().c_str(), 1);
  EXPECT_TRUE(Ask("").starts_with("check -1;update "));
  EXPECT_NEAR(static_cast<double>(timer->GetEpochCurrentTime()), static_cast<double>(std::time(nullptr)), 5);
  EXPECT_GT(timer->TimeRemaining(), 5000);
}

}  // namespace
