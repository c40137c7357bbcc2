#include "game/career/chosen_fight.h"

#include "game/arena/fight_modifiers.h"
#include "game/career/career_notes.h"
#include "game/career/tournament.h"
#include "game/menu/earlier_menu.h"
#include "game/robots/owned_robots_info.h"
#include "game/robots/player_robot_info.h"
#include "game/state/fight_analysis_data.h"
#include "game/state/globals_saved.h"
#include "game/state/purse/user_data.h"
#include "tests/game/robots/catalogue.h"

namespace {

using enum eGameModes;

class ChosenFightTest : public CatalogueTest {
 protected:
  ChosenFightTest() {
    Catalogue();
    Globals::DISABLEDFTUE();
    COwnedRobotsInfo::Instance().AddRobotInOwnedList("hexley", eLeague::BRONZE);
    UserData::Instance().SetPlayerRobotName("hexley");
  }
  static bool Prepare(eGameModes mode, int tier = 0) {
    ChosenFight::SetSelectedMode(mode);
    ChosenFight::SetSelectedTier(tier);
    return ChosenFight::Prepare();
  }
  static const FightAnalysisData& Fight() { return FightAnalysisData::Instance(); }
};

TEST_F(ChosenFightTest, ALostSparringPaysAQuarterAndOtherFightsNothing) {
  WriteTable("game_modes/freesparring0.txt", R"(easy,,,40,Low,72.5,6.2,1,LEVEL_2,sparring,None,0|0
middle,,,80,Low,72.5,6.2,1,LEVEL_2,sparring,None,0|0
hard,,,130,High,725,62,10,LEVEL_2,sparring,None,0|0
roof_top,port_ellery
names,hexley,dunmere
types,CR01,CR01,CR01,CR01)");
  CareerNotes::eSelDifficulty = eFreeSparringDifficulty::HARD;
  ASSERT_TRUE(Prepare(FREESPARRING));
  EXPECT_EQ(Fight().m_iFightPrize, 130);
  EXPECT_EQ(Fight().m_iFightPrizeOnLose, 32);
  CareerNotes::eSelDifficulty = eFreeSparringDifficulty::PRACTICE;
  ASSERT_TRUE(Prepare(FREESPARRING));
  EXPECT_EQ(Fight().m_iFightPrize, 0);
  ASSERT_TRUE(Prepare(TOURNAMENT));
  EXPECT_EQ(Fight().m_iFightPrizeOnLose, 0);
}

TEST_F(ChosenFightTest, TheOpponentComesWithTheBoostOfItsTable) {
  Tournament::Instance().EnterTier(2);
  CustomPlayerPref::SetInt("CurrentLadderNoHLX1", 3, true);
  ASSERT_TRUE(Prepare(LADDER, 2));
  EXPECT_EQ(FightModifiers::OpponentBoost(), eTappableBuff::FULL_DEFENSE);
  ASSERT_TRUE(Prepare(FREESPARRING, 2));
  EXPECT_EQ(FightModifiers::OpponentBoost(), eTappableBuff::INVALID);
}

TEST_F(ChosenFightTest, TheTournamentGoesOnWithTheNextFight) {
  Tournament& tournament = Tournament::Instance();
  for (int fight = 0; fight < 4; ++fight) tournament.WinTournamentFight(0, fight);
  tournament.m_iSelectedTournamentFight = 1;  // of an earlier visit
  ASSERT_TRUE(Prepare(TOURNAMENT));
  EXPECT_EQ(Fight().m_iTournamentFightNo, 5);
  EXPECT_TRUE(Fight().m_bIsCurrentTierTournamentLastFight);
  EXPECT_EQ(Fight().m_strOpponentRobotName, "vantor");
  EXPECT_EQ(Fight().m_CriticalDamageFileName, "critical_damage/critical_damage_0F4.txt");
  EXPECT_TRUE(Prepare(TOURNAMENT, 3)) << "he has not come there: it is the same fight";
  EXPECT_EQ(Fight().m_iTournamentFightNo, 5);
  EarlierMenu::isOn = true;
  EXPECT_FALSE(Prepare(TOURNAMENT, 3)) << "he only looks at it";
}

TEST_F(ChosenFightTest, BoughtTimeCountsOnTheLadder) {
  ASSERT_TRUE(Prepare(LADDER));
  const float time = Fight().m_fTimeLimit;
  UserData::Instance().MatchTimeLimitLevel = 2;
  ASSERT_TRUE(Prepare(LADDER));
  EXPECT_EQ(Fight().m_fTimeLimit, time + 20);
  EXPECT_EQ(Fight().m_iCurrentLadderFightNo, 1);
}

TEST_F(ChosenFightTest, SparringPartnersAreNeitherUnbeatenBossesNorTheOwnRobot) {
  const auto has = [](const char* name) {
    const std::vector<std::string> robots = ChosenFight::SparringRobots(0);
    return std::ranges::find(robots, name) != robots.end();
  };
  EXPECT_FALSE(has("vantor"));
  EXPECT_NE(ChosenFight::SparringOpponent(0), "hexley");
  for (int fight = 0; fight < 5; ++fight) Tournament::Instance().WinTournamentFight(0, fight);
  EXPECT_TRUE(has("vantor"));
}

}  // namespace
