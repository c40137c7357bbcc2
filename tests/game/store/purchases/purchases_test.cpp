// The whole way of a purchase, with the phone's store at the other end.
#include "device/java_class.h"
#include "device/later.h"
#include "device/native_library.h"
#include "engine/storage/preferences.h"
#include "game/garage/upper_garage.h"
#include "game/online/qv_async_multiplayer.h"
#include "game/plugins/billing/iap_controller.h"
#include "game/robots/owned_robots_info.h"
#include "game/state/catalogue/in_app_data.h"
#include "game/state/globals.h"
#include "game/state/purse/gacha_inventory_data.h"
#include "game/state/table_lines.h"
#include "game/state/upper_game.h"
#include "game/store/offers/cohorted_info_handler.h"
#include "game/store/offers/title_offers_handler.h"
#include "game/store/packs/pack_face.h"
#include "game/store/purchases/product_delivery.h"
#include "game/utils/json_value.h"
#include "game/utils/qv_json_helper.h"
#include "tests/engine/storage/full_disk.h"
#include "tests/game/store/purchases/purchase_test.h"

namespace {

using AppStore::Payment;
using Shop::Id;
using Shop::Purse;

class Purchases : public testing::Test {
 protected:
  void SetUp() override {
    Shop::Open();
    ASSERT_TRUE(Globals::IsBillingAvailable);
  }
  static void Answer(const char* operation, const char* json) {
    SendEngineMessage("QVBillingClient", operation, json);
    Shop::Frames(5);
  }
  static size_t OpenOrders() { return PurchaseOrders::Instance().All().size(); }
};

TEST_F(Purchases, GivesWhatWasPaidAndCountsIt) {
  const int coins = Purse().Coins();
  Shop::Buy("grindcurrency3");
  EXPECT_EQ(Shop::Message(), Shop::Text("purchasesuccess_msg2_text"));
  EXPECT_EQ(Purse().Coins(), coins + 60000);
  EXPECT_EQ(Globals::UserSpentMoney(), 10);
  EXPECT_EQ(Globals::m_eUserType, eUserType::MINNOW);
  EXPECT_TRUE(AppStore::Purchases().empty()) << "consumed";
  EXPECT_EQ(OpenOrders(), 0u);
}

TEST_F(Purchases, WhatWasNotBoughtChangesNothing) {
  const struct {
    Payment payment;
    size_t ordersLeft;
    const char* what;
  } cases[] = {{Payment::CANCELLED, 0, "refused"},
               {Payment::FAILED, 0, "refused"},
               {Payment::UNREADABLE, 1, "nobody knows whether he has paid"}};
  for (const auto& [payment, ordersLeft, what] : cases) {
    AppStore::Payments().AnswerWith(payment);
    Shop::Buy("premiumcurrency1");
    EXPECT_EQ(Shop::Message(), Shop::Text("purchase_failed")) << what;
    EXPECT_EQ(Purse().Cash(), 0) << what;
    EXPECT_EQ(OpenOrders(), ordersLeft) << what;
  }
  // The next try finds that he has paid.
  AppStore::Payments().AnswerWith(Payment::BOUGHT);
  Shop::Buy("premiumcurrency1");
  EXPECT_EQ(Purse().Cash(), 8);
  EXPECT_EQ(OpenOrders(), 0u);
  EXPECT_EQ(Shop::Message(), Shop::Text("purchasesuccess_msg2_text"));
}

TEST_F(Purchases, ALostAnswerIsMadeUpForOnce) {
  AppStore::Payments().AnswerWith(Payment::UNREADABLE);
  Shop::Buy("coindoubler1");
  Shop::PressOk();
  static bool s_isDownloadComplete = false;
  UpperMenu::IsDownloadComplete = [] { return s_isDownloadComplete; };
  Shop::Buy("coindoubler1");
  EXPECT_EQ(Shop::Message(), Shop::Text("purchase_waits_text"));
  s_isDownloadComplete = true;
  Shop::Frames(2);
  EXPECT_EQ(Shop::Message(), Shop::Text("purchasesuccess_msg2_text"));
  EXPECT_EQ(UserData::Instance().InappRewardCoinDoubler(), 2);
  EXPECT_EQ(OpenOrders(), 0u) << "both tries were this purchase";
}

TEST_F(Purchases, ReachThePlayersOtherDevices) {
  static int s_sentCoins = 0;
  UpperGame::UploadProgressionData = [] { s_sentCoins = Purse().Coins(); };
  Shop::Buy("grindcurrency1");
  EXPECT_EQ(s_sentCoins, 5000);
}

TEST_F(Purchases, WaitForASaveThatIsToComeBack) {
  UpperGame::IsSaveToComeBack = [] { return true; };
  Shop::Buy("grindcurrency1");
  EXPECT_EQ(Shop::Message(), Shop::Text("purchase_waits_for_save_text"));
  EXPECT_EQ(Purse().Coins(), 0);
  UpperGame::IsSaveToComeBack = [] { return false; };
  Shop::Frames(2);
  EXPECT_EQ(Purse().Coins(), 5000);
}

TEST_F(Purchases, ARobotThatTheAwaitedSaveHasBringsItsWorth) {
  const auto worth = [] {
    int sum = Purse().Coins();
    for (int element = 0; element < static_cast<int>(eElement::MAX); ++element) {
      sum += Purse().GetElementalCurrency(static_cast<eElement>(element));
    }
    return sum;
  };
  for (const auto& [product, robot] : {std::pair("lrobot_harrowgate", "harrowgate"), {"robotpack_a", "grimbolt"}}) {
    const int before = worth();
    UpperGame::IsSaveToComeBack = [] { return true; };
    Shop::Buy(product);
    COwnedRobotsInfo::Instance().AddRobotInOwnedList(robot, eLeague::GOLD);  // on another device
    UpperGame::IsSaveToComeBack = [] { return false; };
    Shop::Frames(2);
    const int paid = worth();
    EXPECT_GT(paid, before) << product;
    PurchaseOrder again;
    again.productId = Id(product);
    EXPECT_TRUE(ProductDelivery(again, false).Give());
    EXPECT_EQ(worth(), paid) << "he has not paid for it twice";
    Shop::PressOk();
  }
}

/// The store has forgotten them, so nobody else could give them again.
TEST_F(Purchases, AreInEachSaveThatTakesThePlaceOfThisOneOnce) {
  const auto save = [] { return JsonValue::Parse(QVJsonHelper::Serialize(CustomPlayerPref::GetPlayerPrefDictList())); };
  const auto coinsAfter = [](const JsonValue& other) {
    EXPECT_TRUE(CustomPlayerPref::LoadPlayerPrefFromDictList(other));
    Shop::Frames(2);
    if (!Shop::Message().empty()) Shop::PressOk();
    return Purse().Coins();
  };
  Purse().AddCoins(1);
  const JsonValue before = save();
  Shop::Buy("grindcurrency1");
  Shop::PressOk();
  const JsonValue after = save();
  EXPECT_EQ(coinsAfter(after), 5001) << "it came to the server, though nobody heard so";
  EXPECT_EQ(coinsAfter(before), 5001);
  QV_AsyncMultiplayer::OnUpdatePlayerSavedDataSuccessEvent({}, save(), "");
  EXPECT_EQ(coinsAfter(before), 1) << "of another account: the goods are in that one";
}

TEST_F(Purchases, APaymentWithoutATokenHasFailed) {
  const JavaClass plugin("com.halvanegames.plugins.iap.IAPManagerForUnity");
  plugin.Method("purchaseItem", [](JavaObject, std::string id, std::string) {
    SendEngineMessage("QVBillingClient", "OnPurchaseCompleteNativeListener",
                      fmt::format(R"({{"purchaseList": [{{"productId": "{}", "isPurchased": true}}]}})", id));
  });
  Shop::Buy("grindcurrency1");
  EXPECT_EQ(Shop::Message(), Shop::Text("purchase_failed"));
}

TEST_F(Purchases, WhatTheStoreKeepsByMistakeCanBeBoughtAgain) {
  const JavaClass plugin("com.halvanegames.plugins.iap.IAPManagerForUnity");
  bool isForgetful = true;
  plugin.Method("consumeProduct", [&](JavaObject, std::string id, std::string token) {
    if (!isForgetful) AppStore::Consume(token);
    SendEngineMessage(
        "QVBillingClient", "OnConsumeCompleteNativeListener",
        fmt::format(R"({{"isConsumed": "true", "purchaseDetails": {{"productId": "{}", "purchaseToken": "{}"}}}})", id,
                    token));
  });
  Shop::Buy("grindcurrency1");
  isForgetful = false;
  Shop::Buy("grindcurrency1");
  EXPECT_EQ(Purse().Coins(), 5000) << "given already";
  Shop::Buy("grindcurrency1");
  EXPECT_EQ(Purse().Coins(), 10000);
}

TEST_F(Purchases, NobodyPaysWhenTheDiskIsFull) {
  Shop::Buy("coindoubler1");
  CustomPlayerPref::SetString("NC_Purchases", "{}", true);
  const FullDisk full;
  const size_t payments = AppStore::Payments().Requests().size();
  Shop::Buy("grindcurrency1");
  EXPECT_EQ(Shop::Message(), Shop::Text("purchase_failed"));
  EXPECT_EQ(AppStore::Payments().Requests().size(), payments);
  InappPurchase::RestorePurchases();
  Shop::Frames(10);
  EXPECT_EQ(Shop::Message(), Shop::Text("restore_fail_text"));
  EXPECT_EQ(OpenOrders(), 0u);
}

TEST_F(Purchases, ARefusedConsumptionIsTriedAgain) {
  const JavaClass plugin("com.halvanegames.plugins.iap.IAPManagerForUnity");
  bool isWorking = false;
  plugin.Method("consumeProduct", [&](JavaObject, std::string id, std::string token) {
    if (isWorking) AppStore::Consume(token);
    SendEngineMessage(
        "QVBillingClient", "OnConsumeCompleteNativeListener",
        fmt::format(R"({{"isConsumed": "{}", "purchaseDetails": {{"productId": "{}", "purchaseToken": "{}"}}}})",
                    isWorking, id, token));
  });
  Shop::Buy("grindcurrency1");
  EXPECT_EQ(Shop::Message(), Shop::Text("purchase_failed"));
  EXPECT_EQ(Purse().Coins(), 0);
  isWorking = true;
  Shop::Buy("grindcurrency1");
  EXPECT_EQ(Purse().Coins(), 5000);
  EXPECT_EQ(OpenOrders(), 0u);
}

TEST_F(Purchases, TwoInOneAnswerThatComesTwiceAreGivenOnce) {
  const JavaClass plugin("com.halvanegames.plugins.iap.IAPManagerForUnity");
  plugin.Method("consumeProduct", [&](JavaObject, std::string id, std::string token) {
    for (int i = 0; i < 2; ++i) {
      SendEngineMessage(
          "QVBillingClient", "OnConsumeCompleteNativeListener",
          fmt::format(R"({{"isConsumed": "true", "purchaseDetails": {{"productId": "{}", "purchaseToken": "{}"}}}})",
                      id, token));
    }
  });
  const std::string answer = fmt::format(
      R"({{"responseCode": "SUCCESS", "purchaseList": [{{"productId": "{}", "purchaseToken": "a", "isPurchased": true}},
                                                       {{"productId": "{}", "purchaseToken": "b", "isPurchased": true}}]}})",
      Id("grindcurrency1"), Id("premiumcurrency1"));
  for (int i = 0; i < 2; ++i) SendEngineMessage("QVBillingClient", "OnPurchaseCompleteNativeListener", answer);
  Shop::Frames(10);
  Shop::PressOk();
  Answer("OnPurchaseCompleteNativeListener", answer.c_str());
  EXPECT_EQ(Purse().Coins(), 5000);
  EXPECT_EQ(Purse().Cash(), 8);
}

