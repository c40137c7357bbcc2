#include "game/liveevents/screens/live_events_ui_controller.h"

#include "engine/net/network.h"
#include "game/menu/popup_message_screen.h"
#include "game/menu/upper_menu.h"
#include "game/state/globals.h"
#include "game/state/internet_cheker.h"
#include "game/state/screen_return.h"
#include "tests/game/home/home_test.h"
#include "tests/game/liveevents/live_events.h"

namespace {

class LiveEventsUIControllerTest : public HomeTest {
 protected:
  void SetUp() override {
    HomeTest::SetUp();
    COwnedRobotsInfo::Instance().AddRobotInOwnedList("hexley", eLeague::BRONZE);
    LiveEventsController::Instance().selectedEvent = std::make_shared<LiveEvent>(MakeEvent());
  }
  static LiveEventsUIController& Mode() { return LiveEventsUIController::Find(); }
  static void WaitForScreens() {
    for (int i = 0; i < 300 && UpperMenu::IsPleaseWaitOn(); ++i) Frame();
    Frame(2);
  }
};

TEST_F(LiveEventsUIControllerTest, LeadsToTheHubWithoutInternet) {
  Globals::LastScreenInfo::m_CurrentScreen = "EventPrefightScreen";
  GameController::Instance().Show(eGameControllers::LiveEventsController, ScreenNames::NONE);
  InternetCheker::OnInternetConnectivityStatusChange(false);
  EXPECT_FALSE(PopupMessageScreen::m_bIsPopUpActive()) << "there is no screen yet";
  WaitForScreens();
  SetNetworkReachability(Reachability::None);
  InternetCheker::OnInternetConnectivityStatusChange(false);
  SetNetworkReachability(Reachability::LocalNetwork);
  Press("ok_button");
  EXPECT_EQ(Mode().CurrentScreenName(), "EventPrefightScreen") << "it is back";
  EXPECT_TRUE(Mode().IsActive());
  SetNetworkReachability(Reachability::None);
  InternetCheker::OnInternetConnectivityStatusChange(false);
  Press("ok_button");
  EXPECT_FALSE(Mode().IsActive());
  EXPECT_EQ(Menu().CurrentScreenName(), ScreenNames::MODE_SELECTION_SCREEN);
}

TEST_F(LiveEventsUIControllerTest, OpensInItsOwnSceneUnderTheGiftOfAReminder) {
  Globals::LastScreenInfo::m_CurrentScreen = "EventPrefightScreen";
  Globals::LastScreenInfo::m_Contoller = eController::LIVE_ENVENT_CONTROLLER;
  Globals::localPushPayload = "1|Currency|coins|||100";
  Scenes::Load("LiveEventsScene");
  Seconds(3);
  EXPECT_EQ(Mode().CurrentScreenName(), "EventPrefightScreen");
  EXPECT_TRUE(Mode().FindScreen("EventPrefightScreen")->object->IsActive());
  EXPECT_TRUE(Mode().FindScreen("LocalPushRewardPopUp")->object->IsActive());
}

}  // namespace
