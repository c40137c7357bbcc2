#pragma once
#include "game/liveevents/screens/live_events_ui_controller.h"
#include "game/menu/upper_menu.h"
#include "game/state/screen_return.h"
#include "tests/game/home/home_test.h"
#include "tests/game/liveevents/live_events.h"

/// The menu scene with the screens of live events. There are only those events that the test adds.
class EventScreens : public HomeTest {
 protected:
  static LiveEventsController& Events() { return LiveEventsController::Instance(); }
  static LiveEventsUIController& Mode() { return LiveEventsUIController::Find(); }

  void SetUp() override {
    HomeTest::SetUp();
    m_time.Ask();
    Events().EventList.clear();
  }
  static LiveEvent& AddEvent(const char* from, const char* to, std::map<std::string, std::string> changes = {}) {
    changes["startTime"] = fmt::format("01-01-{}|00*00*00", from);
    changes["endTime"] = fmt::format("01-01-{}|00*00*00", to);
    Events().EventList.push_back(std::make_shared<LiveEvent>(MakeEvent(changes)));
    return *Events().EventList.back();
  }
  static void Open(const char* screen = "EventSelectionScreen") {
    Globals::LastScreenInfo::m_CurrentScreen = screen;
    GameController::Instance().Show(eGameControllers::LiveEventsController, ScreenNames::NONE);
    for (int i = 0; i < 300 && UpperMenu::IsPleaseWaitOn(); ++i) Frame();
    Frame(2);
  }

 private:
  TimeService m_time;
};
