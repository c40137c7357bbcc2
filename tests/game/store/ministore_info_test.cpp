#include "game/store/ministore_info.h"

#include "game/plugins/pricing/pricing_plugin.h"
#include "game/state/save/custom_player_pref.h"
#include "game/state/save/save_keys.h"
#include "game/state/upper_game.h"
#include "tests/engine/content/content_pack.h"
#include "tests/game/plugins/plugin_test.h"

namespace {

class MinistoreTest : public PluginTest {
 protected:
  void WriteTable(const std::string& name, std::string_view text) {
    m_pack.Write("HalvaneGamesData/game_variable_api_files/cdn_files_android/inapp_data/" + name, text);
  }
  static CMinistoreInfo& Store() { return CMinistoreInfo::Instance(); }

 private:
  ContentPack m_pack;
};

TEST_F(MinistoreTest, SellsManyModulesCheaper) {
  WriteTable("contextual_modules.txt", R"({"moduledata": [{"min_max": "0-10", "module_gold": "10-50"},
      {"min_max": "0-many", "module_gold": "1-4"}, {"min_max": "10-30", "module_gold": "1-4"},
      {"min_max": "30-100", "module_gold": "2-5"}]})");
  for (const auto& [modules, cash] : {std::pair(-1, 0), {0, 0}, {10, 50}, {25, 110}, {31, 132}, {33, 138}}) {
    EXPECT_EQ(Store().GetRequiredGold(modules), cash) << modules;
  }
}

TEST_F(MinistoreTest, HasAPackForEveryShortfall) {
  bool isLoaded = false;
  PricingPlugin::Instance()->RefreshPricingItems([&] { isLoaded = true; }, 1);
  RunFramesUntil([&] { return isLoaded; });
  using enum eStoreType;
  for (const auto* bands : {&Store().MinistoreCoinData(), &Store().MinistoreCashData()}) {
    int start = 1;
    for (const CCMinistore& band : *bands) {
      EXPECT_EQ(band.iInsufficientByMin, start);
      EXPECT_GE(band.lPacksToShow.at(0).iQuantity, band.iInsufficientByMax);
      start = band.iInsufficientByMax + 1;
    }
  }
  EXPECT_FALSE(Store().FindBand(COIN, 0));
  EXPECT_TRUE(Store().FindBand(COIN, 1));
  EXPECT_TRUE(Store().FindBand(COIN, 760000));
  EXPECT_FALSE(Store().FindBand(CASH, 5000));
  UpperGame::GetProgress = [] { return UpperGame::Progress{.tier = 4}; };
  EXPECT_EQ(Store().FindBand(COIN, 30000)->lPacksToShow.front().QuantityNow(), 30000)
      << "for a dollar, as in the store";
  UpperGame::GetProgress = [] { return UpperGame::Progress(); };
  EXPECT_EQ(Store().GetQuantity(CASH, " COM.halvanegames.kdmarena.cntxt_premium02"), 25);
  EXPECT_EQ(Store().GetQuantity(COIN, "com.halvanegames.kdmarena.cntxt_premium02"), -10000);

  UpperGame::GetExperimentVariable = [](const std::string& key) -> std::string {
    return key == "pu_segmentation" ? "0-9,10-24,25-49,50-1000000" : "";
  };
  const auto second = [](int spent) {
    CustomPlayerPref::SetInt(PlayerPrefData::key_MaxSumSpent, spent, true);
    const auto pack = Store().GetIIndPackAsPerSpendingBehavior(COIN, "01-02-03");
    return pack ? pack->iQuantity : 0;
  };
  EXPECT_EQ(second(0), 5000);
  EXPECT_EQ(second(25), 28000);
  EXPECT_EQ(second(50), 0) << "there is none for these";
}

}  // namespace
