#include "game/robots/aps.h"

#include "engine/net/network.h"
#include "game/plugins/pricing/pricing_plugin.h"
#include "game/robots/built_robots.h"
#include "game/robots/robot_rules.h"
#include "game/utils/crypto_util.h"
#include "game/utils/util.h"
#include "tests/game/plugins/plugin_test.h"

namespace {

TEST(APS, RanksAreRoundedOnceAndHalvesToTheEvenNumber) {
  EXPECT_EQ(APS(25, 2, 0.25f).Rank(), 3);
  EXPECT_EQ(APS(62.5f, 0, 0).Rank(), 2);
  EXPECT_EQ(APS(87.5f, 0, 0).Rank(), 4);
  EXPECT_EQ(APS(62.6f, 0, 0).Rank(), 3);
  EXPECT_EQ((APS(10, 0, 0) + APS(10, 0, 0)).Rank(), 1) << "though each alone has none";
  EXPECT_EQ((2 * APS(1, 2, 3) - APS(1, 1, 1)).ToString(), "1, 3, 5");
}

TEST(APS, CanBeMadeFromARank) {
  const APS strength = Globals::GetAPSFromRank(100);
  EXPECT_EQ(strength.ToString(), APS(725, 62, 10).ToString());
  EXPECT_EQ(strength.Rank(), 100);
}

class PricedTest : public PluginTest {
 protected:
  /// Takes a list as the device has stored it.
  void SetPrices(std::string_view items) {
    const auto list = CryptoUtil::EncryptData(fmt::format(R"({{"serverItemVersion":1,"items":{{{}}}}})", items));
    ASSERT_TRUE(list && Util::WriteFile(Util::CombinePersistancePath("items_data_v2.bin"), *list, false));
    SetNetworkReachability(Reachability::None);
    bool isOver = false;
    PricingPlugin::Instance()->RefreshPricingItems([&] { isOver = true; }, 5);
    RunFramesUntil([&] { return isOver; });
  }
};

TEST_F(PricedTest, WeightsAreThoseOfTheMomentInWhichARecordIsMade) {
  const APS before(100, 10, 1);
  SetPrices(
      R"("ARMOR_FACTOR":{"0":{"quantity":50}},"POWER_FACTOR":{"0":{"quantity":0}},"CRITICAL_FACTOR":{"0":{"quantity":-4}})");
  EXPECT_EQ(before.Rank(), 4 + 5 + 4);
  EXPECT_EQ(before.Renewed().Rank(), 2 + 5 + 4) << "weights that are not above 0 don't count";
}

TEST_F(PricedTest, SlotsForBuiltRobots) {
  EXPECT_EQ(Globals::MAX_BYOR_SLOTS(), 10);
  EXPECT_EQ(Globals::TOTAL_BYOR_SLOTS(), 4);
  EXPECT_EQ(Globals::BYORSlotPrice().Coins(), 20000);
  EXPECT_EQ(Globals::BYORSlotPrice().Cash(), 8);
  SetPrices(R"("MAX_BYOR_MAINFRAMES_HD":{"0":{"discountAmount":"6"}},
      "BYOR_SLOT_6_PRICE":{"0":{"currencies":"{\"Coins\":7,\"Cash\":1}"}})");
  Globals::SetTOTAL_BYOR_SLOTS(8);
  EXPECT_EQ(Globals::TOTAL_BYOR_SLOTS(), 6);
  EXPECT_EQ(Globals::BYORSlotPrice().Coins(), 7);
}

}  // namespace
