// The store and the profile in scenes of their own: the ways there and back, and what is bought on the way.
#include "game/earlier/in_app_controller_old.h"
#include "game/earlier/in_app_screen_old.h"
#include "game/earlier/inapp_purchase_listener_old.h"
#include "game/earlier/profile_screen_controller_old.h"
#include "game/earlier/turning_poster.h"
#include "game/menu/game_controller.h"
#include "game/menu/main_controller.h"
#include "game/menu/popup_host.h"
#include "game/menu/popup_message_screen.h"
#include "game/menu/upper_menu.h"
#include "game/plugins/billing/iap_controller.h"
#include "game/robots/owned_robots_info.h"
#include "game/state/globals.h"
#include "game/state/globals_player.h"
#include "game/state/purse/user_data.h"
#include "game/state/save/custom_player_pref.h"
#include "game/state/save/save_keys.h"
#include "game/state/scene_change.h"
#include "game/state/upper_game.h"
#include "game/store/purchases/inapp_purchase.h"
#include "game/store/purchases/unibill_iap_event_listener.h"
#include "tests/game/pvp/pvp_scene.h"

namespace {

using namespace PVPScreenNames;
using Globals::LastScreenInfo::m_Contoller;
using Globals::LastScreenInfo::m_CurrentScreen;

class StoreScene : public PVPSceneTest {
 protected:
  void SetUp() override {
    UpperMenu::OnMenuOpened();  // he has come through the menu
    Purse().AddCash(100);       // with less he gets an offer when he leaves
    UpperGame::UploadProgressionData = [] { ++s_uploads; };
    s_uploads = 0;
    CustomPlayerPref::SetInt(PlayerPrefData::Key_INTRO_ACHIEVEMENT_POPUP, 1, true);
  }
  static PlayerGameCurrency& Purse() { return UserData::Instance().m_objBalance; }
  static InAppScreen_Old* Store() { return FindComponent<InAppScreen_Old>(); }
  static void AwaitStore() {
    RunUntil([] { return Store() && Globals::IsBillingAvailable; });
    Frame(5);
  }
  static void AwaitProfile() {
    RunUntil([] { return FindComponent<ProfileScreenController_Old>() && FindObject("achlist"); });
    Frame(5);
  }
  static void AwaitLeagues() {
    RunUntil([] { return PVPUIController::Find() && Leagues().HasOpenScreen(); });
    Frame(5);
  }
  /// Without the leagues.
  static void OpenAlone(eInAppScreen section) {
    Globals::gInAppScreen = section;
    Scenes::Load("InappScene");
    Frame(2);
    AwaitStore();
  }
  static inline int s_uploads = 0;
};

TEST_F(StoreScene, SellsCoinsOnTheWayFromALeagueAndBack) {
  Enter(PVP_ROBOT_SELECTION_SCREEN);
  const std::string left = Leagues().CurrentScreenName();
  const int coins = Purse().Coins();
  Press("cashcoin_addbutton");
  AwaitStore();
  EXPECT_EQ(PopupHost::Find()->Name(), eGameControllers::InAppController);
  PopupHost::OpenStore(eInAppScreen::coin_selector);
  Store()->Buy("com.halvanegames.kdmarena.grindcurrency1");
  Frame(10);
  EXPECT_EQ(Purse().Coins(), coins + 5000);
  PressBack();  // the message
  PressBack();
  PressBack();  // in the frames before the scene changes
  AwaitLeagues();
  EXPECT_EQ(Leagues().CurrentScreenName(), left);
  EXPECT_EQ(Purse().Coins(), coins + 5000);
  EXPECT_EQ(s_uploads, 3) << "before and after the purchase, and once on the way";
}

TEST_F(StoreScene, FindsTheWayBackFromTheProfileThroughTheStore) {
  Enter(PVP_LEAGUE_SELECTION_SCREEN);
  Press("achievement_button");
  AwaitProfile();
  PopupHost::OpenStore(eInAppScreen::cash_selector);
  AwaitStore();
  PressBack();
  AwaitProfile();
  PressBack();
  AwaitLeagues();
  EXPECT_FALSE(GameController::Instance().BackFromDiffController) << "the career's map wouldn't show what a fight opens";
}

TEST_F(StoreScene, LeadsToTheMenuWhereNoSceneIsLeftToReturnTo) {
  for (const eController from : {eController::MENU_CONTROLLER, eController::INAPP_CONTROLLER,
                                 eController::BYOR_CONTROLLER, eController::TAG_CONTROLLER}) {
    m_Contoller = from;
    OpenAlone(eInAppScreen::cash_selector);
    PressBack();
    EXPECT_EQ(Globals::NextLeveltoLoad, "Menu3Dscene") << NameOf(from);
    EXPECT_EQ(m_Contoller, from) << "the menu hands over to the teams";
  }
}

TEST_F(StoreScene, GivesWhatIsPaidWhileThePlayerLeaves) {
  m_Contoller = eController::PVP_CONTROLLER;
  OpenAlone(eInAppScreen::coin_selector);
  const int coins = Purse().Coins();
  InappPurchase::BuyProduct("com.halvanegames.kdmarena.grindcurrency1");
  PopupMessageScreen::ClosePopUpMessage();
  FindComponent<InAppController_Old>()->BackButtonPress();
  AwaitLeagues();
  Frame(10);
  EXPECT_EQ(Purse().Coins(), coins + 5000);
  EXPECT_TRUE(PopupMessageScreen::m_bIsPopUpActive()) << "told in the leagues";
}

TEST_F(StoreScene, BeginsWhatWasTappedBeforeThePricesCame) {
  OpenAlone(eInAppScreen::coin_selector);
  const int coins = Purse().Coins();
  Unibill_IAP_EventListener::hasBillerAnswered = false;
  Store()->Buy("com.halvanegames.kdmarena.grindcurrency1");
  Frame(10);
  EXPECT_EQ(Purse().Coins(), coins);
  EXPECT_FALSE(PopupMessageScreen::m_bIsPopUpActive());
  for (int answer = 0; answer < 2; ++answer) {  // it comes twice
    IAPController::onInitializationFinish(IAPManager::GetAllPurchableItems(), QVIAPErrorCodes::NONE);
  }
  Frame(10);
  EXPECT_EQ(Purse().Coins(), coins + 5000);
}

TEST_F(StoreScene, SellsRobotsForCashOnce) {
  OpenAlone(eInAppScreen::robot_pack_selector);
  const InAppData::RobotPackData& pack = InAppData::Instance().m_RobotPackDataList[1];
  ASSERT_TRUE(pack.m_bIsOnSale);
  const int cash = Purse().Cash();
  const int spent = Globals::UserSpentMoney();
  Press("RobotPackBuyButton 1");
  Press("yes_button");
  for (const std::string& robot : pack.m_robotpack) EXPECT_TRUE(COwnedRobotsInfo::Instance().IsRobotOwned(robot));
  EXPECT_EQ(Purse().Cash(), cash - pack.m_CashValue);
  Press("ok_button");
  EXPECT_FALSE(FindObject("RobotPackBuyButton 1")->Get<Button>()->IsInteractable());
  Store()->DoRobotPackInApp(pack);  // a tap of the same moment
  Press("yes_button");
  EXPECT_EQ(Purse().Cash(), cash - pack.m_CashValue);
  EXPECT_EQ(Globals::UserSpentMoney(), spent);
  EXPECT_FALSE(Globals::gIsPremiumUser);
}

TEST_F(StoreScene, OnlyOneListenerIsOn) {
  OpenAlone(eInAppScreen::cash_selector);
  const auto isOn = [] { return FindComponent<InappPurchaseListener_Old>()->IsEnabled(); };
  const auto countOn = [] {
    return std::ranges::count_if(FindComponents<InappPurchaseListener>(), &Component::IsEnabled);
  };
  EXPECT_TRUE(isOn());
  EXPECT_EQ(countOn(), 1);
  Scenes::Load("hello");
  Frame(2);
  EXPECT_FALSE(isOn());
  EXPECT_EQ(countOn(), 1);
}

TEST_F(StoreScene, APosterThatIsGoneWhileItTurnsHoldsNoTaps) {
  OpenAlone(eInAppScreen::battery_selector);
  const auto tapPicture = [] { FindComponent<TurningPoster>()->object->Need<Button>("poster_front").Tap(); };
  tapPicture();
  Frame();
  EXPECT_FALSE(Taps::ArePassing(Kit::Sprites));
  Store()->RefreshSection();
  Frame();
  EXPECT_TRUE(Taps::ArePassing(Kit::Sprites));
  tapPicture();
  Frame(10);
  EXPECT_TRUE(Taps::ArePassing(Kit::Sprites));
  EXPECT_TRUE(FindObject("poster_back"));
}

}  // namespace
