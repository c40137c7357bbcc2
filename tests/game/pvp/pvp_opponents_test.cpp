#include "game/online/qv_user.h"
#include "game/robots/robot_rules.h"
#include "game/state/globals.h"
#include "tests/game/pvp/pvp_league.h"

namespace {

using enum ePvPDifficulty;

class PvPOpponents : public PvPLeagueTest {
 protected:
  PvPOpponents() {
    Rules().difficultyData = {{2, Row(EASY, EASY, EASY)}, {5, Row(EASY, HARD, INSANE)}, {99, Row(HARD, HARD, INSANE)}};
    Rules().currentFightData.selectedRobots = {Robot<PlayerRobotInfo>(100), Robot<PlayerRobotInfo>(150),
                                               Robot<PlayerRobotInfo>(200)};
    Rules().oppSlots[0].clear();
  }
  static PvPVariables::Difficulties Row(ePvPDifficulty first, ePvPDifficulty second, ePvPDifficulty third) {
    PvPVariables::Difficulties row;
    for (size_t i = 0; i < row.size(); ++i) row[i] = i < 4 ? first : i < 8 ? second : third;
    return row;
  }
  static PvPController::Users Users(int count) {
    PvPController::Users users;
    while (std::ssize(users) < count) {
      users.push_back(std::make_shared<QV_Async::QV_User>());
      users.back()->userName = fmt::format("rival {}", users.size());
    }
    return users;
  }
  bool Search(int winStreak, int users = 9) {
    Player().LeagueData[league->id].WinSteak = winStreak;
    return Rules().GenrateOpponents(Users(users));
  }
};

TEST_F(PvPOpponents, GetHarderWithTheStreak) {
  for (const auto& [streak, difficulties] : {std::pair(0, std::array{EASY, EASY, EASY}),
                                             {2, std::array{EASY, EASY, EASY}},
                                             {3, std::array{EASY, HARD, INSANE}},
                                             {100, std::array{HARD, HARD, INSANE}}}) {
    ASSERT_TRUE(Search(streak));
    EXPECT_EQ(Rules().difficultyArray, difficulties) << streak;
  }
}

TEST_F(PvPOpponents, AreMadeToMeasure) {
  ASSERT_TRUE(Search(3));
  struct Slot {
    eRobotBehavior behavior;
    eSP_LEVEL moves;
    float weakest, strongest;  // of the player's
  };
  const Slot slots[] = {{eRobotBehavior::DEF, eSP_LEVEL::LEVEL_1, 0.8f, 0.92f},
                        {eRobotBehavior::DEFAGG, eSP_LEVEL::LEVEL_2, 1.03f, 1.12f},
                        {eRobotBehavior::AGGDEF, eSP_LEVEL::LEVEL_3, 1.12f, 1.2f}};
  for (size_t slot = 0; slot < std::size(slots); ++slot) {
    ASSERT_EQ(Rules().oppSlots[slot].size(), 3u);
    for (size_t fight = 0; fight < 3; ++fight) {
      const RobotInfo& robot = *Rules().oppSlots[slot][fight];
      EXPECT_EQ(robot.RobotBehavior(), slots[slot].behavior) << "all built robots share a record";
      EXPECT_EQ(robot.eSpLevel, slots[slot].moves);
      const auto own = static_cast<float>(Rules().currentFightData.selectedRobots[fight]->MyAPS().Rank());
      EXPECT_GE(robot.MyAPS().Rank() + 2, own * slots[slot].weakest);
      EXPECT_LE(robot.MyAPS().Rank() - 2, own * slots[slot].strongest);
    }
  }
  EXPECT_EQ(Globals::aiRipOffLevel, eRipOffLevel::High);
}

TEST_F(PvPOpponents, KeepTheBuildThatMakesUpForTheirReach) {
  const APS even = Globals::GetAPSFromRank(100);
  for (const auto& [name, isSturdy] : {std::pair("selkhorn", true), {"quillon", false}}) {
    RobotInfo robot(name);
    OpponentRules().SetUp(robot, even, eRobotBehavior::AGG);
    EXPECT_EQ(robot.MyAPS().Rank(), 100) << name;
    EXPECT_EQ(robot.MyAPS().Armor() > even.Armor(), isSturdy) << name;
  }
}

TEST_F(PvPOpponents, MeetThePlayerAgainWhenThereAreFew) {
  ASSERT_TRUE(Search(0, 4));
  std::map<std::string, int> meetings;
  for (const auto& slot : Rules().sortedUser) {
    EXPECT_EQ(slot.size(), 3u);
    for (const auto& user : slot) ++meetings[user->userName];
  }
  EXPECT_EQ(meetings.size(), 4u);
  for (const auto& [name, count] : meetings) EXPECT_LE(count, 3) << name;
}

TEST_F(PvPOpponents, StayWhenNewOnesCannotBeFound) {
  ASSERT_TRUE(Search(0));
  const auto before = Rules().oppSlots;
  EXPECT_FALSE(Search(0, 0));
  Rules().currentFightData.selectedRobots.pop_back();  // taken apart in the garage
  EXPECT_FALSE(Search(0));
  EXPECT_EQ(Rules().oppSlots, before);
}

}  // namespace
