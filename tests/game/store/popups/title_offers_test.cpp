// The deals of the home screen and the promotions, as a player meets them: one after another, or by a tap on a tile.
#include "engine/app/input_events.h"
#include "engine/net/network.h"
#include "engine/ui/controls/scroll_list.h"
#include "engine/ui/label.h"
#include "game/home/upper_home.h"
#include "game/menu/popup_manager.h"
#include "game/menu/popup_message_screen.h"
#include "game/robots/built_robots.h"
#include "game/robots/owned_robots_info.h"
#include "game/state/globals.h"
#include "game/state/purse/user_data.h"
#include "game/state/upper_game.h"
#include "game/store/offers/promotion_event_manager.h"
#include "game/store/offers/title_offers_handler.h"
#include "tests/game/home/home_test.h"

namespace {

using enum ePopupType;
using enum ePromotionPopup;

class TitleOffers : public HomeTest {
 protected:
  static PopupManager& Queue() { return PopupManager::Instance(); }
  static PlayerGameCurrency& Purse() { return UserData::Instance().m_objBalance; }
  static std::string Text(const char* label) { return FindObject(label)->Get<Label>()->Text(); }
  static void PressBack() {
    for (const auto kind : {InputEvent::Kind::KeyDown, InputEvent::Kind::KeyUp}) {
      QueueInputEvent({.kind = kind, .text = "Escape"});
      Frame();
    }
  }
  /// Each comes up as often as we like.
  static void Announce(bool isEventDue) {
    UpperGame::GetExperimentVariable = [](const std::string& name) -> std::string {
      return name == "LIVE_EVENT_PROMO_PAYLOAD" || name == "VERSUS_PROMO_PAYLOAD" ? "a;p;99;0;-1;-1;promo_garage_text;"
                                                                                  : "";
    };
    PromotionEventManager::Instance().LoadAndInit();
    PromotionEventManager::Instance().CheckForPromo();
    if (!isEventDue) PromotionEventManager::Instance().ShowPromotion(LIVE_EVENT_PROMOTION);
  }
  static void PromoteVersusBeforeOffer() {
    Announce(false);
    Queue().bHoldShowPoup = true;
    TitleOffersHandler::Instance().m_objNextOffer = {TitleOfferType::PART, "vantor-HEAD-SILVER", {}};
    Menu().QueuePopup(PROMOTIONAL_EVENT_POPUP, static_cast<int>(VERSUS_PROMOTION), 0);
    Menu().QueuePopup(TITLE_OFFER_POPUP, 0, 1);
    Queue().ShowPopup();
  }
  /// What is open, as the player reads it.
  static std::string Open() {
    Seconds(0.3f);
    const std::string text = FindObject("TitleOfferPopup")       ? Text("offer_name")
                             : FindObject("PromotionEventPopup") ? Text("header")
                                                                 : "";
    EXPECT_EQ(Globals::bIsCustomPopUpActive(), !text.empty());
    EXPECT_EQ(Menu().CurrentPopUpType() != NONE, !text.empty());
    return text;
  }
};

TEST_F(TitleOffers, MakeWayForTheNextPopup) {
  void (*const kWays[])() = {[] { Press("popup_close_btn"); }, &PressBack, [] { Press("get_now_btn"); }};
  for (const auto close : kWays) {
    for (const bool isEventDue : {true, false}) {
      Announce(isEventDue);
      Purse().SetCash(1000);
      Queue().bHoldShowPoup = true;
      TitleOffersHandler::Instance().m_objNextOffer = {TitleOfferType::PART, "vantor-HEAD-SILVER", {}};
      Menu().QueuePopup(TITLE_OFFER_POPUP, 0, 0);
      Menu().QueuePopup(PROMOTIONAL_EVENT_POPUP, static_cast<int>(LIVE_EVENT_PROMOTION));
      Menu().QueuePopup(PROMOTIONAL_EVENT_POPUP, static_cast<int>(VERSUS_PROMOTION));
      Queue().ShowPopup();
      EXPECT_EQ(Open(), "VANTOR - Head");
      close();
      if (isEventDue) {
        EXPECT_EQ(Open(), "Live event");
        Press("popup_close_btn");
      }
      EXPECT_EQ(Open(), "Versus");
      PressBack();
      EXPECT_EQ(Open(), "");
      EXPECT_TRUE(Queue().IsPopupQueueEmpty());
    }
  }
}

TEST_F(TitleOffers, ComeAlsoWhenAPromotionLeadsNowhere) {
  PromoteVersusBeforeOffer();
  EXPECT_EQ(Open(), "Versus");
  SetNetworkReachability(Reachability::None);
  Seconds(3);
  Press("continue_btn");
  Seconds(0.3f);
  EXPECT_TRUE(PopupMessageScreen::m_bIsPopUpActive()) << "there is no network";
  PressBack();
  EXPECT_EQ(Open(), "VANTOR - Head");
}

TEST_F(TitleOffers, ComeAfterTheWordThatAPromotedModeIsLocked) {
  PromoteVersusBeforeOffer();
  Press("continue_btn");
  Seconds(0.3f);
  EXPECT_TRUE(FindObject("TagModeUnlockPopup_UGUI"));
  EXPECT_FALSE(FindObject("TitleOfferPopup"));
  PressBack();
  EXPECT_EQ(Open(), "VANTOR - Head");
}

TEST_F(TitleOffers, ARobotIsBoughtByItsTileWhichGoes) {
  const int count = UpperHome::CountTitleOffers();
  ASSERT_GT(count, 0);
  Frame();
  Press("OfferBtn");  // the first one sells a robot
  const std::string robot = Open();
  Purse().SetCash(1);
  Press("get_now_btn");
  ASSERT_TRUE(FindObject("ContextualMinistorePopupScreen"));
  PressBack();
  EXPECT_EQ(Open(), robot) << "it is in front again";
  EXPECT_EQ(Menu().CurrentPopUpType(), TITLE_OFFER_POPUP);
  Purse().SetCash(1000);
  Press("get_now_btn");
  EXPECT_EQ(Open(), "");
  EXPECT_LT(Purse().Cash(), 1000);
  EXPECT_TRUE(COwnedRobotsInfo::Instance().IsRobotOwned(robot));
  EXPECT_EQ(FindObject("TitleOfferScrollView")->Get<ScrollList>()->Count(), count - 1);
}

TEST_F(TitleOffers, ARobotWithoutAPlaceCostsNothing) {
  for (int slot = 0; slot < Globals::MAX_BYOR_SLOTS(); ++slot) {
    CustomPlayerPref::SetString(fmt::format("CUSTOM_ROBOT_{}", slot), "taken", true);
  }
  TitleOffersHandler::Instance().m_objSelOffer = {TitleOfferType::BYOR, "rivetjaw", {}};
  Menu().ShowCustomPopUp(TITLE_OFFER_POPUP);
  Purse().SetCash(1000);
  Press("get_now_btn");
  EXPECT_EQ(Purse().Cash(), 1000);
  EXPECT_EQ(Open(), "RIVETJAW");
}

TEST_F(TitleOffers, APromotionLeadsToItsPlaceInTheStore) {
  UpperGame::GetExperimentVariable = [](const std::string& name) -> std::string {
    return name == "STORE_PROMO_PAYLOAD" ? "a;p;1;0;-1;-1;promo_garage_text;;NAV_SILVER" : "";
  };
  PromotionEventManager::Instance().LoadAndInit();
  PromotionEventManager::Instance().CheckForPromo();
  Menu().QueuePopup(PROMOTIONAL_EVENT_POPUP, static_cast<int>(OFFER_PROMOTION));
  Frame();
  std::string texts;
  for (const Label* label : FindObject("scroll_list")->GetAllBelow<Label>()) texts += label->Text() + "|";
  EXPECT_EQ(texts, "Your robot grows|The garage is open.|Upgrade your robot part by part and see its rank rise.|");
  Press("continue_btn");
  Frame(2);
  EXPECT_TRUE(FindObject("inapp_screen"));
  EXPECT_EQ(Globals::gInAppScreen, eInAppScreen::coin_selector);
}

}  // namespace
