#include "game/career/career_notes.h"
#include "game/career/free_sparring.h"
#include "game/career/free_sparring_rewards.h"
#include "game/career/ladder.h"
#include "game/robots/robot_info.h"
#include "game/state/globals_saved.h"
#include "game/state/save/custom_player_pref.h"
#include "tests/game/robots/catalogue.h"

namespace {

using enum eFreeSparringDifficulty;

class LadderTest : public CatalogueTest {
 protected:
  LadderTest() { Catalogue(); }
};

TEST_F(LadderTest, EndsWithTheLastFightOfItsOwnTable) {
  const auto row = [](int number) {
    return fmt::format("{},hexley,1,1,1,Base,{}0,none,roof_top,Low,70,INVALID,robot,,1,2,3,LEVEL_1,x,None,0|0\n",
                       number, number);
  };
  WriteTable("game_modes/ladder_t0.txt", row(1) + row(1) + "2,broken\n" + row(3) + row(4));
  WriteTable("game_modes/ladder_t1.txt", "#\n" + row(1));
  WriteTable("game_modes/ladder_t4.txt", "#\n" + row(1));
  EXPECT_EQ(Ladder(0).GetMaxLadderFights(), 4);
  EXPECT_EQ(Ladder(0).GetLadderFightNo(), 1);
  Ladder::IncrementLadderFight(0);
  Ladder::IncrementLadderFight(0);
  EXPECT_EQ(Ladder(0).GetFightRewards(), 30);
  Ladder::IncrementLadderFight(0);
  EXPECT_FALSE(Ladder::IsLadderCompleted(0));
  for (int i = 0; i < 2; ++i) {
    Ladder::IncrementLadderFight(0);
    EXPECT_TRUE(Ladder::IsLadderCompleted(0));
    EXPECT_EQ(Ladder(0).GetLadderFightNo(), 4);
  }
  CustomPlayerPref::SetInt("CurrentLadderNoUW2", 9, true);
  EXPECT_EQ(Ladder(1).GetFightRewards(), 10) << "the last one, when the table has become shorter";
  EXPECT_EQ(Ladder::GetLadderFightNoFinished(1), 0) << "so the map still offers it";
}

TEST_F(LadderTest, MakesTheOpponentOfTheCurrentFight) {
  CustomPlayerPref::SetInt("CurrentLadderNoHLX1", 3, true);
  const Ladder ladder(2);
  EXPECT_EQ(ladder.GetOpponentRobot()->m_strRobotName, "zerog");
  EXPECT_EQ(ladder.GetOpponentRobot()->MyAPS().Rank(), 80);
  EXPECT_EQ(ladder.GetAITappableBuff(), eTappableBuff::FULL_DEFENSE);
  EXPECT_EQ(ladder.GetRewardBox(3), "L3_BOX");
  EXPECT_EQ(ladder.GetArenaName(), "power_station");
  EXPECT_EQ(ladder.GetCriticalDamageFileName(), "critical_damage/ladder.txt");
}

TEST_F(LadderTest, SparringHasThreeDifficultiesAndPractice) {
  Globals::DISABLEDFTUE();
  const FreeSparring sparring(1);
  const auto opponent = [&](eFreeSparringDifficulty chosen, eFreeSparringDifficulty difficulty) {
    CareerNotes::eSelDifficulty = chosen;
    return sparring.GetOpponentRobot(1, "hestor", difficulty);
  };
  EXPECT_EQ(opponent(EASY, EASY)->MyAPS().Rank(), 50);
  EXPECT_EQ(opponent(HARD, HARD)->MyAPS().Rank(), 67);
  EXPECT_EQ(opponent(PRACTICE, EASY)->MyAPS().Rank(), 50);
  EXPECT_TRUE(opponent(HARD, HARD)->m_bIsCustomRobot);
  EXPECT_EQ(sparring.GetFightRewards(HARD), 880);
  EXPECT_EQ(sparring.GetFightRewards(PRACTICE), 0);
  EXPECT_EQ(sparring.GetCriticalDamageFileName(PRACTICE), "no");
  std::set<std::string> arenas;
  for (int i = 0; i < 50; ++i) arenas.insert(sparring.GetArenaName());
  EXPECT_EQ(arenas, (std::set<std::string>{"port_ellery", "gullhaven"}));
}

TEST_F(LadderTest, StockRobotsFightWhenThereIsNoneToBuild) {
  Globals::DISABLEDFTUE();
  WriteTable("game_modes/customrobot.txt", "CR01,broken");
  CareerNotes::eSelDifficulty = HARD;
  const auto sparring = FreeSparring(1).GetOpponentRobot(1, "hestor", HARD);
  EXPECT_EQ(sparring->m_strRobotName, "hestor");
  EXPECT_EQ(sparring->MyAPS().Rank(), 67);
  CareerFight fight;
  fight.m_strRobotName = "grimbolt";
  fight.m_OpponentRobot = "CR01";
  EXPECT_EQ(fight.MakeOpponent(0)->m_strRobotName, "grimbolt");
}

TEST_F(LadderTest, SparringTablesMayNameRobots) {
  WriteTable("game_modes/freesparring0.txt", R"(easy,,,40,Low,72.5,6.2,1,LEVEL_2,sparring,None,0|0
middle,broken
hard,,,130,High,725,62,10,LEVEL_2,sparring,None,0|0
roof_top,port_ellery
names, Hexley,,dunmere
types,hexley,dunmere)");
  const FreeSparring sparring(0);
  EXPECT_EQ(sparring.GetFreesparringRobotlist(), (std::vector<std::string>{"Hexley", "dunmere"}));
  EXPECT_EQ(sparring.GetFightRewards(HARD), 130);
  EXPECT_EQ(sparring.GetCriticalDamageFileName(EASY), "critical_damage/sparring.txt");
  const auto easy = sparring.GetOpponentRobot(0, "dunmere", EASY);
  EXPECT_EQ(easy->m_strRobotName, "dunmere");
  EXPECT_EQ(easy->MyAPS().Rank(), 10);
  EXPECT_EQ(sparring.GetOpponentRobot(0, " hexley", HARD)->MyAPS().Rank(), 38) << "as new";
  CareerNotes::eSelDifficulty = PRACTICE;
  EXPECT_TRUE(sparring.GetOpponentRobot(0, "nobody", EASY));
}

TEST_F(LadderTest, SparringBoxesComeRoundAfterAHundredWins) {
  for (int i = 0; i < 9; ++i) FreeSparring::IncrementFreeSparringWonFight(i % 5);
  EXPECT_EQ(FreeSparringRewards::GetFreeSparringWonFight(), 9);
  const FreeSparringRewards& boxes = FreeSparringRewards::Instance();
  EXPECT_EQ(boxes.GetRewadIDForFight(9, 2), "S3_BOX");
  EXPECT_EQ(boxes.GetRewadIDForFight(10, 2), "none");
  EXPECT_EQ(boxes.GetRewadIDForFight(100, 2), "");
}

}  // namespace