TEST_F(Purchases, RestoreBringsEachThingOncePerSave) {
  Shop::Buy("coindoubler1");
  Shop::PressOk();
  Shop::Buy("timeextender1");
  Shop::PressOk();
  UserData& player = UserData::Instance();
  EXPECT_EQ(player.InappRewardCoinDoubler(), 2);
  CustomPlayerPref::SetString("NC_Purchases", fmt::format(R"({{"{}": "1"}})", Id("coindoubler1")), true);
  player.MatchTimeLimitLevel = 0;
  for (const char* message : {"restore_success_text", "restore_no_items"}) {
    InappPurchase::RestorePurchases();
    Shop::Frames(10);
    EXPECT_EQ(Shop::Message(), Shop::Text(message));
    EXPECT_EQ(player.MatchTimeLimitLevel, 1);
    Shop::PressOk();
  }
  CustomPlayerPref::SetString("NC_Purchases", "{}", true);
  player.MatchTimeLimitLevel = 2;  // by cards
  InappPurchase::RestorePurchases();
  Shop::Frames(10);
  EXPECT_EQ(player.MatchTimeLimitLevel, 2);
  EXPECT_EQ(OpenOrders(), 0u) << "he lacks nothing of what he has paid";
  Shop::PressOk();
  Answer("OnRestoreCompleteNativeListener", "no JSON");  // nobody waits for it
  AppStore::Consume(AppStore::Purchases()[0].token);
  AppStore::Consume(AppStore::Purchases()[0].token);
  JavaClass("com.halvanegames.plugins.iap.IAPManagerForUnity").Method("restoreAlreadyPurchasedItems", [](JavaObject) {
    SendEngineMessage("QVBillingClient", "OnRestoreCompleteNativeListener", R"({"isError": true})");
  });
  InappPurchase::RestorePurchases();
  Shop::Frames(10);
  EXPECT_EQ(Shop::Message(), Shop::Text("restore_fail_text"));
}

