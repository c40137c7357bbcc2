#include "game/state/fight_analysis_data.h"

#include <gtest/gtest.h>

namespace {

using enum CharacterState;
constexpr auto kPlayer = ePlayerType::USER_ROBOT;
constexpr auto kOpponent = ePlayerType::OPPONENT_ROBOT;

TEST(FightAnalysisDataTest, CountsWhatBothSidesDo) {
  FightAnalysisData fight;
  fight.HitEvent(kPlayer, true, false, false);
  fight.HitEvent(kPlayer, false, false, true);
  fight.HitEvent(kPlayer, false, false, false);
  fight.HitEvent(kOpponent, false, true, false);
  fight.SuccessfulLPOrHP(kPlayer, LeftUppercut);
  fight.SuccessfulLPOrHP(kPlayer, RightHook);
  fight.UnsuccessfulLPOrHP(kPlayer, PowerfulTurbo);
  fight.UnsuccessfulLPOrHP(kPlayer, SpecialMove1Fail);
  fight.SuccessfulMaxCombosPerformed(kPlayer, 5);
  fight.SuccessfulMaxCombosPerformed(kPlayer, 3);
  const RobotFightAnalysis& player = fight.m_objUserRobotAnalysisData;
  const RobotFightAnalysis& opponent = fight.m_objOpponentRobotAnalysisData;
  EXPECT_EQ(player.m_iTotalHits, 3);
  EXPECT_EQ(player.m_iTotalHitsBlocked, 1);
  EXPECT_NEAR(player.GetOffensePercentage(), 33.3, 0.1);
  EXPECT_EQ(opponent.GetDefensePercentage(), 50);
  EXPECT_EQ(fight.PlLPCount(), 1);
  EXPECT_EQ(fight.PlHPCount(), 1);
  EXPECT_TRUE(fight.HasPlayerFinishedGameWithLP());
  EXPECT_EQ(player.m_iMissedLPCount + player.m_iMissedHPCount, 1);
  EXPECT_EQ(player.m_iSuccessfulCombosPerformed, 5);
}

TEST(FightAnalysisDataTest, KeepsSpecialMovesApart) {
  FightAnalysisData fight;
  fight.SuccessfulSpecialMovesPerformed(kPlayer, SpecialMove3, 80);
  fight.SuccessfulSpecialMovesPerformed(kPlayer, SpecialMove3, 40);
  fight.SpecialMovesBlocked(kPlayer, SpecialMove2);
  const RobotFightAnalysis& player = fight.m_objUserRobotAnalysisData;
  EXPECT_EQ(player.TotalSPPerformed(), 2);
  EXPECT_EQ(player.SPDataList[2].m_iOppoHPWhenSPPerformed, 80);
  EXPECT_EQ(player.SPDataList[1].m_iSPMissed, 1);
  EXPECT_EQ(fight.m_objOpponentRobotAnalysisData.SPDataList[1].m_iSPBlocked, 1);
  EXPECT_TRUE(fight.IsSPPerformed(2));
  EXPECT_FALSE(fight.IsSPPerformed(1));
}

TEST(FightAnalysisDataTest, TheNextFightStartsAnewButForItsMode) {
  FightAnalysisData fight;
  fight.m_eFightModePlayed = eGameModes::LADDER;
  fight.m_iFightPrizeOnLose = 20;
  fight.m_CriticalDamageFileName = "no";
  fight.ResetAnalysisData();
  EXPECT_EQ(fight.m_eFightModePlayed, eGameModes::LADDER);
  EXPECT_EQ(fight.m_iFightPrizeOnLose, 0) << "else a lost fight of another mode pays it, too";
  EXPECT_EQ(fight.m_CriticalDamageFileName, "");
  EXPECT_EQ(fight.m_ePlayerWon, ePlayerType::NONE);
  EXPECT_EQ(fight.m_iTournamentFightNo, -1);
}

TEST(FightAnalysisDataTest, EachSideKeepsItsOwnMaximumOfHealth) {
  FightAnalysisData fight;
  const RobotFightAnalysis& player = fight.m_objUserRobotAnalysisData;
  const RobotFightAnalysis& opponent = fight.m_objOpponentRobotAnalysisData;
  fight.SetHealthStatus(kPlayer, 30, 100, 120);
  EXPECT_EQ(player.GetHealthRemainingPercenatge(), 25);
  fight.SetHealthStatus(kOpponent, 100, 30, 400);  // the time is up, so both report
  EXPECT_EQ(player.GetHealthRemainingPercenatge(), 25);
  EXPECT_EQ(opponent.GetHealthRemainingPercenatge(), 25);
  fight.ResetAnalysisData();
  EXPECT_EQ(player.m_iHealthRemaining + player.m_iMaxHealth, 0);
}

}  // namespace
