#include "game/robots/owned_robots_info.h"
#include "game/robots/player_robot_info.h"
#include "game/state/globals_player.h"
#include "game/state/globals_saved.h"
#include "game/state/save/custom_player_pref.h"
#include "game/tagteam/tag_progression_controller.h"
#include "tests/game/robots/catalogue.h"

namespace {

using enum eTagLadderType;

class TagProgressionTest : public CatalogueTest {
 protected:
  TagProgressionTest() {
    Catalogue();
    Globals::DISABLEDFTUE();
  }
  static void Own(std::initializer_list<const char*> robots) {
    for (const char* robot : robots) COwnedRobotsInfo::Instance().AddRobotInOwnedList(robot, eLeague::BRONZE);
  }
  static std::string Roster() {
    std::string names;
    for (const auto& robot : Teams().GetRobotListFromRoster()) names += robot->m_strRobotName + " ";
    return names;
  }
  static std::string NextTeam() {
    Teams().SetPlayerRobotList();
    std::string names;
    for (const auto& robot : Teams().m_objCurrentPlayerRobotInfoList) names += robot->m_strRobotName + " ";
    return names;
  }
  static TagProgressionController& Teams() { return TagProgressionController::Instance(); }
};

TEST_F(TagProgressionTest, KeepsRosterAndCheckpointOfEachLadder) {
  Own({"hexley", "vantor", "dunmere"});
  struct Case {
    const char* saved;
    const char* roster;
    int checkPoint;
  };
  for (const Case& expected : {Case{"5|hexley,vantor", "hexley vantor ", 5}, Case{"4|", "", 4}, Case{"", "", 0},
                               Case{"99| dunmere ,,hexley", "dunmere hexley ", 12},  // the ladder's last fight
                               Case{"x|hexley", "hexley ", 0}, Case{"hexley,vantor", "hexley vantor ", 0},
                               Case{"-3|kordath,nobody,vantor", "vantor ", 0}}) {
    CustomPlayerPref::SetString("TAG_LADDER_0", expected.saved, true);
    Teams().LoadTagLadder();
    EXPECT_EQ(Roster(), expected.roster) << expected.saved;
    EXPECT_EQ(Teams().ladderProgress, expected.checkPoint) << expected.saved;
  }

  CustomPlayerPref::SetString("TAG_LADDER_0", "5|hexley,vantor", true);
  Teams().LoadTagLadder();
  Teams().ladderProgress = 7;
  Teams().SwapRosterRobots(0, 1);
  EXPECT_EQ(CustomPlayerPref::GetString("TAG_LADDER_0"), "5|vantor,hexley") << "only a checkpoint keeps progress";
  Teams().SaveCheckPoint();
  EXPECT_EQ(CustomPlayerPref::GetString("TAG_LADDER_0"), "7|vantor,hexley");
  Teams().m_lstRosterRobots.push_back({std::make_shared<PlayerRobotInfo>("kordath")});
  Teams().SaveRoster();
  Teams().RobotsHaveChanged();
  EXPECT_EQ(Roster(), "vantor hexley ") << "without the one that he doesn't have any more";
  Teams().SetSelectedLadderType(TAG_LADDER_3);
  EXPECT_FALSE(Teams().IsRosterCreated(TAG_LADDER_3));
  Teams().LoadTagLadder();
  EXPECT_EQ(Roster(), "");
  Teams().m_lstRosterRobots.push_back({std::make_shared<PlayerRobotInfo>("hexley")});
  Teams().SaveRoster();
  Teams().RefreshRoster();
  EXPECT_EQ(Roster(), "") << "only robots with an element climb this one";
}

TEST_F(TagProgressionTest, FieldsTheRosterInTeamsOfThree) {
  Own({"hexley", "vantor", "dunmere", "razuvad", "grimbolt", "marrowick", "hestor"});
  CustomPlayerPref::SetString("TAG_LADDER_0", "0|hexley,vantor,dunmere,razuvad,grimbolt,marrowick,hestor", true);
  Teams().LoadTagLadder();
  EXPECT_EQ(NextTeam(), "hexley vantor dunmere ");
  EXPECT_EQ(NextTeam(), "razuvad grimbolt marrowick ");
  EXPECT_EQ(NextTeam(), "hestor ");
  EXPECT_FALSE(Teams().HasNextTeam());
  EXPECT_EQ(NextTeam(), "hexley vantor dunmere ");
}

TEST_F(TagProgressionTest, RobotsHealByTheirRank) {
  WriteTable("game_modes/tag_variables.txt", "#\n1,2,x,4\n\n\n2,0,5,10,15\n\n\n200,500,1000,2000,3000\n1,2,3,4,5\n");
  Own({"hexley"});
  CustomPlayerPref::SetString("TAG_LADDER_0", "0|hexley", true);
  Teams().LoadTagLadder();
  CustomPlayerPref::OnSaveReplaced();
  Teams().LoadTagLadder();
  EXPECT_EQ(Teams().noOfFights[0], 0) << "a broken line changes nothing";
  Globals::m_eUserType = eUserType::WHALE;
  EXPECT_EQ(Teams().boostDiscount.ForPlayer(), 15);
  for (const auto& [rank, coefficient] : {std::pair(199, 1), {200, 2}, {2999, 5}, {9000, 5}}) {
    EXPECT_EQ(Teams().GetHealthRegenCoefficient(rank), static_cast<float>(coefficient)) << rank;
  }
}

TEST_F(TagProgressionTest, OpponentsKeepTheirOwnBehaviour) {
  TagFightInfo fight;
  using enum eRobotBehavior;
  for (const auto& [name, behaviour] : {std::pair("CR31", AGG), {" cr32", DEF}, {"CR31", AGGDEF}, {"hexley", DEF}}) {
    fight.m_lstOppRobots.push_back({.m_sRobotName = name,
                                    .eRobotBehaviour = behaviour,
                                    .m_eElementCond = eRpsElementCond::ADV,
                                    .m_iNoOfElementParts = 6,
                                    .m_eElementPartCat = eRobotCategory::CAT_1,
                                    .m_objAPS = {725, 62, 10}});
  }
  fight.m_lstOppRobots[1].m_RobotElement = eElement::ICE;
  const auto robots = Teams().GetTagOpponentRobots(fight);
  ASSERT_EQ(robots.size(), 4u);
  for (size_t i = 0; i < robots.size(); ++i) {
    EXPECT_EQ(robots[i]->RobotBehavior(), fight.m_lstOppRobots[i].eRobotBehaviour) << i;
    EXPECT_EQ(robots[i]->MyAPS().Rank(), 100);
  }
  EXPECT_EQ(robots[0]->CustomRobotData->GetElementPartsCount(), 0) << "nobody has chosen its element";
  EXPECT_EQ(robots[1]->CustomRobotData->GetElementCount(eElement::ICE), 6);
  EXPECT_EQ(RobotInfo("hexley").RobotBehavior(), DEFAGG) << "others of its kind are as before";
}

TEST_F(TagProgressionTest, ABrokenLineCostsItsFightAlone) {
  const auto row = [](const char* type, const char* end = "0") {
    const std::string nobody = "none,,,,,,,,,,", robot = "CR31,AGG,TANK,Low,LEVEL_2,None,0|0,NONE,NONE,NONE,";
    return fmt::format("9,{},,100,30,25,1,no,28,80,-15,{}{}{}FULL_HEALTH,INVALID,INVALID,{}\n", type, robot, nobody,
                       robot, end);
  };
  WriteTable("game_modes/tag_ladder_1.txt", "# heading\n" + row("NONE") + row("checkpoint") + row("OTHER") +
                                                "1,NONE,short\n" + row("NONE") + row("MILESTONE", "2"));
  TagLadderInfo& ladder = TagLadderInfo::Instance();
  ladder.LoadLadder(TAG_LADDER_1);
  ASSERT_EQ(ladder.GetTotalFights(), 4);
  EXPECT_EQ(ladder.GetLadderFightInfo(3).m_iFightNo, 3);
  EXPECT_EQ(ladder.GetLadderFightInfo(9).showMixBoost, 2);
  EXPECT_EQ(ladder.GetLadderFightInfo(0).m_lstOppRobots.size(), 2u);
  EXPECT_EQ(ladder.GetLadderFightInfo(0).m_lstBuffs, std::vector{eTappableBuff::FULL_HEALTH});
  EXPECT_EQ(ladder.GetPreviousCheckpoint(0), 0);
  EXPECT_EQ(ladder.GetLadderInfo(2).size(), 3u);
  EXPECT_EQ(ladder.GetLadderInfo(1).size(), 1u);
  EXPECT_EQ(ladder.GetCompletedCheckpoints(3), 1);
  EXPECT_EQ(ladder.GetCompletedMilestones(2), 0);
}

}  // namespace