TEST_F(Purchases, ABonusIsPaidWhereItWasPromised) {
  TitleOffersHandler::Instance().m_objSelOffer = {TitleOfferType::IAP_PACK, Id("grindcurrency1"),
                                                  Discounts(TableLine("20,20,20,20", 0), 0)};
  const auto given = [](PurchaseOrder order) {
    const int before = Purse().Coins();
    EXPECT_TRUE(ProductDelivery(order, false).Give());
    return Purse().Coins() - before;
  };
  EXPECT_EQ(given(PurchaseOrder::Make(Id("grindcurrency1"))), 6000);
  EXPECT_EQ(given(PurchaseOrder::Make(Id("grindcurrency1"), {.incrementalPayout = 25000})), 36000);
  EXPECT_EQ(given(PurchaseOrder::Make(Id("grindcurrency2"))), 28000);
}

TEST_F(Purchases, TheGarageHearsOfARobotThatWasBoughtThere) {
  std::string bought;
  UpperGarage::LegendRobotPurchasedEvent.Add([&](const std::string& id) { bought = id; });
  FindObject("inapp_purchase")->Call("BuyProduct", Id("lrobot_vexmoor"));
  Shop::Frames(10);
  Shop::PressOk();
  EXPECT_EQ(bought, Id("lrobot_vexmoor"));
}

