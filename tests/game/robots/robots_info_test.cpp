/*
 * Feeds the catalogue small tables and checks the sums, lookups and errors that come out. The
 * fixture writes the tables in its constructor, so they are in place before the catalogue reads
 * them, and a test may replace some of them before loading. Stage values are sums of a base, a
 * table of stages and a robot's own additions, and the expected numbers can be worked out from the
 * rows. The last test uses the plain fixture instead and follows the price of moving a robot from
 * league to league.
 */
#include "game/robots/robots_info.h"

#include "tests/game/robots/catalogue.h"

namespace {

/// Three strengths as one text.
std::string Text(const APS& aps) { return aps.ToString(); }

class SmallCatalogueTest : public CatalogueTest {
 protected:
  SmallCatalogueTest() {
    WriteTable("parts_info/robots_information.txt",
               "# names\nhexley,HX,UW1,CAT_1\nvantor, VN , UW2,CAT_2\narpad,AP,HLX1,CAT_3\n");
    WriteTable("parts_info/Parts_Info.txt",
               "Vantor,head,Gold,10,1,0.5,0,3,2000,15,4,500,2,y,6,7\r\n"
               "hexley,HEAD,GOLD,20,2,x,0,3,2000,0,0,500,2,n,6,7\n");
    // A row names a robot and a league, then gives a percentage on the coins, an addition to the
    // cash and one to the instant delivery, and three strengths for each of six parts: 3 + 18
    // numbers. It applies to the stage table named above it, here t_one.
    WriteTable("parts_info/BYOR_Upgrade.txt",
               "hexley,GOLD,50,0,0" + Zeros(18) +
                   "\n"  // before any table: no effect
                   "t_one\nVANTOR,gold,10,2,3,1,0.5,0.25" +
                   Zeros(15) + "\n");
    WriteTable("parts_info/T_ONE.txt",
               "stage1,1,1,1,1,1,1,1\nhead\nstage1,5,1,0.5,1000,7,60,1\nstage2,6,1,0.5,2000,8,90,2,9\n");
    WriteTable("parts_info/Legendary_Info.txt",
               "hexley,SILVER,HX,US,AIEasy,Short,agg,None,,none,100,10,1,0,5,6,7,20,8,9,10,Y,n,25,Y\n"
               "vantor,SILVER,VN,US,AIEasy,Long,DEF,Invincible,1|2|-1|-1|1,pellor,1,1,1,0,5,0,7,0,8,9,10,N,Y,25,N,IAP,"
               "shop.vantor\n"
               "vantor,GOLD,VN,US,AIEasy,Long,DEF,Invincible,1|2|3|4|2,pellor,1,1,1,0,5,0,7,0,8,9,10,N,Y,25,N,IAP\n");
    WriteTable("parts_info/Legend-CAT_3.txt", "SILVER\n" + Stages() + "GOLD\n" + Stages());
    WriteTable("parts_info/Legendary_Upgrade.txt", "hexley,silver,10,1,2,1,0.1,0.01\n");
    WriteTable("parts_info/elemental_conversion_cost.txt", "cat_2,1,2,3,4\nCAT_3,5\n");
  }

