#include "game/career/tournament.h"

#include "game/career/replaybility_info.h"
#include "game/robots/robot_info.h"
#include "game/robots/robots_name_info_in_all_tiers.h"
#include "game/state/globals_saved.h"
#include "game/state/save/custom_player_pref.h"
#include "game/state/upper_game.h"
#include "tests/game/robots/catalogue.h"

namespace {

class TournamentTest : public CatalogueTest {
 protected:
  TournamentTest() { Catalogue(); }
  static Tournament& Career() { return Tournament::Instance(); }
  /// As the next start of the game reads it.
  static std::string Progress() {
    Career().Init();
    return fmt::format("{}.{}{}{}", Career().CurrentProgressedTier() + 1, Career().PlayerProgressionFightIndex() + 1,
                       Career().IsAllTournamentFightComplete() ? " complete" : "",
                       Career().IsTierClearRewardPopupDisplay() ? " cleared" : "");
  }
};

TEST_F(TournamentTest, MovesOnWithTheNextFightOnly) {
  static std::vector<int> expired;
  UpperGame::ExpireStarterPacks = [](int tier) { expired.push_back(tier); };
  EXPECT_EQ(Progress(), "1.1");
  Career().WinTournamentFight(0, 2);
  EXPECT_EQ(Progress(), "1.1") << "that fight was not open";
  for (int fight = 0; fight < 4; ++fight) Career().WinTournamentFight(0, fight);
  Career().WinTournamentFight(0, 0);
  EXPECT_EQ(Progress(), "1.5");
  EXPECT_TRUE(Career().HasPlayerDefeatedIt(0, Career().GetRobotName(0, 3)));
  EXPECT_FALSE(Career().HasPlayerDefeatedIt(0, "vantor"));
  Career().WinTournamentFight(0, 4);
  EXPECT_EQ(Progress(), "2.1 cleared");
  EXPECT_EQ(Career().UnLockedTier(), 1);
  EXPECT_EQ(expired, std::vector{0});
  EXPECT_TRUE(Career().HasPlayerDefeatedIt(0, "vantor"));
  EXPECT_FALSE(Career().HasPlayerDefeatedIt(0, "nobody"));
  Career().SetIsTierClearRewardPopupDisplay(false);
  EXPECT_EQ(Progress(), "2.1");
}

TEST_F(TournamentTest, EndsWithTheLastBoss) {
  Career().EnterTier(4);
  for (int fight = 0; fight < 5; ++fight) Career().WinTournamentFight(4, fight);
  EXPECT_EQ(Progress(), "5.5 complete cleared");
  EXPECT_TRUE(Career().HasPlayerDefeatedIt(4, Career().GetRobotName(4, 4)));
  Career().SetIsTierClearRewardPopupDisplay(false);
  Career().WinTournamentFight(4, 4);
  EXPECT_EQ(Progress(), "5.5 complete");
}

TEST_F(TournamentTest, MakesTheChosenOpponent) {
  Globals::DISABLEDFTUE();
  EXPECT_EQ(UpperGame::GetOpponentRobot(1, 2), "dunmere");
  EXPECT_EQ(UpperGame::GetOpponentRobot(1, 5), "");
  EXPECT_EQ(RobotsNameInfoInAllTiers::GetBossName(0), "vantor");
  Career().m_eSelectedTier = 1;
  Career().m_iSelectedTournamentFight = 0;
  const auto stock = Career().GetOpponentRobot();
  EXPECT_EQ(stock->m_strRobotName, "marrowick");
  EXPECT_EQ(stock->MyAPS().Rank(), 54);
  EXPECT_EQ(stock->m_eRobotAbility, eRobotAbility::PowerDrain);
  Career().m_iSelectedTournamentFight = 2;
  const auto built = Career().GetOpponentRobot();
  EXPECT_TRUE(built->m_bIsCustomRobot);
  EXPECT_EQ(built->MyAPS().Rank(), 63);
  EXPECT_EQ(Career().GetCriticalDamageFileName(), "critical_damage/critical_damage_1F2.txt");
}

TEST_F(TournamentTest, TellsItsBossFightsApart) {
  const auto choose = [](int tier, int fight) {
    Career().m_eSelectedTier = tier;
    Career().m_iSelectedTournamentFight = fight;
    return fmt::format("{} {}", Career().IsItVorivFight(), Career().IsItLastBossFight());
  };
  EXPECT_EQ(choose(2, 4), "false false");
  EXPECT_EQ(choose(3, 4), "true false");
  EXPECT_EQ(choose(4, 3), "false false");
  EXPECT_EQ(choose(4, 4), "true true");
  EXPECT_EQ(Career().GetVictoryArenaByTier(-1), "panaromic_center");
}

TEST_F(TournamentTest, BrokenLinesKeepTheirPlace) {
  WriteTable("game_modes/story_t1.txt",
             R"(a,hexley,Base,400,none,roof_top,Low,90,INVALID,robot,none,1,2,3,LEVEL_1,None,0|0
b,dunmere,Base,many,none,roof_top,Low,90,INVALID,robot,none,1,2,3,LEVEL_1,None,0|0
# nobody
c,razuvad,Base,500,none,roof_top,1,90,INVALID, cr41,none,x,2,3,LEVEL_1,None,0|0)");
  WriteTable("game_modes/career_variables.txt", "#\n#1,2,3,4,5\n 10, 20,30,40,50\n\n\n1,2,3,4,5\n9,9,9,9,9");
  CustomPlayerPref::SetInt("TournamentTier", -3, true);
  CustomPlayerPref::SetInt("TournamentFightIndex", 7, true);
  EXPECT_EQ(Progress(), "1.3") << "the table is shorter than the save knew it";
  EXPECT_EQ(Career().GetRobotName(0, 2), "razuvad");
  EXPECT_EQ(Career().GetTournamentFightInfo(0, 2).m_aiRipOffLevel, eRipOffLevel::Low);
  EXPECT_NE(Errors().find("story_t1.txt, line 2"), std::string::npos);
  EXPECT_EQ(Career().tournamentRewards[0][0], 0);
  EXPECT_EQ(Career().tournamentRewards[1][1], 20);
  EXPECT_EQ(Career().timeAttackRewards[4], 5);
}

TEST_F(TournamentTest, RemembersWhoWonWhat) {
  const auto record = [] { return CustomPlayerPref::GetString("RP_hexley"); };
  ReplaybilityInfo::ModifyRobotRecord("hexley", 1, 0);
  EXPECT_EQ(record(), "1,1,0,0,0,0,N");
  ReplaybilityInfo::ModifyRobotRecord("hexley", 1, 0);
  ReplaybilityInfo::ModifyRobotRecord("hexley", 2, 3);
  ReplaybilityInfo::ModifyRobotRecord("hexley", 2, 5);
  EXPECT_EQ(record(), "1,2,0,0,1,0,N");
  EXPECT_EQ(ReplaybilityInfo::TimesRobotWonThisFight("hexley", 1, 0), 2);
  EXPECT_EQ(ReplaybilityInfo::TimesRobotWonThisFight("hexley", 2, 0), 0);
  EXPECT_EQ(ReplaybilityInfo::FightIndexNeedToWin("hexley", 1), 1);
  EXPECT_TRUE(ReplaybilityInfo::HasAnybodyDefeated(3, 0));
  EXPECT_FALSE(ReplaybilityInfo::HasPlayerCollectedReward("vantor"));

  for (int fight = 0; fight < 5; ++fight) ReplaybilityInfo::ModifyRobotRecord("hexley", 1, fight);
  EXPECT_EQ(ReplaybilityInfo::FightIndexNeedToWin("hexley", 1), -1);
  EXPECT_EQ(ReplaybilityInfo::NoOfFightsWonInTier(0), 5);
  EXPECT_FALSE(ReplaybilityInfo::HasPlayerWonAllFightsInTier(0));
  EXPECT_EQ(ReplaybilityInfo::NoOfRobotsNotCollectedReward(), 1);
  ReplaybilityInfo::PlayerCollectedReward("hexley");
  EXPECT_EQ(record(), "1,3,1,1,2,1,Y");
  EXPECT_EQ(ReplaybilityInfo::NoOfRobotsNotCollectedReward(), 0);
  EXPECT_TRUE(ReplaybilityInfo::RewardForRobot(0, "hexley"));
  EXPECT_FALSE(ReplaybilityInfo::RewardForRobot(0, "daraz"));
  EXPECT_EQ(ReplaybilityInfo::GetReplaybilityFactor("champion"), 1.5f);
}

}  // namespace
