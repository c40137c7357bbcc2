#pragma once
#include <thread>

#include "engine/core/world.h"
#include "game/liveevents/live_events_controller.h"
#include "game/robots/custom_robot_handler.h"
#include "game/robots/owned_robots_info.h"
#include "game/state/clock/server_timer.h"
#include "game/state/save/custom_player_pref.h"
#include "tests/game/robots/catalogue.h"
#include "tests/services/server_at_noon.h"

/// The event "Test", whose tables say something else in these places.
inline LiveEvent MakeEvent(const std::map<std::string, std::string>& changes = {}) {
  LECustomConfig config;
  config.data = {{"startTime", "01-01-2020|00*00*00"},
                 {"endTime", "01-01-2040|00*00*00"},
                 {"DiffModesFiles", "EventName_0.txt"},
                 {"UnlockCondition", "XP,1"},
                 {"EntryCondition", "OwnedCount,1"},
                 {"BonusScoreData", "none,0"},
                 {"ScoreMultiplier", "0.25"},
                 {"MultiplierCap", "2"},
                 {"NoOfDiffModes", "1"},
                 {"DiffModesPoints", "100"},
                 {"DiffModeUnlocksAt", "0"},
                 {"MilestonePoints", "100,250,500"},
                 {"MilestoneRewards", "Currency;coin;10,Currency;coin;20|Currency;cash;1,Currency;coin;40"},
                 {"GoldForHP", "1,2,3"},
                 {"MpForHP", "10,20,30"}};
  for (const auto& [key, value] : changes) config.data[key] = value;
  return LiveEvent("Test", config);
}
inline std::shared_ptr<PlayerRobotInfo> MakeRobot(int rank) {
  const auto robot = std::make_shared<PlayerRobotInfo>("hexley");
  robot->SetMyAPS({400, static_cast<float>(2 * rank) - 32, 0});  // a rank is 25 of armor or 2 of power
  return robot;
}

/// Tells the time when it is asked. Before that nobody knows which events are on.
class TimeService {
 public:
  void Ask() {
    m_services.emplace();
    setenv("ROBOT_BOXING_SERVICES", m_services->Address().c_str(), 1);
    ServerTimer::Instance()->GetCurrentTimerDetails();
    for (int i = 0; i < 5000 && !ServerTimer::Instance()->IsDateKnown(); ++i) {
      World::Get().RunFrame(0);
      std::this_thread::sleep_for(std::chrono::milliseconds(1));
    }
    ASSERT_TRUE(ServerTimer::Instance()->IsDateKnown());
  }

 private:
  std::optional<ServerAtNoon> m_services;
};

/// Live events of the test's own.
class LiveEventsTest : public CatalogueTest {
 protected:
  LiveEventsTest() { Catalogue(); }

  void AskForTime() { m_time.Ask(); }
  static LiveEventsController& Events() { return LiveEventsController::Instance(); }

 private:
  TimeService m_time;
};
