/*
 * Checks which pack is featured, by weight or in turn, and how often. A config row names the
 * players it is for and then packs with weight and layout. GetValidPacks drops what can't be sold
 * and spreads its weight, Choose turns a roll into a pack, and GetFeaturedPack keeps the result in
 * ObjFeaturedOffer and starts the pause.
 */
#include "game/store/packs/featured_offer_manager.h"

#include <thread>

#include "engine/core/object.h"
#include "engine/core/world.h"
#include "engine/render/picture.h"
#include "game/state/globals.h"
#include "game/state/globals_player.h"
#include "game/state/purse/user_level.h"
#include "game/store/packs/custom_pack_data.h"
#include "game/utils/qv_unity_manager.h"
#include "tests/game/robots/catalogue.h"

namespace {

class FeaturedOffersTest : public CatalogueTest {
 protected:
  FeaturedOffersTest() {
    std::string packs;
    // Pack d gets no popup picture and so can't be featured. Only b and c are listed for the
    // store, which matters when a row names a price instead of a pack.
    for (const char* id : {"a", "b", "c", "d"}) {
      packs += fmt::format("{0},custompack_{0}_nc_,t,null,null,5$ Pack,1,0\n", id);
      if (*id != 'd') m_pack.Write(fmt::format("byor/custompacks/PopupImg/{}.png", id), Picture::Make(2, 2)->ToPng());
    }
    WriteTable("custompack/CustomPackMaster.txt", packs);
    WriteTable("custompack/CustomPacks_v1.txt", "1,-,-,-,-,b\n2,-,-,-,-,c\n");
    while (UserLevel::Instance().CurrentLevel() < 3)
      UserLevel::Instance().UpdateXP(UserLevel::eXPCategory::TIER_UNLOCK);
  }
  void Feature(const std::string& rows) { WriteTable("FeaturedOffer/FeaturedOfferConfig_v4.txt", rows); }
  static FeaturedOfferManager& Offers() { return FeaturedOfferManager::Instance(); }
  static std::string Weights() {
    std::string result;
    for (const auto& pack : Offers().GetValidPacks()) result += fmt::format("{}:{} ", pack.productId, pack.probability);
    return result;
  }
  static void Buy(const char* pack) { CustomPackData::Instance().GetCustomPackForPackId(pack)->SetPurchased(true); }
};

TEST_F(FeaturedOffersTest, ShareTheWeightOfWhatCannotBeSold) {
  // The row for payers doesn't fit this player, so the one for all counts. The weight -30 is taken
  // as 30, and the unknown pack and the second a are left out along with their weights.
  Feature("payers,10,-,-,-,N,c,1,0\nall,-,-,-,-,N,A,10,1,b,20,,c,-30,3,d,30,0,nobody,40,0,a,0,0\n");
  // The 30 of d is split among the three others, 10 each: 10, 20 and 30 become 20, 30 and 40.
  EXPECT_EQ(Weights(), "custompack_a_nc_:20 custompack_b_nc_:30 custompack_c_nc_:40 ") << "d has no picture";
  Buy("b");
  // Now 20 from b and 30 from d are split in two, so a gets 10 + 25 and c gets 30 + 25.
  EXPECT_EQ(Weights(), "custompack_a_nc_:35 custompack_c_nc_:55 ");

  const std::vector<cFeaturePack> packs = {{"first", 10}, {"second", 30}};
  // The weights add up to 10 and then 40. A roll equal to a sum still belongs to that pack, so 10
  // is the first and 11 the second.
  for (const auto& [roll, chosen] : {std::pair(0, "first"), {10, "first"}, {11, "second"}, {39, "second"}}) {
    EXPECT_EQ(FeaturedOfferManager::Choose(packs, roll)->productId, chosen) << roll;
  }
}

TEST_F(FeaturedOffersTest, ComeOnceInSomeHours) {
  Feature("all,-,-,-,-,N,5$ Pack,10,7\n");
  ASSERT_TRUE(Offers().GetFeaturedPack());
  EXPECT_EQ(Offers().ObjFeaturedOffer().product_id, "custompack_b_nc_") << "the first of its price in the store";
  EXPECT_EQ(Offers().ObjFeaturedOffer().layoutId, 7);
  EXPECT_FALSE(Offers().GetFeaturedPack());
  World::Get().RunFrame(Globals::STARTER_PACK_COOLING_TIME_IN_HOURS * 3600 + 1);
  EXPECT_TRUE(Offers().GetFeaturedPack());
  Buy("b");
  Buy("c");
  // The pause is over again, so it isn't what holds the offer back. Pack a has the same price but
  // isn't in the store.
  World::Get().RunFrame(Globals::STARTER_PACK_COOLING_TIME_IN_HOURS * 3600 + 1);
  EXPECT_FALSE(Offers().GetFeaturedPack());
}

TEST_F(FeaturedOffersTest, MayComeInTurn) {
  Feature("all,-,-,-,-,y,c,10,0,a,20,0,b,10,0\n");
  Buy("a");
  ASSERT_TRUE(Offers().GetFeaturedPack());
  EXPECT_TRUE(Offers().ShowsMutiplePopups());
  EXPECT_EQ(Offers().ObjFeaturedOffer().product_id, "custompack_c_nc_");
  // This call also moves on: it skips the bought a, puts b into ObjFeaturedOffer and needs no
  // pause in between.
  EXPECT_TRUE(Offers().IsNextFeaturedPackAvail());
  EXPECT_EQ(Offers().ObjFeaturedOffer().product_id, "custompack_b_nc_");
  EXPECT_FALSE(Offers().IsNextFeaturedPackAvail());
}

TEST_F(FeaturedOffersTest, MayComeWithAnAssetPack) {
  Feature("all,-,-,-,-,N,a,10,0\n");
  EXPECT_EQ(Weights(), "custompack_a_nc_:10 ");
  m_pack.Write("FeaturedOffer/FeaturedOfferConfig_v2.txt",
               R"({"AssetPath": "here", "featuredPackList": [{"name": "payers", "SpendRange": "10"},
                   {"name": "all", "lstFeaturedOfferPacks": [{"productId": "b", "probability": 2.5}]}]})");
  class Plugins : public Component {};
  QVUnityManager::Initialize(Object::Make("plugins")->Add<Plugins>());
  Offers().LoadFeaturedOfferTextAsset();
  // Loading takes frames and real time, hence the short sleep. The limit of 300 lets a failed load
  // end in the expectation below instead of an endless loop.
  for (int i = 0; i < 300 && Weights() != "custompack_b_nc_:2.5 "; ++i) {
    World::Get().RunFrame(1.0 / 30);
    std::this_thread::sleep_for(std::chrono::milliseconds(1));
  }
  // The loaded list replaces the one from the table, and its weights may be fractions.
  EXPECT_EQ(Weights(), "custompack_b_nc_:2.5 ");
}

}  // namespace
