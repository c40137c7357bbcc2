#include "game/store/packs/starter_pack_data.h"

#include "engine/app/device_clock.h"
#include "game/career/tournament.h"
#include "game/state/globals_saved.h"
#include "game/state/save/custom_player_pref.h"
#include "game/state/save/save_keys.h"
#include "tests/game/robots/catalogue.h"
#include "tests/game/store/offers/another_save.h"

namespace {

class StarterPacksTest : public CatalogueTest {
 protected:
  StarterPacksTest() {
    Catalogue();
    std::string table;
    for (const char* pack : {"a2,UW2", "a1,UW1", "b1,UW1", "a3,HLX1", "a9,NOWHERE"}) {
      const std::string id(pack, 2);
      table += fmt::format("{0},COINS,5,{1}{2}_menu,{2}_store,10,20,{2}X_menu,{2}X_store,30\n", pack,
                           std::string(22, ','), id);
    }
    WriteTable("starterpack/Starter_pack.txt", table + "### END\ndays,2,9\n");
    Globals::BYORTutorialModeActive = false;
  }
  static StarterPackData& Packs() { return StarterPackData::Instance(); }
  static std::string InStore(int tier) {
    std::string result;
    for (const auto& pack : Packs().GetStarterPacksForStore(tier)) result += pack->GetProductId() + " ";
    return result;
  }
};

TEST_F(StarterPacksTest, MoveToTheStoreWhenTheirTimeIsOver) {
  DeviceClock::Set(DateTime(2026, 5, 4, 12));
  EXPECT_EQ(InStore(0), "a1_menu b1_menu ");
  EXPECT_EQ(Packs().UpdateStarterPackTimer().TotalDays(), 2) << "it begins when it is first shown";
  DeviceClock::Set(DateTime(2026, 5, 6, 11));
  ReplaceSaveByItsCopy();
  EXPECT_NEAR(Packs().UpdateStarterPackTimer().TotalHours(), 1, 0.01);
  DeviceClock::Set(DateTime(2026, 5, 6, 12));
  EXPECT_LE(Packs().UpdateStarterPackTimer(), TimeSpan());
  EXPECT_EQ(InStore(0), "a1_store b1_store ");
  EXPECT_EQ(InStore(1), "a2_menu a1_store b1_store ");
  EXPECT_EQ(InStore(2), "a3_menu a1_store b1_store ") << "the second tier's packs have not expired";
  Globals::BYORTutorialModeActive = true;
  EXPECT_EQ(InStore(1), "a1_store b1_store ");
  EXPECT_EQ(InStore(0), "a1_store b1_store ");

  // An end that can't be read has passed.
  Tournament::Instance().EnterTier(1);
  CustomPlayerPref::SetString("StarterPackExpireTime_UW2_ticks", "soon", true);
  Packs().UpdateStarterPackTimer();
  EXPECT_TRUE(Packs().IsStarterPackExpired(1));
}

TEST_F(StarterPacksTest, CostByWhatThePlayerHasPaid) {
  EXPECT_EQ(InStore(1), "a2_menu ");
  CustomPlayerPref::SetInt(PlayerPrefData::key_MaxSumSpent, 19, true);
  EXPECT_EQ(InStore(1), "a2_menu ");
  CustomPlayerPref::SetInt(PlayerPrefData::key_MaxSumSpent, 20, true);
  EXPECT_EQ(InStore(1), "a2x_menu ");
  for (const char* product : {"a1_menu", " A1X_store"}) {
    ASSERT_TRUE(Packs().GetStarterPackForProductId(product)) << product;
    EXPECT_EQ(Packs().GetStarterPackForProductId(product)->m_StarterPackId, "a1");
  }
  EXPECT_FALSE(Packs().GetStarterPackForProductId("a9_menu"));

  EXPECT_FALSE(Packs().IsAllStarterPackPurchasedForMenu(0));
  for (const auto& pack : Packs().GetStarterPacksForTier(0)) pack->SetPurchased(true);
  EXPECT_TRUE(Packs().IsAllStarterPackPurchasedForMenu(0));
  EXPECT_TRUE(Packs().IsAllStarterPackPurchasedForMenu(4)) << "it has none";
}

}  // namespace
