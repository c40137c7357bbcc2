#pragma once
#include <thread>

#include "engine/app/device_clock.h"
#include "engine/core/world.h"
#include "game/state/clock/server_timer.h"
#include "game/state/globals_saved.h"
#include "game/state/purse/user_data.h"
#include "tests/game/robots/catalogue.h"

/// To noon of 2 March 2027.
inline void SetClocks() {
  setenv("ROBOT_BOXING_SERVICES", "http://127.0.0.1:9", 1);  // nobody there knows another time
  DeviceClock::Set(DateTime(2027, 3, 2, 12).UtcToLocal());
}

/// Events with tables of the test, on that day.
class EventsTest : public CatalogueTest {
 protected:
  EventsTest() {
    Catalogue();
    Globals::BYORTutorialModeActive = false;
    SetClocks();
    ServerTimer::Instance()->GetCurrentTimerDetails();
  }
  /// Until the tables are read.
  static void WaitFor(const std::function<bool()>& isReady) {
    for (int i = 0; i < 5000 && !isReady(); ++i) {
      World::Get().RunFrame(0);
      std::this_thread::sleep_for(std::chrono::milliseconds(1));
    }
  }
  static PlayerGameCurrency& Purse() { return UserData::Instance().m_objBalance; }
};