 private:
  static std::string Zeros(int count) {
    std::string text;
    for (int i = 0; i < count; ++i) text += ",0";
    return text;
  }
  // Seven equal stages, which is the number a league must have. Only the last cell, the modules,
  // grows with the stage.
  static std::string Stages() {
    std::string text;
    for (int stage = 1; stage <= 7; ++stage) text += fmt::format("Stage{},10,1,0.5,1000,3,60,4,{}\n", stage, stage);
    return text;
  }
};

TEST_F(SmallCatalogueTest, AddsUpWhatTheTablesSay) {
  int calls = 0;
  CRobotsInfo& catalogue = CRobotsInfo::Instance();
  EXPECT_EQ(catalogue.State(), eCatalogueState::CREATED);
  catalogue.Init([&] { ++calls; });
  // The callback given to Init() has run exactly once by the time LoadNow() returns.
  catalogue.LoadNow();
  ASSERT_EQ(catalogue.State(), eCatalogueState::READY);
  EXPECT_EQ(calls, 1);
  EXPECT_EQ(Errors().find("Value integer/float"), 0u) << "\"x\" counts as 0";

  const CPart& head = *catalogue.GetPartInfo("VANTOR", eBodyPartType::HEAD, eLeague::GOLD);
  EXPECT_EQ(Text(head.GetPartStageAPS(eUpgradeStage::Base)), "10, 1, 0.5");
  // Stage one adds 5 + 1 and stage two 6 + 1 to the base of 10, which makes 23. Power goes 1 + 1.5
  // + 1.5 and the third value 0.5 + 0.75 + 0.75.
  EXPECT_EQ(Text(head.GetPartStageAPS(eUpgradeStage::Stage2)), "23, 4, 2") << "each stage adds to the one before";
  const CUpgrade& second = head.GetUpgradeStageInfo(2);
  // The robot's row adds 10 percent to 2000 coins, 2 to the cash of 8 and 3 to the delivery price
  // of 2.
  EXPECT_EQ(second.m_objPrice.Coins(), 2200);
  EXPECT_EQ(second.m_objPrice.Cash(), 10);
  EXPECT_EQ(second.m_iCashForInstDelivery, 5);
  EXPECT_EQ(second.m_iReqModules, 9);
  // The cash of both stages after stage 0: 7 + 2 and 8 + 2.
  EXPECT_EQ(head.GetFullUpgradeCost(0), 19);
  EXPECT_EQ(head.m_objCost.DiscountText(), "15");
  EXPECT_EQ(head.m_objCost.Steel(), 7);
  const CPart& plain = *catalogue.GetPartInfo("hexley", eBodyPartType::HEAD, eLeague::GOLD);
  EXPECT_FALSE(plain.m_bIsAvailable);
  // Hexley's upgrade row stands before any table name and is ignored, so this part has no priced
  // stages.
  EXPECT_EQ(plain.GetUpgradeStageInfo(1).m_objPrice.Coins(), 0);
  // An unknown robot gets vantor's part instead of null. A whole robot that is not listed gives
  // null, as hexley in GOLD shows further down.
  EXPECT_EQ(catalogue.GetPartInfo("nobody", eBodyPartType::HEAD, eLeague::GOLD), &head);

  const CRobot& robot = *catalogue.GetRobotInfo("Hexley", eLeague::SILVER);
  // Two stages of 10 + 1, 1 + 0.1 and 0.5 + 0.01 on top of 100, 10 and 1.
  EXPECT_EQ(Text(robot.GetUpgradeStageInfo(2).m_objStageAps), "122, 12.2, 2.02");
  EXPECT_EQ(robot.GetUpgradeStageInfo(2).m_objPrice.Coins(), 1100);
  // Adds up the modules of the stages so far: 1 + 2 + 3.
  EXPECT_EQ(robot.GetModulesQuantity(3), 6);
  EXPECT_EQ(robot.m_objCost.Shards(), 7);
  EXPECT_TRUE(robot.m_objCost.IsHotSelling());
  EXPECT_EQ(catalogue.GetRobotInfo("hexley", eLeague::GOLD), nullptr);
  EXPECT_EQ(catalogue.GetRobotNameForIAP("shop.vantor"), "vantor-silver");
  EXPECT_EQ(catalogue.GetRobotInfo("vantor", eLeague::GOLD)->m_ePurchaseType, eLegendRobotPurchaseType::GAME_CURRENCY)
      << "there is no product";

  using Ability = eExclusiveRobotAbility;
  EXPECT_EQ(catalogue.GetAbilityUnlockStage("vantor", Ability::LAST_STAND), 1);
  EXPECT_EQ(catalogue.GetAbilityUnlockStage("vantor", Ability::SECOND_WIND), 2);
  EXPECT_EQ(catalogue.GetAbilityUnlockStage("vantor", Ability::ENCORE), 2);
  EXPECT_EQ(catalogue.GetAbilityUnlockStage("vantor", Ability::NONE), -1);

  EXPECT_EQ(catalogue.GetRobotAbbreviation(" HEXLEY"), "HX");
  // Case and the digit at the end are ignored when an abbreviation is looked up.
  EXPECT_EQ(catalogue.GetRobotNameForAbbr("ap1"), "arpad");
  EXPECT_EQ(catalogue.GetRobotNameForAbbr(""), "");
  EXPECT_EQ(catalogue.GetRobotTier("Arpad"), eTier::HLX1);
  EXPECT_EQ(catalogue.GetRobotCategory("nobody"), eRobotCategory::NONE);
  EXPECT_EQ(catalogue.GetConversionCost(eBodyPartType::L_HANDS, eRobotCategory::CAT_2), 3);
  EXPECT_EQ(catalogue.GetConversionCost(eBodyPartType::MAX, eRobotCategory::CAT_2), 0);
}

TEST_F(SmallCatalogueTest, TellsWhatIsWrongAndThatItFailed) {
  struct {
    const char *table, *text, *error;
  } const cases[] = {
      {"robots_information.txt", "a,A,UW1,CAT_1\n\nb,B,UW9,CAT_1", ", line 3 is left out: \"UW9\" is no eTier"},
      {"Legend-CAT_3.txt", "SILVER\nstage1,1,1,1,1,1,1,1,1\n", "SILVER has 1 stages instead of 7"},
      {"T_ONE.txt", "head\nstage1,1,1,1,many,1,1,1\n", ", line 2 is left out: \"many\" is no number"},
      {"Legendary_Upgrade.txt", "nobody,SILVER,0,0,0,0,0,0\n", ", line 1 is left out: there is no nobody-silver"},
  };
  bool isComplete = false;
  for (const auto& test : cases) WriteTable("parts_info/" + std::string(test.table), test.text);
  CRobotsInfo::Instance().Init([&] { isComplete = true; });
  EXPECT_EQ(Catalogue().State(), eCatalogueState::FAILED);
  // A failed load must not report completion, or the caller would go on with half a catalogue.
  EXPECT_FALSE(isComplete);
  const std::string errors = Errors();
  for (const auto& test : cases) {
    EXPECT_NE(errors.find(test.error), errors.npos) << test.error << " is missing in\n" << errors;
    EXPECT_NE(errors.find(test.table), errors.npos) << test.table;
  }
}

TEST_F(CatalogueTest, WaysIntoOtherLeagues) {
  const CRobotsInfo& catalogue = Catalogue();
  // Gives -1 when there is no way, as for a move within one league in the next line.
  const auto cost = [&](int stage, eLeague league, int toStage, eLeague toLeague) {
    const auto price = catalogue.GetLeagueUpgradeCost("hexley", stage, league, toStage, toLeague);
    return price ? price->Coins() : -1;
  };
  EXPECT_EQ(cost(0, eLeague::SILVER, 7, eLeague::SILVER), -1);
  // The transform alone, with the discount of 20 percent.
  EXPECT_EQ(cost(7, eLeague::BRONZE, 0, eLeague::SILVER), 6000);
  // Stage 7 is still missing and is paid first: 950 for each of five, less 20 percent, is 3800 on
  // top of the 6000.
  EXPECT_EQ(cost(6, eLeague::BRONZE, 0, eLeague::SILVER), 6000 + 950 * 5 * 8 / 10);
  EXPECT_EQ(cost(7, eLeague::BRONZE, 2, eLeague::SILVER), 6000 + (700 + 880) * 5 * 8 / 10);
  // The way to GOLD leads through the whole of SILVER, so its stages and a second transform of
  // 22500 are added, both discounted: 6000 + 60520.
  EXPECT_EQ(cost(7, eLeague::BRONZE, 0, eLeague::GOLD), 6000 + (10630 * 5 + 22500) * 8 / 10);
  // A single part pays neither the factor 5 nor gets the discount.
  EXPECT_EQ(catalogue.GetPartLeagueUpgradeCost("hexley", eBodyPartType::HEAD, 6, eLeague::BRONZE, 0, eLeague::SILVER)
                ->Coins(),
            950 + 1500);
}

}  // namespace
