#include "game/state/save/player_pref_data.h"

#include <gtest/gtest.h>

#include "engine/storage/preferences.h"
#include "game/state/save/custom_player_pref.h"
#include "game/state/save/saved_enum.h"

namespace {

using namespace PlayerPrefData;
using Texts = std::vector<std::string>;

TEST(PlayerPrefData, RobotStatisticsAreFoundInAnyCase) {
  RobotStats stats;
  stats.setCareerFightsData(10, 7);
  stats.setRipOffFightsData(3, 2);
  stats.setGlobalFightsData(5, 5);
  stats.m_totalEarning = 900;
  SaveRobotStatsInfo("Vantor", stats, eGameModes::NONE, false);
  RobotStats saved = LoadRobotStatsInfo("VANTOR");
  EXPECT_EQ(saved.m_Career_TotalFightCnt, 10);
  EXPECT_EQ(saved.m_Career_LoseFightCnt, 3);
  EXPECT_EQ(saved.m_totalEarning, 900);
  EXPECT_EQ(saved.m_RipOff_TotalCnt, 0) << "only after one that succeeded";
  EXPECT_EQ(saved.m_Global_TotalFightCnt, 0) << "never written";
  SaveRobotStatsInfo("vantor", stats, eGameModes::NONE, true);
  EXPECT_EQ(LoadRobotStatsInfo("Vantor").m_RipOff_FailCnt, 1);
  EXPECT_EQ(CustomPlayerPref::GetInt("vantor_ca_stats_win"), 7);

  SaveRobotRank("Vantor", 12);
  EXPECT_EQ(CustomPlayerPref::GetInt("Vantor_Rank"), 12);
}

TEST(PlayerPrefData, DamagedNumbersChooseNothing) {
  for (const auto& [saved, level] : {std::pair(0, eDamageLevel::Level_0),
                                     {3, eDamageLevel::Level_3},
                                     {4, eDamageLevel::Level_0},
                                     {-1, eDamageLevel::Level_0}}) {
    Preferences::Shared().SetInt("Vantor_DamageLevel", saved);
    EXPECT_EQ(LoadPlayerDamageLevel("Vantor"), level) << saved;
  }
  EXPECT_EQ(SavedEnum(static_cast<int>(eElement::MAX), eElement::FIRE), eElement::FIRE) << "it only counts the others";
}

TEST(PlayerPrefData, FreeRobotTicketsMoveUp) {
  EXPECT_EQ(LoadFreeRobotTicketList(), Texts());
  for (int i = 1; const char* ticket : {"A", "B", "C"}) SaveFreeRobotTicket(ticket, i++);
  DeleteFreeRobotTicket(1);
  EXPECT_EQ(LoadFreeRobotTicketList(), (Texts{"B", "C"}));
  EXPECT_EQ(CustomPlayerPref::GetString("FreeRobotTicket3"), "C");
  DeleteFreeRobotTicket(-1);
  EXPECT_EQ(LoadFreeRobotTicketList().size(), 2u);
  DeleteFreeRobotTicket(5);
  EXPECT_EQ(CustomPlayerPref::GetInt("FreeRobotTicketCount"), 0);
}

TEST(PlayerPrefData, AchievementsAndSessionsKeepTheirNames) {
  SaveAchievementData(eAchievement::Achievement7);
  EXPECT_TRUE(LoadAchievementData(eAchievement::Achievement7));
  EXPECT_FALSE(IsAchRewardColleted(eAchievement::Achievement7));
  SetAchRewardColleted(eAchievement::Achievement90);
  EXPECT_EQ(CustomPlayerPref::GetInt("Achievement90RewardColledted"), 1);

  SaveContinueSession(2, eGameModes::LADDER, eFreeSparringDifficulty::HARD);
  LoadContinueSession();
  EXPECT_EQ(ContinueSession::tier, 2);
  EXPECT_EQ(ContinueSession::gameMode, eGameModes::LADDER);
  EXPECT_EQ(ContinueSession::fsdifficulty, eFreeSparringDifficulty::HARD);
}

}  // namespace
