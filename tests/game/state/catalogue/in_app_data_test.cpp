#include "game/state/catalogue/in_app_data.h"

#include "engine/core/log.h"
#include "game/plugins/pricing/pricing_plugin.h"
#include "game/state/globals_saved.h"
#include "game/state/purse/user_data.h"
#include "game/state/save/custom_player_pref.h"
#include "game/state/upper_game.h"
#include "game/utils/json_value.h"
#include "tests/engine/content/content_pack.h"
#include "tests/game/plugins/plugin_test.h"

namespace {

using enum eInAppScreen;
using Tabs = std::vector<eInAppScreen>;

/// The store finds the tables of the test alone.
struct NoContent {
  NoContent() {
    create_directory(DataFolder() / "content");
    setenv("ROBOT_BOXING_CONTENT", (DataFolder() / "content").c_str(), 1);
  }
};

class StoreTest : NoContent, public PluginTest {
 protected:
  void WriteTable(const std::string& name, const std::string& text) {
    m_pack.Write("data/inapp_data/" + name + ".txt", text);
  }
  void WriteBatteries() {
    WriteTable("batterydata",
               "FAST_RECHARGE,,1,,com.halvanegames.kdmarena.recharge,nonconsumable,0,,key\n"
               "COIN_DOUBLER,,2,,doubler,nonconsumable,1,,key\n"
               "TIME_EXTENDER_1,,1,,timeextender1,nonconsumable,2,,key\n"
               "TIME_EXTENDER_2,,2,,timeextender2,nonconsumable,3,,key\n");
  }
  void LoadPrices(const std::string& items) {
    m_pack.Write("HalvaneGamesData/qv_plugins_config_info/qv_game_info.json",
                 R"({"gameIdAndroid":"test","pricingToolUrl_v2":"http://services.localhost/none/"})");
    m_pack.Write("HalvaneGamesData/pricing_tool_data/pricing_data_android_v2.json", "{\"items\":{" + items + "}}");
    bool isLoaded = false;
    PricingPlugin::Instance()->RefreshPricingItems([&] { isLoaded = true; }, 1);
    RunFramesUntil([&] { return isLoaded; });
  }
  static InAppData& Store() { return InAppData::Instance(); }

 private:
  ContentPack m_pack;
};

TEST_F(StoreTest, SellsWhatItsTablesSay) {
  std::string errors;
  AddLogReader([&](LogLevel level, std::string_view line) {
    if (level == LogLevel::Error) errors += std::string(line) + "\n";
  });
  UpperGame::GetProgress = [] { return UpperGame::Progress{.tier = 2}; };
  WriteTable("coinsdata",
             "COIN_1,,100,200,300,400,500,,grindcurrency1,consumable,0\n"
             "COIN_2,,100,200,300,400,500,,grindcurrency1,consumable,1\n"
             "coin_3,,100,200,300,400,500,,grindcurrency3,consumable,2\n"
             "COIN_4,,1,2,3,4,many,,grindcurrency4,consumable,3\n"
             "COIN_5,,1,2,3,4,5,,coins5,consumable,4\n");
  WriteTable("cashdata", "CASH_1,,8,,premium1,consumable,0\n");
  WriteTable("extra_packs", "EXTRA_PACK1,,10,,boosts,consumable,0,,full_health-5/double_damage-5\n");
  WriteTable("robot_packs", "ROBOT_PACK5,,,robots,nonconsumable,0,,vantor/hexley,16\n");
  WriteTable("batterydata", "COIN_DOUBLER,,2,,coindoubler1,nonconsumable,0,,key\n");
  EXPECT_FALSE(InAppData::GetCoinData("grindcurrency1")) << "the catalogue is not there yet";

  ASSERT_EQ(Store().m_CoinsDataList.size(), 2u);
  for (const char* line : {"coinsdata, line 2", "coinsdata, line 3", "coinsdata, line 4"}) {
    EXPECT_NE(errors.find(line), errors.npos) << line;
  }
  EXPECT_EQ(Store().getCoin("grindcurrency1"), 300);
  EXPECT_TRUE(InAppData::GetCoinData("grindcurrency1")->m_bIsOnSale);
  EXPECT_FALSE(InAppData::GetCoinData("coins5")->m_bIsOnSale);
  EXPECT_EQ(Store().getCash("premium1"), 8);
  EXPECT_EQ(Store().getCash("boosts"), 10);
  EXPECT_EQ(Store().getExtraBoostPackList("boosts").back(), "double_damage-5");
  EXPECT_EQ(Store().getRobotPackList("robots").back(), "hexley");
  EXPECT_EQ(Store().getConsumableType("robots"), eConsumableType::nonconsumable);
  EXPECT_EQ(Store().getNonConsumbaleQnty("coindoubler1"), 2) << "the other three lines are missing";
  EXPECT_EQ(Store().m_ProductIds,
            (std::vector<std::string>{"grindcurrency1", "coins5", "premium1", "coindoubler1", "robots"}));
  EXPECT_EQ(Store().getCoin("nothing") + Store().getCash("nothing"), 0);
  EXPECT_TRUE(Store().getRobotPackList("nothing").empty());
}

TEST_F(StoreTest, PricesGoBeforeTables) {
  WriteTable("coinsdata",
             "COIN_1,,1,1,1,1,1,,grindcurrency1,consumable,0\nCOIN_2,,1,1,1,1,1,,grindcurrency2,consumable,1\n"
             "COIN_3,,1,1,1,1,1,,grindcurrency3,consumable,2\n");
  WriteTable("free_cash_coins_data", "FACEBOOK_LIKE,a,9,CASH_REWARD,0,a\nYOUTUBE_LIKE,b,9,COIN_REWARD,1,b\n");
  WriteBatteries();
  LoadPrices(R"("grindcurrency1":{"0":{"isOnSell":true,"currencies":"{\"Coins\":2.5}"}},
      "grindcurrency2":{"0":{"isHotSell":true,"currencies":"{\"Coins\":3.5}"}},
      "RECHARGE":{"0":{"currencies":"{\"Time\":7}"}}, "DOUBLER":{"0":{"currencies":"{\"Time\":-1}"}},
      "FB_LIKE_REWARD":{"0":{"currencies":"{\"Coins\":2.5}"}})");
  EXPECT_EQ(Store().getCoin("grindcurrency1"), 2);
  EXPECT_EQ(Store().getCoin("grindcurrency2"), 4);
  EXPECT_TRUE(InAppData::GetCoinData("grindcurrency2")->m_bIsHotSelling);
  EXPECT_TRUE(InAppData::GetCoinData("grindcurrency1")->m_bIsOnSale);
  EXPECT_FALSE(InAppData::GetCoinData("grindcurrency3")->m_bIsOnSale) << "it has no price";
  EXPECT_EQ(Store().getNonConsumableQnty("com.halvanegames.kdmarena.recharge"), 7);
  EXPECT_EQ(Store().getNonConsumableQnty("doubler"), 2);
  const auto& free = Store().m_FreeCoinsCashData;
  EXPECT_EQ(std::pair(free[0].m_eRewardType, free[0].m_iQuantity), std::pair(RewardType::COIN_REWARD, 2));
  EXPECT_EQ(std::pair(free[1].m_eRewardType, free[1].m_iQuantity), std::pair(RewardType::CASH_REWARD, 1));
}

TEST_F(StoreTest, TabsAndOffersFollowThePlayer) {
  WriteBatteries();
  static std::string s_order;
  UpperGame::GetExperimentVariable = [](const std::string&) { return s_order; };
  static bool s_hasPacks = false;
  UpperGame::GetStarterPacksForStore = [](int) {
    return std::vector<std::shared_ptr<StarterPack>>(s_hasPacks ? 1 : 0);
  };
  s_order = "[\"coin_selector\", 99, 2, \"cash_selector\"]";
  EXPECT_EQ(InAppData::GetStoreTabOrderlist(), (Tabs{coin_selector, cash_selector}));
  s_order = "[1, 6, 2]";
  EXPECT_EQ(Store().m_InappSelectorList, (Tabs{cash_selector, coin_selector}));
  s_hasPacks = true;
  Globals::BYORTutorialModeActive = true;
  EXPECT_EQ(Store().m_InappSelectorList, (Tabs{cash_selector, starterpack_selector, coin_selector}));

  const auto offered = [] { return Store().m_NonConsumbablesDataList.back().m_eBatteryItem; };
  EXPECT_EQ(offered(), eNonConsumableItems::TIME_EXTENDER_1);
  UserData::Instance().MatchTimeLimitLevel = 1;
  Store().LoadNonConsumbaleData();
  EXPECT_EQ(offered(), eNonConsumableItems::TIME_EXTENDER_2);
  ASSERT_TRUE(CustomPlayerPref::LoadPlayerPrefFromDictList(JsonValue::Parse(R"({"~I_USER_COIN": "1"})")));
  EXPECT_EQ(offered(), eNonConsumableItems::TIME_EXTENDER_1) << "who plays now has bought none";
}

TEST_F(StoreTest, RestoredPurchasesComeFromTheSaveThatIsThere) {
  Store().UpdateNCPurchases("doubler");
  Store().UpdateNCPurchases("doubler");
  EXPECT_TRUE(Store().IsAlreadyRestored("doubler"));
  CustomPlayerPref::SetString("NC_Purchases", R"({"recharge":"17"})", true);
  EXPECT_FALSE(Store().IsAlreadyRestored("doubler"));
  Store().UpdateNCPurchases("extender");
  EXPECT_TRUE(Store().IsAlreadyRestored("recharge"));
}

}  // namespace
