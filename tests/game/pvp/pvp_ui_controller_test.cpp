#include "game/pvp/screens/pvp_ui_controller.h"

#include "engine/net/network.h"
#include "engine/ui/label.h"
#include "engine/ui/widget.h"
#include "game/menu/game_controller.h"
#include "game/menu/main_controller.h"
#include "game/menu/popup_message_screen.h"
#include "game/plugins/ads/qv_ad_mediation_manager.h"
#include "game/plugins/inbox/inbox.h"
#include "game/rewards/inbox/inbox_message.h"
#include "game/state/globals.h"
#include "game/state/internet_cheker.h"
#include "game/state/purse/user_data.h"
#include "game/state/scene_change.h"
#include "game/state/screen_return.h"
#include "tests/game/pvp/pvp_scene.h"

namespace {

using enum ePopupType;
using namespace Globals;
using namespace PVPScreenNames;
namespace InboxSystem = QVPlugins::InboxSystem;

using PVPUIControllerTest = PVPSceneTest;

TEST_F(PVPUIControllerTest, OpensTheLeaguesAndLeadsBackToTheHub) {
  Enter(ScreenNames::NONE);
  EXPECT_EQ(Leagues().CurrentScreenName(), PVP_LEAGUE_SELECTION_SCREEN);
  EXPECT_EQ(FightAnalysisData::Instance().m_eFightModePlayed, eGameModes::PVP);
  RunUntil([] { return IsBillingAvailable; });  // for players who are short of cash here
  PressBack();
  EXPECT_EQ(NextLeveltoLoad, "Menu3Dscene");
  EXPECT_EQ(LastScreenInfo::m_CurrentScreen, ScreenNames::MODE_SELECTION_SCREEN);
  EXPECT_EQ(LastScreenInfo::m_Contoller, eController::MENU_CONTROLLER);
}

TEST_F(PVPUIControllerTest, OpensTheScreenToWhichThePlayerComesBack) {
  Enter(PVP_RESULT_SCREEN);
  EXPECT_EQ(Leagues().CurrentScreenName(), PVP_RESULT_SCREEN);

  Leagues().VisitGarage(ScreenNames::UPGRADE_NEW, eLoadingType::LOADING5);
  GameController& game = GameController::Instance();
  const auto isInGarage = [&game] {
    const MainController* menu = game.MainControllerHandle();
    return menu && menu->CurrentScreenName() == ScreenNames::UPGRADE_NEW;
  };
  for (int i = 0; i < 900 && !isInGarage(); ++i) Frame();
  ASSERT_TRUE(isInGarage());
  Frame(30);
  PressBack();
  EXPECT_EQ(NextLeveltoLoad, "PVPScene");
  EXPECT_EQ(LastScreenInfo::m_CurrentScreen, PVP_RESULT_SCREEN);
}

TEST_F(PVPUIControllerTest, OpensWhatTheTopBarLeadsTo) {
  Enter("no_such_screen");
  EXPECT_EQ(Leagues().CurrentScreenName(), PVP_LEAGUE_SELECTION_SCREEN);
  Press("module_btn");
  EXPECT_EQ(Leagues().CurrentPopUpType(), MODULE);
  Press("module_popup_close_btn");
  EXPECT_EQ(Leagues().CurrentPopUpType(), NONE);
  EXPECT_FALSE(isCustomPopUpActive);
  for (const auto& [button, screen] : {std::pair("communication_button", ScreenNames::INBOX_SCREEN),
                                       {"gacha_inventory_button", ScreenNames::GACHA_INVENTORY_SCREEN}}) {
    Press(button);
    EXPECT_EQ(Leagues().CurrentScreenName(), screen);
    Leagues().UpdateUserDataOnScreen();
    for (const char* other : {"communication_button", "gacha_inventory_button"}) {
      EXPECT_FALSE(FindObject(other)->Get<Button>()->IsInteractable()) << "they would lead back to each other for ever";
    }
    isFromInappOrProfile = true;  // he visits the store, which lies in a scene of its own
    Enter(screen);
    Press("backbutton");
    EXPECT_EQ(Leagues().CurrentScreenName(), PVP_LEAGUE_SELECTION_SCREEN);
  }
}

TEST_F(PVPUIControllerTest, LeavesTheMenuItsBackKeyWhenTwoButtonsArePressedAtOnce) {
  Enter(ScreenNames::NONE);
  for (const char* button : {"backbutton", "gacha_inventory_button"}) FindObject(button)->Get<Button>()->Tap();
  const auto menu = [] { return GameController::Instance().MainControllerHandle(); };
  const auto isOpen = [&menu] { return menu() && menu()->CurrentScreenName() != ScreenNames::NONE; };
  for (int i = 0; i < 900 && !isOpen(); ++i) Frame();
  ASSERT_TRUE(isOpen());
  Frame(30);
  menu()->ShowScreen(ScreenNames::LEGEND_ROBOT_SELECTION_SCREEN, true);
  menu()->HandleBackKey();
  EXPECT_EQ(menu()->CurrentScreenName(), ScreenNames::NEW_OWNED_ROBOT_SCREEN);
}

TEST_F(PVPUIControllerTest, ReadsMessagesWithoutTheirWaysThroughTheMenu) {
  InboxMessage::PushMessage("The store has filled its shelves");
  Enter(ScreenNames::NONE);
  Press("communication_button");
  InboxEvents::OnInboxReadEvent(std::make_shared<InboxMessage>(InboxSystem::Inbox::GetAllRewardList()->back()));
  Frame();
  EXPECT_TRUE(FindObject("buttonDelete"));
  EXPECT_FALSE(FindObject("buttonNavigate"));
}

TEST_F(PVPUIControllerTest, ShowsWhatAReminderHasBrought) {
  localPushPayload = "2|Currency|cash|||30";
  const int before = UserData::Instance().m_objBalance.Cash();
  Enter(ScreenNames::NONE);
  EXPECT_EQ(UserData::Instance().m_objBalance.Cash(), before + 30);
  EXPECT_TRUE(bIsLocalNotiPopUpActive);
  PressBack();
  EXPECT_FALSE(bIsLocalNotiPopUpActive);
  EXPECT_EQ(Leagues().CurrentScreenName(), PVP_LEAGUE_SELECTION_SCREEN);
}

TEST_F(PVPUIControllerTest, LetsTheEnergyGlow) {
  Enter(ScreenNames::NONE);
  PvPEnergyCore& energy = UserData::Instance().m_PvPEnergyCore;
  const auto glows = [] {
    std::string colors;
    for (const char* color : {"red", "green", "blue"}) {
      if (FindObject(std::string(color) + "batteryanim")->Need<Widget>().alpha > 0) colors += color;
    }
    return colors;
  };
  energy.ConsumeBatteryLevelByValue(3, true);
  Frame(2);
  EXPECT_EQ(glows(), "red");
  Frame(30);
  EXPECT_EQ(glows(), "");
  energy.FillBatteryLevelByValue(2);
  Frame(2);
  EXPECT_EQ(glows(), "green");
  const Object* league = FindObject("pvp_battery");
  EXPECT_EQ(league->Need<Label>("m_BatteryValue").Text(),
            fmt::format("{}/{}", energy.BatteryLevel(), energy.MaxBatteryLevel()));
}

TEST_F(PVPUIControllerTest, RefillsTheEnergyOfTheLeagues) {
  Enter(ScreenNames::NONE);
  QVAdMediationManager::Initialize(16);
  PvPEnergyCore& energy = UserData::Instance().m_PvPEnergyCore;
  PlayerGameCurrency& purse = UserData::Instance().m_objBalance;
  const auto open = [] {
    FindObject("pvp_battery")->Need<Button>("battery_tap_btn").Tap();
    Frame(2);
    EXPECT_EQ(Leagues().CurrentPopUpType(), BATTERY);
  };
  const auto expectClosed = [](const char* after) {
    EXPECT_EQ(Leagues().CurrentPopUpType(), NONE) << after;
    EXPECT_FALSE(isCustomPopUpActive) << after;
  };
  purse.SetCash(5);
  for (const int cashLeft : {5, 0}) {
    energy.ConsumeBatteryLevelByValue(7, false);
    open();
    EXPECT_EQ(FindObject("battery_popup_title")->Need<Label>().Text(), "Versus energy");
    Press("battery_popup_btn_fullcharge");
    Press("yes_button");
    EXPECT_EQ(energy.BatteryLevel(), 10);
    EXPECT_EQ(purse.Cash(), cashLeft) << "only the first time is free";
    expectClosed("a refill");
  }
  energy.ConsumeBatteryLevelByValue(5, false);
  open();
  Press("battery_popup_btn_adcolony");
  EXPECT_TRUE(PopupMessageScreen::m_bIsPopUpActive()) << "5 units are enough";
  Press("ok_button");
  expectClosed("no video");
  energy.ConsumeBatteryLevelByValue(1, false);
  open();
  Press("battery_popup_btn_adcolony");
  expectClosed("a video");
  Frame(10);
  EXPECT_GT(energy.BatteryLevel(), 4);
  Press("module_btn");
  PressBack();
  expectClosed("the next popup");
  EXPECT_EQ(Leagues().CurrentScreenName(), PVP_LEAGUE_SELECTION_SCREEN);
  purse.SetCash(0);
  open();
  for (const char* button : {"battery_popup_btn_fullcharge", "yes_button", "yes_button"}) Press(button);
  EXPECT_EQ(NextLeveltoLoad, "InappScene");
}

TEST_F(PVPUIControllerTest, LetsThePlayerLeaveWithoutTheInternet) {
  Enter(ScreenNames::NONE);
  InternetCheker::OnInternetConnectivityStatusChange(false);
  Frame();
  ASSERT_TRUE(PopupMessageScreen::m_bIsPopUpActive());
  NextLeveltoLoad.clear();
  PressBack();
  EXPECT_EQ(NextLeveltoLoad, "Menu3Dscene");
}

TEST_F(PVPUIControllerTest, LeavesTheMenuItsOwnWayBackFromTheInboxWhenTheInternetGoes) {
  Enter(ScreenNames::NONE);
  Press("communication_button");
  Press("achievement_button");
  ASSERT_EQ(NextLeveltoLoad, "ProfileScene");  // from which he would come back to the leagues' inbox
  SetNetworkReachability(Reachability::None);
  Scenes::Load("PVPScene");
  Frame(2);
  RunUntil([] { return PopupMessageScreen::m_bIsPopUpActive(); });
  PressBack();
  const auto menu = [] { return GameController::Instance().MainControllerHandle(); };
  RunUntil([&menu] { return menu() && menu()->CurrentScreenName() == ScreenNames::MODE_SELECTION_SCREEN; });
  Frame(30);
  menu()->ShowScreen(ScreenNames::INBOX_SCREEN, true);
  menu()->HandleBackKey();
  EXPECT_EQ(menu()->CurrentScreenName(), ScreenNames::MODE_SELECTION_SCREEN);
}

}  // namespace