TEST_F(Purchases, AnalyticsHearWhatCameOutOfAPack) {
  PurchaseOrder order;
  order.productId = Id("custompack1");
  order.isStoreOpen = true;
  const size_t before = NativeLibrary::Calls().size();
  ProductDelivery delivery(order, false);
  ASSERT_TRUE(delivery.Give());
  delivery.Report();
  std::string events;
  for (size_t i = before; i < NativeLibrary::Calls().size(); ++i) {
    const auto& call = NativeLibrary::Calls()[i];
    if (call.operation != "_SendEvent" || call.arguments[0] != "Custompack") continue;
    events += fmt::format("{}\n", fmt::join(call.arguments.begin() + 1, call.arguments.end(), "|"));
  }
  EXPECT_EQ(events,
            "Store;Silver_Coins;;;;;;;;;Source|1|28000|28000\n"
            "Store;BOOST;FULLHEALTH;1|||\n"
            "Store;BOOST;DOUBLEDAMAGE;1|||\n"
            "Store;R_HANDS;grimbolt;1|||\n");
}

TEST_F(Purchases, ABundlesCoinsGrowWithTheTier) {
  UpperGame::GetProgress = [] { return UpperGame::Progress{.tier = 2}; };
  const int before = Purse().Coins();
  PurchaseOrder order;
  order.productId = Id("custompack1");
  ASSERT_TRUE(ProductDelivery(order, false).Give());
  const int given = Purse().Coins() - before;
  EXPECT_GT(given, 28000);
  EXPECT_EQ(PackFace::Find(order.productId)->contents[0].reward.m_quantity, given) << "as the poster says";
}

TEST_F(Purchases, EveryProductOfTheStoreBringsSomething) {
  std::map<std::string, int> coins, cash;
  for (const AppStore::Product& product : AppStore::Products()) {
    PurchaseOrder order;
    order.productId = product.id;
    if (product.id == Id("silverbonus1")) order = PurchaseOrder::Make(product.id);
    const auto state = [] {
      return Preferences::Shared().GetString("x") + std::to_string(CustomPlayerPref::ChangeCount());
    };
    const int coinsBefore = Purse().Coins(), cashBefore = Purse().Cash();
    const std::string before = state();
    EXPECT_TRUE(ProductDelivery(order, false).Give()) << product.id;
    EXPECT_NE(state(), before) << product.id;
    coins[product.id] = Purse().Coins() - coinsBefore;
    cash[product.id] = Purse().Cash() - cashBefore;
  }
  PurchaseOrder unknown;
  unknown.productId = "something.of.a.later.version";
  EXPECT_FALSE(ProductDelivery(unknown, false).Give()) << "it must wait, not be lost";
  EXPECT_EQ(coins[Id("grindcurrency6")], 760000);
  EXPECT_EQ(cash[Id("premiumcurrency6")], 1200);
  EXPECT_EQ(coins[Id("cntxt_grind06")], 280000);
  EXPECT_EQ(cash[Id("cntxt_premium02")], 25);
  EXPECT_EQ(coins[Id("silverbonus1")], 15000);
  EXPECT_EQ(coins[Id("starterpack_t1_b")], 30000);
  EXPECT_EQ(cash[Id("custompack2")], 44);
  EXPECT_TRUE(COwnedRobotsInfo::Instance().IsStageRobotOwned("harrowgate", eLeague::GOLD));
  for (const char* robot : {"grimbolt", "ravelin", "skelder", "pyrrhon", "kordath", "vexmoor", "zozav", "vantor"}) {
    EXPECT_TRUE(COwnedRobotsInfo::Instance().IsRobotOwned(robot)) << robot;
  }
  EXPECT_GE(GachaInventoryData::Instance().GetGachaCardInfo(eCardType::Booster, "fullhealth")->qty, 3 + 5 + 5 + 15);
}

}  // namespace
