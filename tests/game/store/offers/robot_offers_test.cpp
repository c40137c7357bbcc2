/*
 * Checks which discounted robots a player is offered, by the rank of his strongest robot in a game
 * mode or by his place on the ladder. Small tables are written first and read by the handlers. The
 * hooks in UpperStore then supply robots and ladder position, and the tests steer them through
 * s_rank and s_fight. Robot offers are only looked up, while roster offers are also claimed, which
 * changes what is offered next.
 */
#include "game/robots/custom_robot_handler.h"
#include "game/robots/owned_robots_info.h"
#include "game/robots/player_robot_info.h"
#include "game/store/offers/robot_offers_handler.h"
#include "game/store/offers/roster_offers.h"
#include "game/store/upper_store.h"
#include "tests/game/robots/catalogue.h"

namespace {

// The hooks read these at each call, so a new value counts at once. They keep their value from one
// test to the next, so a test has to set the one it relies on.
int s_rank = 0, s_fight = 0;

std::string SixParts(const char* robot, const char* league) {
  // The text ends with a comma, so a row can go on right behind it with its next field.
  std::string parts;
  for (int i = 0; i < 6; ++i) parts += fmt::format("{},{},", robot, league);
  return parts;
}

class RobotOffersTest : public CatalogueTest {
 protected:
  RobotOffersTest() { Catalogue(); }
};

TEST_F(RobotOffersTest, GoByTheStrongestRobot) {
  WriteTable("robot_offers/robot_offers.txt", std::string("Steel ,") + SixParts("hexley", "GOLD") + "\nIce," +
                                                  SixParts("hexley", "ELEMENTAL-ICE") + "\nNone," +
                                                  SixParts("zozav", "GOLD") + "\n");
  // The rows are out of order on purpose, 200 appears twice and one robot doesn't exist, so
  // neither the place in the file nor the bare number is enough to find the right row.
  WriteTable("robot_offers/le_legend_offers.txt",
             "100,hexley,gold,30,20,15,10\n300,kordath,GOLD,30,20,15,10\n200,vantor,GOLD,30,20,15,10\n"
             "200,hexley,GOLD,30,20,15,10\n250,nobody,GOLD,30,20,15,10\n");
  WriteTable("robot_offers/pvp_legend_offers.txt", "# none\n");
  WriteTable("robot_offers/le_byor_offers.txt", "100,steel,30,20,15,10\n100,none,30,20,15,10\n");
  WriteTable("robot_offers/pvp_byor_offers.txt", "50,STEEL,1,1,1,1\n50,ice,1,1,1,1\n");
  const RobotOffersHandler& offers = RobotOffersHandler::Instance();
  EXPECT_FALSE(offers.GetLegendOffer(eGameModes::LIVE_EVENTS)) << "he has no robot there";

  UpperStore::GetRobots = [](eGameModes) {
    std::vector<std::shared_ptr<PlayerRobotInfo>> robots;
    // The strongest robot stands between two weak ones, so taking the first or the last would give
    // the wrong rank.
    for (const int rank : {10, s_rank, 20}) {
      robots.push_back(std::make_shared<PlayerRobotInfo>("vantor"));
      robots.back()->SetMyAPS(
          {7.25f * static_cast<float>(rank), 0.62f * static_cast<float>(rank), 0.1f * static_cast<float>(rank)});
    }
    return robots;
  };
  // The highest threshold reached wins. Rank 50 is below the lowest one, 100. Rank 250 passes over
  // the unknown robot at 250 and takes vantor, the earlier of the two rows at 200. Rank 350
  // reaches the 300 of kordath.
  for (const auto& [rank, robot] : {std::pair(50, ""), {150, "hexley"}, {250, "vantor"}, {350, "kordath"}}) {
    s_rank = rank;
    const LegendOfferInfo* offer = offers.GetLegendOffer(eGameModes::LIVE_EVENTS);
    EXPECT_EQ(offer ? offer->m_sRobotName : "", robot) << rank;
  }
  EXPECT_FALSE(offers.GetLegendOffer(eGameModes::PVP));
  EXPECT_FALSE(offers.GetLegendOffer(eGameModes::TOURNAMENT));

  // Names match whatever their case and outer spaces: the tables say "Steel ", "steel" and
  // "STEEL".
  const BYOROfferInfo* steel = offers.GetRobotOfferInfo(" Steel");
  ASSERT_TRUE(steel);
  // The same robot is also in the table for PVP, so comparing the pointers tells which of the two
  // entries was found. The rank is still 350 here, enough for the 100 of this row.
  EXPECT_EQ(steel, offers.GetBYOROffer(eGameModes::LIVE_EVENTS)) << "these go first";
  EXPECT_EQ(steel->m_objRobotInfo.GetElement(), eElement::NONE);
  EXPECT_EQ(offers.GetRobotOfferInfo("ice")->m_objRobotInfo.GetElement(), eElement::ICE);
  EXPECT_FALSE(offers.GetRobotOfferInfo("none")) << "zozav has no parts";
}

class RosterOffersTest : public RobotOffersTest {
 protected:
  RosterOffersTest() {
    WriteTable("roster_ladder1_offer1.txt",
               "1,Kordath,25,0,0,0\n2,nobody,25,0,0,0\n# a note\n3,vantor,30,0,0,0\n4,hexley,30,0,0,0\n"
               "#Range\n5,silver\n10,GOLD\n");
    WriteTable("roster_ladder1_offer2.txt", "1,3," + SixParts("hexley", "GOLD") + "25,0,0,0\n2,6," +
                                                SixParts("vantor", "ELEMENTAL-ICE") + "25,0,0,0\n3,9," +
                                                SixParts("vantor", "SILVER") + "25,0,0,0\n");
    // The tables have to be written before this call, which reads those of ladder 1.
    Offers().ReadRosterOffersData(1);
    UpperStore::GetLadderPosition = [] { return std::optional(UpperStore::LadderPosition{1, s_fight}); };
  }
  static RosterOffers& Offers() { return RosterOffers::Instance(); }
};

TEST_F(RosterOffersTest, LetRobotsTakeTurns) {
  // A league starts behind the number in its range row: fight 10 is still SILVER although the GOLD
  // row says 10. Before the first range it is BRONZE.
  for (const auto& [fight, league] : {std::pair(3, "BRONZE"), {7, "SILVER"}, {10, "SILVER"}, {12, "GOLD"}}) {
    s_fight = fight;
    EXPECT_EQ(NameOf(Offers().GetLeagueForOffer1()), league) << fight;
  }
  // The offer methods return an index into the rows that were kept. The unknown robot and the note
  // are dropped, which leaves kordath 0, vantor 1 and hexley 2.
  ASSERT_EQ(Offers().IsOffer1Available(), 0);
  const RosterOffer1Data& kordath = Offers().GetOffer1Item(0);
  EXPECT_EQ(kordath.m_DiscountedCost, kordath.m_Cost * 3 / 4);
  Offers().ClaimOffer1(0);
  // The league comes from the fight, which is still 12 after the loop above.
  EXPECT_EQ(COwnedRobotsInfo::Instance().GetOwnedRobotInfo("kordath")->m_eCurrLeague, eLeague::GOLD);
  EXPECT_EQ(Offers().IsOffer1Available(), 1);
  // The claim doesn't move the turn on. It still stands at 0, which is skipped because kordath is
  // owned, so it takes two steps to get from the offered 1 to 2.
  Offers().UpdatePointerOffer1();
  Offers().UpdatePointerOffer1();
  EXPECT_EQ(Offers().IsOffer1Available(), 2);
  Offers().UpdatePointerOffer1();
  EXPECT_EQ(Offers().IsOffer1Available(), 1) << "from the start again, but that one is his";
}

TEST_F(RosterOffersTest, SellABuiltRobotForEachStretch) {
  s_fight = 4;
  // The second column holds the fight at which a stretch ends: 3, 6 and 9. Fight 4 is past the
  // first, so the robot of the second is for sale.
  ASSERT_EQ(Offers().IsOffer2Available(), 1);
  const int slot = Offers().ClaimOffer2(1);
  const auto robot = CustomRobotHandler::Instance().GetCustomRobotInfo(slot);
  ASSERT_TRUE(robot);
  EXPECT_TRUE(robot->IsRobotCreationComplete());
  EXPECT_TRUE(robot->AllPartsElement(eElement::ICE));
  EXPECT_EQ(Offers().IsOffer2Available(), -1) << "nothing before the next stretch";
  s_fight = 7;
  EXPECT_EQ(Offers().IsOffer2Available(), 2);
  s_fight = 10;
  EXPECT_EQ(Offers().IsOffer2Available(), 2) << "behind the last fight the last one goes first";
  Offers().ClaimOffer2(2);
  // With robots 2 and 1 sold, the one from the first stretch is offered after all.
  EXPECT_EQ(Offers().IsOffer2Available(), 0);
}

}  // namespace
