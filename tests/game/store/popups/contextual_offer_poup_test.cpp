// A deal comes up on the home screen or in the store: the player buys it, discards it or lets it run out.
#include "engine/ui/label.h"
#include "game/career/upper_offers.h"
#include "game/challenges/ch_static_data.h"
#include "game/challenges/ch_tutorial.h"
#include "game/gallery/gallery_result.h"
#include "game/garage/garage_calls.h"
#include "game/menu/popup_manager.h"
#include "game/menu/ugui_screen_manager.h"
#include "game/robots/custom_robot_handler.h"
#include "game/robots/model/prefight_animation_events.h"
#include "game/robots/owned_parts_info.h"
#include "game/robots/owned_robots_info.h"
#include "game/state/globals.h"
#include "game/state/globals_player.h"
#include "game/state/purse/user_data.h"
#include "game/store/offers/contextual_offers_handler.h"
#include "tests/engine/content/content_pack.h"
#include "tests/game/home/home_test.h"
#include "tests/game/store/offers/another_save.h"

namespace {

constexpr ePopupType kOffer = ePopupType::CONTEXTUAL_OFFER_POPUP;

class OfferPopup : public HomeTest {
 protected:
  void Offer(const std::string& deal, const std::string& pack = "SINGLE_ROBOT,grimbolt-BRONZE,25",
             const std::string& cost = "GOLD") {
    m_pack.Write("HalvaneGamesData/game_variable_api_files/cdn_files_android/contextualoffers/contextual_offers.txt",
                 fmt::format("CDeal_0,NPU,{},60,MAIN_MENU,{},NONE,-1,NONE,-1,{},yes,no,TIER_1\n", deal, pack, cost));
    ReplaceSaveByItsCopy();
    ASSERT_TRUE(UpperOffers::IsOfferAvailable(ePlacement::MAIN_MENU, {}));
    Menu().QueuePopup(kOffer);
    Frame(2);
    ASSERT_TRUE(IsOpen());
  }
  static bool IsOpen() { return FindObject("ContextualOfferPoup"); }
  static std::string Text(const char* label) { return FindObject(label)->Get<Label>()->Text(); }
  static ContextualOffersHandler& Offers() { return ContextualOffersHandler::Instance(); }
  static PlayerGameCurrency& Purse() { return UserData::Instance().m_objBalance; }
  /// Nothing is left that would keep the next popup waiting.
  static void ExpectFree() {
    Frame(5);
    EXPECT_FALSE(IsOpen());
    EXPECT_FALSE(Globals::bIsCustomPopUpActive());
    EXPECT_EQ(Menu().CurrentPopUpType(), ePopupType::NONE);
    EXPECT_TRUE(PopupManager::Instance().IsPopupQueueEmpty());
  }
  ContentPack m_pack;
};

TEST_F(OfferPopup, SellsAndMakesWay) {
  Purse().AddCash(60);
  Offer("LIMITED_TIME");
  EXPECT_EQ(Text("original_cost"), "31");
  Press("get_now_btn");
  EXPECT_TRUE(COwnedRobotsInfo::Instance().IsRobotOwned("grimbolt"));
  Press("ok_button");
  ExpectFree();
  EXPECT_FALSE(Offers().GetEndOfOffer());
}

TEST_F(OfferPopup, EndsTheSaleOfTheSameRobotBehindIt) {
  Purse().AddCash(1000);
  COwnedRobotsInfo::Instance().AddRobotInOwnedList("vantor", eLeague::BRONZE);
  UserData::Instance().SetPlayerRobotName("vantor");
  Offer("LIMITED_TIME", "SINGLE_ROBOT,hexley-BRONZE,25");
  Press("popup_close_btn");
  Press("yes_button");
  ChTutorial::Step = ChTutorial::eTUTORIAL_STEPS::eOVER;
  ChStaticData::m_CHCatSelected = 0;
  ChStaticData::m_CHSelectedChKey = "RC1_CH7";  // it asks for this robot
  Menu().ShowScreen(ScreenNames::CHALLENGE_SCREEN, true);
  Frame(2);
  Press("m_objInstant");
  ASSERT_TRUE(FindObject("m_PricingPanel"));
  Press("OfferButton");
  Press("get_now_btn");
  EXPECT_TRUE(COwnedRobotsInfo::Instance().IsRobotOwned("hexley"));
  EXPECT_FALSE(FindObject("m_PricingPanel"));
  EXPECT_FALSE(FindObject("m_objInstant"));
  EXPECT_TRUE(FindObject("m_objEquip"));
}

TEST_F(OfferPopup, TransformsTheRobotAlsoOnTheStageBehindIt) {
  Purse().AddCash(10000);
  COwnedRobotsInfo::Instance().AddRobotInOwnedList("vantor", eLeague::BRONZE);
  Offer("LIMITED_TIME");
  Press("popup_close_btn");
  Press("yes_button");
  UserData::Instance().SetPlayerRobotName("vantor");
  ASSERT_TRUE(GalleryResult::ChooseFight(eGameModes::TOURNAMENT));
  for (const char* screen : {ScreenNames::BYOR_PREFIGHT_SCREEN, ScreenNames::REWARD}) {
    Menu().ShowScreen(screen, true);
    Frame(2);
    const Object& stage = *GameController::Instance().UGUIScreenManagerHandle()->PlayerPrefightSpawnPosition();
    const Ref<Object> old = stage.GetBelow<PrefightAnimationEvents>()->object;
    Offers().SetOffer("CDeal_0");
    Offers().m_objCurrCInfo->m_ePackType = ePackType::TRANSFORM;
    Menu().ShowCustomPopUp(kOffer);
    Frame();
    Press("get_now_btn");
    EXPECT_FALSE(old) << screen;
    EXPECT_TRUE(stage.GetBelow<PrefightAnimationEvents>()) << screen;
    Press("ok_button");
  }
}

TEST_F(OfferPopup, UpgradesTheRobotAlsoInThePartsStoreBehindIt) {
  Purse().AddCash(10000);
  Offer("LIMITED_TIME", "TRANSFORM,Dynamic,25");
  Press("popup_close_btn");
  Press("yes_button");
  const auto robot = std::make_shared<CustomRobotData>();
  robot->m_custom_robot_part_info.fill("hexley");
  robot->m_custom_robot_part_index.fill(0);
  for (size_t part = 0; part < CustomRobotData::kParts; ++part) {
    COwnedPartsInfo::Instance().AddPartInOwnedList("hexley", static_cast<eBodyPartType>(part), eLeague::BRONZE,
                                                   eElement::NONE);
  }
  CustomRobotHandler::Instance().SaveCustomRobot(robot);
  GarageCalls::SelectRobot(robot->CustomRobotName());
  Menu().ShowScreen(ScreenNames::NEW_PARTS_SELECTION_SCREEN, true);
  Frame(2);
  const std::string rank = Text("m_txtRobotRank");
  Press("OfferButton");
  Press("get_now_btn");
  EXPECT_NE(Text("m_txtRobotRank"), rank);
}

TEST_F(OfferPopup, ALimitedDealGoesOnUntilItsTimeIsOver) {
  Offer("LIMITED_TIME");
  Menu().HandleBackKey();
  Frame();
  Press("no_button");
  EXPECT_TRUE(IsOpen());
  Press("popup_close_btn");
  Press("yes_button");
  ExpectFree();
  Press("OfferButton");  // in the top bar
  ASSERT_TRUE(IsOpen());
  Offers().m_objCurrCInfo->m_lTime = Globals::GetDateTime().AddSeconds(-2);
  Frame();
  ExpectFree();
  EXPECT_FALSE(Offers().m_objCurrCInfo);
}

TEST_F(OfferPopup, EndsUnderTheSmallStore) {
  Purse().AddCash(1);
  Offer("LIMITED_TIME");
  Press("get_now_btn");
  ASSERT_TRUE(FindObject("ContextualMinistorePopupScreen"));
  Offers().m_objCurrCInfo->m_lTime = Globals::GetDateTime().AddSeconds(-2);
  Frame();
  EXPECT_TRUE(FindObject("ContextualMinistorePopupScreen"));
  EXPECT_TRUE(Globals::bIsCustomPopUpActive());
  Menu().HandleBackKey();
  EXPECT_FALSE(FindObject("ContextualMinistorePopupScreen"));
  ExpectFree();
}

TEST_F(OfferPopup, AnOfferThatIsMadeOnceWaitsOnlyForAPlayerWhoGetsCash) {
  Offer("ONE_TIME");
  Globals::gInAppScreen = eInAppScreen::cash_selector;
  Menu().OpenStore();
  Frame(2);
  EXPECT_FALSE(IsOpen());
  Press("BackButton");
  ASSERT_TRUE(IsOpen()) << "before he leaves the store";
  Press("popup_close_btn");
  Press("yes_button");
  ExpectFree();
  EXPECT_FALSE(Offers().m_objCurrCInfo);
  Press("BackButton");
  ExpectFree();
  EXPECT_FALSE(FindObject("inapp_screen"));
}

TEST_F(OfferPopup, SellsCashWithItsBonus) {
  Offer("LIMITED_TIME", "EXTRA_BONUS_IAP,com.halvanegames.kdmarena.premiumcurrency1,25", "IAP");
  EXPECT_EQ(Text("gold_quantity_new"), "$10");
  Press("get_now_btn");
  Frame(10);
  EXPECT_EQ(Purse().Cash(), 10);
  Press("ok_button");
  ExpectFree();
  EXPECT_FALSE(Offers().m_objCurrCInfo);
}

}  // namespace
