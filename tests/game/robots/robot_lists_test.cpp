/*
 * Tests three lists read from text tables: the robots of each career tier, the moves on sale and
 * the parts on sale. A test first writes its table, then calls Instance(), which reads it, and
 * only then counts the errors and queries the list. The rows mix good entries with comments,
 * blanks, odd spacing and broken lines, so the numbers expected below also tell which rows were
 * dropped.
 */
#include "game/robots/player_robot_info.h"
#include "game/robots/robot_anims.h"
#include "game/robots/robot_parts.h"
#include "game/robots/robots_name_info_in_all_tiers.h"
#include "game/state/purse/user_data.h"
#include "tests/game/robots/catalogue.h"

namespace {

class RobotListsTest : public CatalogueTest {
 protected:
  RobotListsTest() { Catalogue(); }
  // Takes one line of the log as one error, so it must be called after Instance() has read the
  // table.
  size_t CountErrors() {
    const std::string errors = Errors();
    return static_cast<size_t>(std::count(errors.begin(), errors.end(), '\n'));
  }
};

TEST_F(RobotListsTest, TiersOfTheCareer) {
  WriteTable("robot_info/tierrobots.txt",
             "# nobody\n\none, hexley ,,Vantor\ntwo,hestor\nthree,pellor\nfour,zozav\nrest,daraz");
  // The first cell of a row is a label, not a robot, and the empty cell in row one is dropped,
  // which leaves hexley and Vantor. The "rest" row does not count as a tier, but its robot does: 2
  // + 1 + 1 + 1 + 1 makes 6.
  const RobotsNameInfoInAllTiers& tiers = RobotsNameInfoInAllTiers::Instance();
  EXPECT_EQ(tiers.GetTierCount(), 4);
  EXPECT_TRUE(tiers.IsItLastTier(3));
  EXPECT_EQ(tiers.GetRobotCountInTier(0), 2);
  EXPECT_TRUE(tiers.IsItLastFight(0, 1));
  EXPECT_EQ(tiers.GetAllRobotCount(), 6);
  EXPECT_EQ(tiers.GetRobotName(4, 0), "daraz") << "the last line can be read";
  EXPECT_EQ(tiers.GetRobotName(5, 0), "");
  // With the flag set, velkanor, who is not in the table, comes before the tier's own robots.
  EXPECT_EQ(tiers.GetRobotsList(2, true), (std::vector<std::string>{"velkanor", "pellor"}));
  EXPECT_EQ(tiers.GetRobotsList(2).size(), 1u);

  // Case does not matter. For built robots the first number in the name less one is the tier, so
  // Custom_Robot_3_1 gives 2. A robot of the "rest" row has none and gives -1, until a robot is
  // selected further down.
  for (const auto& [robot, tier] : {std::pair("VANTOR", 0),
                                    {"hestor", 1},
                                    {"Velkanor", 2},
                                    {"Custom_Robot_3_1", 2},
                                    {"Player_custom_robot_2_0", 1},
                                    {"daraz", -1}}) {
    EXPECT_EQ(tiers.GetTierofGivenRobot(robot), tier) << robot;
  }
  const auto selected = std::make_shared<PlayerRobotInfo>("custom_robot_2_0");
  selected->CustomRobotData = std::make_shared<CustomRobotData>();
  selected->CustomRobotData->m_custom_robot_tier = eTier::UW2;
  UserData::Instance().m_objSelectedRobot = selected;
  EXPECT_EQ(tiers.GetTierofGivenRobot("daraz"), 1);

  EXPECT_TRUE(tiers.IsChampionRobot("kordath"));
  // A champion belongs to one tier: kordath is one when no tier is given, but not for tier 1.
  EXPECT_FALSE(tiers.IsChampionRobot(1, "Kordath"));
  EXPECT_FALSE(tiers.IsChampionRobot("hexley"));
}

TEST_F(RobotListsTest, MovesOnSale) {
  WriteTable("byor/byor_anims.txt",
             "special_move_1,hexley,10,1,None,-1,Y,N\nSPECIAL_MOVE_3,vantor,20,2,None, 15 ,y,Y\n"
             "INTRO,vantor,1,1,#1 in its tier,-1,N,N\nWINK,vantor,1,1,None,-1,N,N\nWIN,vantor,1\n");
  const RobotAnims& anims = RobotAnims::Instance();
  // WINK is no slot and the WIN row is too short. The INTRO row vanishes without an error because
  // of its #.
  EXPECT_EQ(CountErrors(), 2u);
  using Slot = eCustomRobotAnimTypes;
  // A special move is found from another special slot too: hexley's row is for SPECIAL_MOVE_1 but
  // is asked for with SPECIAL_MOVE_3. The list for SPECIAL_MOVE_3 below still holds only its own
  // row.
  const RobotAnimData* move = anims.GetRobotAnimData(Slot::SPECIAL_MOVE_3, "Hexley");
  ASSERT_TRUE(move);
  EXPECT_EQ(move->ToString(),
            "Robot Anim Type : SPECIAL_MOVE_1, Robot Name : HEXLEY, Price In Coins : 10, Price in Cash : 1");
  EXPECT_TRUE(move->m_IsHotSelling);
  ASSERT_EQ(anims.GetRobotAnimList(Slot::SPECIAL_MOVE_3).size(), 1u);
  EXPECT_EQ(anims.GetRobotAnimList(Slot::SPECIAL_MOVE_3)[0]->m_Discount, "15");
  EXPECT_EQ(anims.GetRobotListForAnim(Slot::SPECIAL_MOVE_2), std::vector<std::string>{"HEXLEY"});
  // One candidate remains for this slot, which makes the random choice predictable.
  EXPECT_EQ(anims.GetRandomAnim(Slot::SPECIAL_MOVE_3), "VANTOR");
  EXPECT_EQ(anims.GetRandomAnim(Slot::INTRO), "") << "a line with # is a comment";
}

TEST_F(RobotListsTest, PartsOnSale) {
  WriteTable(
      "byor/byor_parts.txt",
      "# parts\n\n\nhexley,whatever\nHEAD,10,1.5,0.5,100,2,none,-1,N,Y\nHEAD,1,1,1,1\nFOOT,1,1,1,1,1,None,-1,N,N\n"
      "#\n# next\nnobody\nTORSO,1,1,1,1,1,Level 3,10,Y,N\n\nzozav\nHEAD,1,1,1,1,1,None,-1,N,N\n\npellor\n"
      "HEAD,2,1,1,1,1,None,-1,N,N");
  const RobotParts& parts = RobotParts::Instance();
  // The two errors are the HEAD row with too few cells and FOOT, which is no body part.
  EXPECT_EQ(CountErrors(), 2u);
  const RobotPartsData* head = parts.GetPartInfo("hexley", 0, eBodyPartType::HEAD);
  ASSERT_TRUE(head);
  EXPECT_EQ(head->m_hps.Power(), 1.5f);
  EXPECT_EQ(head->m_robot_name_abbr, "HX");
  EXPECT_EQ(head->m_UnlockCondition, "");
  EXPECT_TRUE(head->m_IsNewSelling);
  // Unlike the lists above, the lookup of a part minds the case of the name.
  EXPECT_EQ(parts.GetPartInfo("Hexley", 0, eBodyPartType::HEAD), nullptr);
  // The robot nobody has no tier, so its parts are filed under -1 and its condition is kept,
  // whereas "none" became an empty text above.
  EXPECT_EQ(parts.GetPartInfo("nobody", -1, eBodyPartType::TORSO)->m_UnlockCondition, "Level 3");
  EXPECT_TRUE(parts.GetPartInfo("pellor", 2, eBodyPartType::HEAD)) << "the table needs no end";
  EXPECT_EQ(parts.GetRobotPartsByTierValue(4, eBodyPartType::HEAD).size(), 1u) << "zozav's tier has no list";
}

}  // namespace
