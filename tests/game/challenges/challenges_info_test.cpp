// The catalogue of challenges, what the save knows of them, and how strong their opponents are.
#include "engine/app/device_clock.h"
#include "game/challenges/ch_difficulty.h"
#include "game/challenges/ch_dynamic_aps_pref.h"
#include "game/challenges/ch_prefs.h"
#include "game/challenges/challenge_fight.h"
#include "game/challenges/old_progress.h"
#include "game/state/save/custom_player_pref.h"
#include "tests/game/challenges/challenge_test.h"

namespace {

TEST_F(ChallengeTest, WhatIsBrokenInATableIsLeftOut) {
  WriteTable("challenges/CH1.txt",
             "F1,AI_R:R09\n"
             "F2,AI_R:R01,F_RW:much,R_C3:1,SHOES:2,R_R2:C-5,AI_APS_MIN:0,AI_APS_MAX:1200-300-80,IGNORE_DIFFI\n"
             "F3,AI_R:R01,F_RW:30");
  const std::vector<ChFight>& fights = ChallengesInfo::Instance().GetChallenge("ch1")->GetAllFights();
  ASSERT_EQ(fights.size(), 2);
  EXPECT_EQ(fights[0].m_Key, "F2");
  EXPECT_EQ(fights[0].m_FtReward, 0);
  EXPECT_EQ(fights[0].m_Rewards.size(), 3);
  EXPECT_FALSE(fights[0].m_OppoData.m_APS_MIN);
  EXPECT_EQ(fights[0].m_OppoData.m_APS_MAX->Power(), 300);
  EXPECT_EQ(fights[1].m_FtReward, 30);
  const std::string errors = Errors();
  for (const char* reason : {"line 1 is left out: nobody fights there", "line 2: F_RW:much is left out",
                             "line 2: R_C3:1 is left out", "line 2: SHOES:2 is left out", "IGNORE_DIFFI is left out"}) {
    EXPECT_NE(errors.find(reason), errors.npos) << reason << " is missing in\n" << errors;
  }
}

TEST_F(ChallengeTest, TimedChallengesAndZonesHaveTheirTime) {
  WriteTable("challenges/chCategories.txt",
             "RC1,ST:NA\n"
             "RC2,ST:12-24-2035|10*00*00,ET:12-25-2035|10*30*00\n"
             "RC3,ST:soon");
  WriteTable("challenges/challenges.txt",
             "RC1_CH1,CAT:RC1\n"
             "RC1_TIME_W1,CAT:RC1\n"
             "RC2_CH1,CAT:RC2");
  ChallengesInfo& challenges = ChallengesInfo::Instance();
  ChCategory& always = *challenges.GetChCategory(0);
  EXPECT_EQ(always.GetAllChallenges().size(), 1);
  EXPECT_TRUE(always.GiveTimeBasedChallenge("TIME_W1"));
  EXPECT_TRUE(always.IsTimeOver());
  EXPECT_TRUE(always.IsOpen());

  ChCategory& timed = *challenges.GetChCategory(1);
  const struct {
    DateTime now;
    bool isOpen, isOver;
    const char* left;
  } kCases[] = {{{2035, 12, 24, 9, 59, 59}, false, false, "01D:00H:30M:01S"},
                {{2035, 12, 24, 10, 0, 0}, true, false, "01D:00H:30M:00S"},
                {{2035, 12, 25, 7, 30, 0}, true, false, "03H:00M:00S"},
                {{2035, 12, 25, 10, 29, 1}, true, false, "00M:59S"},
                {{2035, 12, 25, 10, 30, 0}, false, true, "00M:00S"}};
  for (const auto& expected : kCases) {
    DeviceClock::Set(expected.now);
    EXPECT_EQ(timed.IsOpen(), expected.isOpen) << expected.left;
    EXPECT_EQ(timed.IsTimeOver(), expected.isOver) << expected.left;
    EXPECT_EQ(timed.GetRemainingTimeInString(), expected.left);
  }
  EXPECT_TRUE(challenges.IsChallengeZoneOver("RC2"));
  EXPECT_TRUE(challenges.IsChallengeZoneOver("RC6"));
  EXPECT_TRUE(challenges.GetChCategory(2)->IsOpen());
  EXPECT_NE(Errors().find("line 3: ST:soon is left out"), std::string::npos);
}

TEST_F(ChallengeTest, TheSaveKeepsADigitForEachFight) {
  WriteFights(3);
  EXPECT_EQ(ChPrefs::FightIndexNeedToWin("CH1"), 0);
  ChPrefs::ModifyChFtRecord("CH1", 1, 0);
  ChPrefs::ModifyChFtRecord("CH1", 1, 2);
  EXPECT_EQ(CustomPlayerPref::GetString("CH1"), "0,5,0");
  EXPECT_EQ(ChPrefs::TotalRewardsWonFor("CH1"), 2);
  EXPECT_EQ(ChPrefs::FightIndexNeedToWin("CH1"), 0);
  const ChFight& fight = *ChallengesInfo::Instance().GetChallenge("CH1")->GetFight(1);
  EXPECT_TRUE(fight.m_Rewards[0].m_Won);
  EXPECT_FALSE(fight.m_Rewards[1].m_Won);

  CustomPlayerPref::SetString("CH1", "7,3", true);  // from before the third fight came
  EXPECT_EQ(ChPrefs::FightIndexNeedToWin("CH1"), 2);
  EXPECT_EQ(ChPrefs::TotalRewardsWonFor("CH1"), 5);
  EXPECT_FALSE(ChPrefs::HasPlayerWonAllRewardsFor("CH1"));
  ChPrefs::ModifyChFtRecord("CH1", 2, 1);
  EXPECT_EQ(CustomPlayerPref::GetString("CH1"), "7,3,2");

  CustomPlayerPref::SetString("CH1", "7,7,7,0", true);  // there were more once
  EXPECT_TRUE(ChPrefs::HasPlayerWonAllRewardsFor("CH1"));
  EXPECT_TRUE(ChPrefs::IsChComplete("CH1"));
}

TEST_F(ChallengeTest, OpponentsStayAsTheyWereDrawn) {
  WriteFights(3);
  ChDynamicAPSPref::SaveChallengeOppAps("CH1", 1, {1200, 300, 80});
  EXPECT_EQ(CustomPlayerPref::GetString("CH1_APS_R"), "0,0,0||0||-1|||1200, 300, 80||0||-1|||0,0,0||0||-1");
  ChDynamicAPSPref::SaveChallengeRetryCount("CH1", 1, 2);
  ChDynamicAPSPref::SaveChallengeOppElement("CH1", 1, eElement::ICE);
  EXPECT_EQ(ChDynamicAPSPref::GetChallengeOppAps("CH1", 1)->Armor(), 1200);
  EXPECT_EQ(ChDynamicAPSPref::GetChallengeOppRetryCount("CH1", 1), 2);
  EXPECT_EQ(ChDynamicAPSPref::GetChallengeOppElement("CH1", 1), eElement::ICE);
  EXPECT_FALSE(ChDynamicAPSPref::GetChallengeOppAps("CH1", 0));
  EXPECT_FALSE(ChDynamicAPSPref::GetChallengeOppAps("CH1", 7));
}

TEST_F(ChallengeTest, DailyFightsOfOldSavesAreWonAsAWhole) {
  WriteTable("challenges/CH1.txt",
             "F1,AI_R:R01,R_C0:22,R_C1:22,R_C2:22\n"
             "F2,AI_R:R01,R_C0:22,R_C1:5,R_C2:22");
  CustomPlayerPref::SetString("CH1", "2,7", true);
  EXPECT_TRUE(OldProgress::Settle());
  EXPECT_TRUE(COwnedRobotsInfo::Instance().IsRobotOwned("hexley"));
  EXPECT_EQ(CustomPlayerPref::GetString("CH1"), "7,7");
  CustomPlayerPref::SetString("CH1", "2,7", true);
  EXPECT_FALSE(OldProgress::Settle()) << "only once";
}

TEST_F(ChallengeTest, AnOpponentIsDrawnAroundThePlayersRobotAndGetsEasier) {
  ChFight& fight = *ChallengesInfo::Instance().GetChallenge("CH1")->GetFight(0);
  fight.m_Difficulty = "DIFA";
  const std::string table =
      "DIFA,10:11,5:6,-20:-19,3:EZ1,6:EZ2\n"
      "DIFB,10:11\n"
      "EZ1,1.15,0.9\n"
      "EZ2,1.3,0.8";
  const auto draw = [&](float armor) { return ChDifficulty::GenerateOpponentAPS(fight, {armor, 333, 75}, table); };
  EXPECT_EQ(draw(1000).ToString(), "1100, 349, 60");
  fight.m_OppoData.m_APS_MIN = APS(1200, 0, 0);
  fight.m_OppoData.m_APS_MAX = APS(1500, 340, 100);
  EXPECT_EQ(draw(1000).ToString(), "1200, 340, 60");
  EXPECT_EQ(draw(2000).Armor(), 1500);

  for (const auto& [losses, factor] : {std::pair(0, 1.0f), {2, 1.0f}, {3, 1.15f}, {7, 1.3f}}) {
    ChDifficulty::MakeFightEasy(fight, losses, table);
    EXPECT_FLOAT_EQ(fight.m_EaseoutDifficultyAI, factor) << losses;
  }
  EXPECT_FLOAT_EQ(fight.m_EaseoutDifficultyPL, 0.8f);

  fight.m_Difficulty = "DIFB";
  fight.m_OppoData.m_APS_MIN = fight.m_OppoData.m_APS_MAX = {};
  EXPECT_EQ(draw(1000).ToString(), "1000, 333, 75") << "the row is too short";
}

TEST_F(ChallengeTest, AnArenaIsNotDrawnTwiceInARow) {
  WriteTable("challenges/CH_Arena.txt",
             "Tier1,port_ellery,roof_top,gullhaven\n"
             "Tier2,cruise_deck\n"
             "Tier3,arena_jungle,power_station");
  const auto draws = [](const char* place, const char* last) {
    std::set<std::string> arenas;
    for (int i = 0; i < 60; ++i) {
      ChStaticData::m_PrvsArenaName = last;
      arenas.insert(ChallengeFight::GetArenaName(place));
    }
    return fmt::format("{}", fmt::join(arenas, " "));
  };
  EXPECT_EQ(draws("tier1", ""), "port_ellery roof_top") << "the last is never drawn";
  EXPECT_EQ(draws("Tier1", "roof_top"), "port_ellery");
  EXPECT_EQ(draws("Tier2", "cruise_deck"), "cruise_deck") << "there is no other";
  EXPECT_EQ(draws("Tier3", ""), "arena_jungle");
  EXPECT_EQ(draws("Tier3", "arena_jungle"), "power_station");
  EXPECT_EQ(draws("Random", "roof_top"), "arena_jungle cruise_deck gullhaven port_ellery");
  EXPECT_EQ(draws("gullhaven", "gullhaven"), "gullhaven");
}

}  // namespace
