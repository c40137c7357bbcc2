#include "tests/game/pvp/pvp_league.h"

namespace {

using enum ePvPDifficulty;

TEST_F(PvPLeagueTest, AFightScoresByRanksBehaviorAndMod) {
  Rules().scoreMin = -40;
  Rules().scoreMax = 40;
  Rules().aiBehaviorPercent = {0, 20, 0, 0};
  Rules().aiPotencyPercent = {0, 10, 0};
  const struct {
    int rank, ownRank;
    eRobotBehavior behavior;
    bool hasMod;
    int wanted;
  } cases[] = {{330, 300, eRobotBehavior::DEF, true, 143},  {330, 300, eRobotBehavior::AGG, false, 110},
               {150, 300, eRobotBehavior::AGG, false, 60},  {900, 300, eRobotBehavior::AGG, false, 140},
               {301, 300, eRobotBehavior::AGG, false, 100}, {5, 0, eRobotBehavior::AGG, false, 140}};
  for (const auto& c : cases) {
    const auto opponent = Rules().oppSlots[0][0] = Robot<RobotInfo>(c.rank);
    opponent->SetRobotBehavior(c.behavior);
    if (c.hasMod) opponent->m_objModValues.emplace(eMods::PERFECT_BLOCK, ePotency::POTENCY_2);
    Rules().currentFightData.selectedRobots[0] = Robot<PlayerRobotInfo>(c.ownRank);
    Rules().PredictFightScore();
    EXPECT_EQ(Rules().currentFightData.m_listScore[0], c.wanted) << c.rank << " against " << c.ownRank;
  }
}

TEST_F(PvPLeagueTest, ASeriesScoresByStreakAndPerfection) {
  // Fights of 143, 120 and 98 points.
  for (size_t fight = 0; const int rank : {429, 360, 294}) Rules().oppSlots[0][fight++] = Robot<RobotInfo>(rank);
  Rules().scoreMin = -50;
  Rules().scoreMax = 50;
  Rules().aiBehaviorPercent = {};
  const struct {
    std::vector<bool> results;
    int fights, streak;
    float cap;
    ePvPResult result;
    int total;
    bool isPerfect;
  } cases[] = {
      {{true, true, true}, 3, 4, 2, ePvPResult::WON, 772, true},
      {{true, true, true}, 3, 4, 1.5, ePvPResult::WON, 591, true},
      {{true, true, true}, 3, 0, 0.5, ePvPResult::WON, 230, true},
      {{true, false, true}, 3, 0, 2, ePvPResult::WON, 241, false},
      {{true}, 3, 9, 2, ePvPResult::LOST, 0, false},
      {{false, true}, 2, 0, 2, ePvPResult::DRAW, 120, false},
      {{true}, 1, 1, 2, ePvPResult::WON, 178, false},
  };
  for (const auto& c : cases) {
    PvPFightData& series = Rules().currentFightData;
    series.m_listResult = c.results;
    series.m_eSelectedPVPMode = static_cast<ePVPMode>(c.fights);
    Rules().multiplierCap = c.cap;
    Player().LeagueData["7"].WinSteak = c.streak;
    Rules().CalculateResult();
    EXPECT_EQ(series.eResult, c.result) << c.total;
    EXPECT_EQ(series.totalScore, c.total);
    EXPECT_EQ(series.isPerfectWin, c.isPerfect) << c.total;
  }
  EXPECT_EQ(Rules().GetFightSteel(MEDIUM, 2, true), 14);
  EXPECT_EQ(Rules().GetFightSteel(INSANE, 0, false), 2);
}

TEST_F(PvPLeagueTest, TheNextMilestoneIsTheFirstAboveTheScore) {
  EXPECT_EQ(Rules().GetCurrentMileStoneNumber(), 1) << "without a row on the board";
  SetScore(300.9);
  EXPECT_EQ(Rules().GetCurrentMileStoneNumber(), 3);
  EXPECT_EQ(Rules().GetCurrentAchivableMileStonePoints(), 600);
  SetScore(600);
  EXPECT_EQ(Rules().GetCurrentMileStoneNumber(), -1);
  EXPECT_FALSE(Rules().GetCurrentAchivableMileStoneReward());
}

TEST_F(PvPLeagueTest, LeaguesThatLackSomethingCantBeEntered) {
  const struct {
    const char *key, *value;
  } cases[] = {{"PvPMode", "4"},
               {"FindOppCost", "coin"},
               {"FightWinSteel", "5;6;7;8|9;10;11;12"},
               {"FightLoseSteel", "1;1;1|1;1;1;1|1;1;1;1"},
               {"MilestonePoints", ""},
               {"Milestone2Rewards", "Steel;steel"},
               {"DPRreward3", ""}};
  for (const auto& [key, value] : cases) {
    const std::string before = *LeagueTerms::GetCustomConfig(league->customConfigs, key);
    Set(key, value);
    EXPECT_FALSE(Rules().LoadLeaguePrams(*league)) << key;
    EXPECT_NE(Errors().find("The league \"Triple\" (7) can't be entered: "), std::string::npos) << key;
    Set(key, before.c_str());
  }
  Set("DPRrange", "");
  EXPECT_TRUE(Rules().LoadLeaguePrams(*league)) << "a league may pay nothing for a day";
  EXPECT_FALSE(LeagueTerms::Read(QV_Async::QV_League()));
}

TEST_F(PvPLeagueTest, TheTableKeepsWhatItSaysWrong) {
  // A row is short, a comment stands in the place of the limits, and a potency is missing.
  const std::string difficulties = "EASY,EASY,EASY,EASY,HARD,HARD,HARD,HARD,INSANE,INSANE,INSANE,INSANE";
  WriteTable("pvp_league/PvP_Global.txt", "#\n\n2," + difficulties + "\n5,EASY\n99," + difficulties +
                                              "\n\n\n\n\n\n\n\n200,400,600,800\n\n\n\n500,900\n\n\n\n# -30,30\n\n\n"
                                              "10,20,30,40\n\n\n5,10\n\n\n\n0.5,0.4,0.3\n");
  PvPController::ClearInstance();
  const PvPController& rules = Rules();
  EXPECT_NE(Errors().find("line 4"), std::string::npos);
  ASSERT_EQ(rules.difficultyData.size(), 2u);
  EXPECT_EQ(rules.difficultyData[1].first, 99);
  EXPECT_EQ(rules.difficultyData[1].second[8], INSANE);
  EXPECT_EQ(rules.scoreMax, 0);
  EXPECT_EQ(rules.aiBehaviorPercent, (std::array{40, 10, 30, 20}));
  EXPECT_EQ(rules.aiPotencyPercent, (std::array{0, 0, 0}));
  EXPECT_EQ(rules.adSteelMul[2], 0.3f);
  for (const auto& [rank, league] :
       {std::pair(200, eLeague::BRONZE), {201, eLeague::SILVER}, {900, eLeague::PLATINUM}}) {
    EXPECT_EQ(rules.GetByorPartsGrade(rank), league) << rank;
  }
  EXPECT_EQ(rules.GetLegendPartsGrade(500), eRobotCategory::CAT_3);
  EXPECT_EQ(rules.GetLegendPartsGrade(901), eRobotCategory::CAT_4);
}

}  // namespace
