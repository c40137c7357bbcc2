// The days of the daily challenge, its points and its rewards.
#include "game/challenges/daily_challenge.h"

#include "engine/app/device_clock.h"
#include "game/arena/fight_mode.h"
#include "game/challenges/ch_prefs.h"
#include "game/challenges/challenge_result.h"
#include "game/home/upper_home.h"
#include "game/menu/upper_menu.h"
#include "game/state/fight_analysis_data.h"
#include "game/state/globals.h"
#include "tests/game/challenges/challenge_test.h"

namespace {

constexpr const char* kSave = "DailyObjectiveData";

class DailyChallengeTest : public ChallengeTest {
 protected:
  DailyChallengeTest() {
    WriteRules(
        "START,1-6-2021\nOBJECTIVE,RW_BLOCK_X_TIMES,2\nOBJECTIVE,RW_WIN_FIGHT\nOBJECTIVE,RW_TAKE_NO_DAMAGE\n"
        "MILESTONE,100\nMILESTONE,250\nMILESTONE,500\nMILESTONE,800\nMILESTONE,1200\n"
        "POINTS,COMPLETE_DAILY_OBJECTIVE,50\nPOINTS,CHALLENGE_MODE_BONUS,30\nPOINTS,BYOR,20\nPOINTS,PER_SILVER_PART,5\n"
        "POINTS,PER_GOLD_PART,10\nPOINTS,LEGEND,15\nPOINTS,STAGE_2_LEGEND,100\nPOINTS,STAGE_5_LEGEND,7\n"
        "REWARDS,1,1,Currency,coin,10\nREWARDS,1,2,Currency,coin,20\nREWARDS,1,3,Currency,coin,30,Currency,cash,2\n"
        "REWARDS,2,1,Currency,coin,1\nREWARDS,3,1,Currency,coin,1\nREWARDS,4,1,Currency,coin,1\n");
    DeviceClock::Set({2021, 6, 1, 20});
  }
  void WriteRules(const std::string& rules) { WriteTable(DailyChallengeSO::kTable, rules); }
  static DailyChallenge& Daily() { return DailyChallenge::Instance(); }
  static int Coins() { return UserData::Instance().m_objBalance.Coins(); }
  /// Objective, rewards and zone of the day, and when it ends.
  static std::string DayAt(DateTime now) {
    DeviceClock::Set(now);
    Daily().CheckAndUpdateTheChallenge();
    return fmt::format("{} {} {} {}", Daily().m_iCurrObjectiveID, Daily().m_iCurrRewardSet, Daily().m_iCurrChallengeCat,
                       Daily().m_objDayEndTimer.Text("d.M. H:mm"));
  }
  /// The game ends, and starts again with what is saved.
  static void Restart() {
    CustomPlayerPref::OnSaveReplaced();
    Daily().ReadDailyChallengesData();
    UpperMenu::OnStarted();
  }
  static void Win(int number, int blocks) {
    Select(number);
    FightAnalysisData& fight = FightAnalysisData::Instance();
    fight.ResetAnalysisData();
    fight.m_eFightModePlayed = eGameModes::CHALLENGE;
    fight.m_ePlayerWon = ePlayerType::USER_ROBOT;
    fight.m_objUserRobotAnalysisData.m_iTotalBlocked = blocks;
    FightMode::Current().Settle();
  }
};

TEST_F(DailyChallengeTest, ChangesInTheEvening) {
  EXPECT_EQ(DayAt({2021, 6, 1, 20}), "0 0 1 2.6. 18:30");
  EXPECT_EQ(DayAt({2021, 6, 3, 18, 29, 59}), "1 1 2 3.6. 18:30");
  EXPECT_EQ(DayAt({2021, 6, 3, 18, 30}), "2 2 3 4.6. 18:30");
  EXPECT_EQ(DayAt({2021, 6, 8, 19}), "1 3 5 9.6. 18:30");
  EXPECT_EQ(CustomPlayerPref::GetString(kSave), "9,6,2021|1|0|3|5|0,0,0,0,0");
  EXPECT_EQ(*UpperHome::GetEndOfDailyChallenge(), DateTime(2021, 6, 9, 18, 30));
}

TEST_F(DailyChallengeTest, GoesOnWithTheSavedDay) {
  Daily();
  const struct {
    const char *saved, *day;
  } kCases[] = {
      {"2,6,2021|2|140|1|2|1,1,0,0,0", "2 140 1 2 11000"},
      {"2,6,2021|2|140|1|2", "2 140 1 2 00000"},
      {"2,6,2021|2|140|1", "2 140 1 1 00000"},
      // A new day:
      {"2,6,2021|2|140", "0 0 0 1 00000"},
      {"|2|140|1|2|1,1,0,0,0", "0 0 0 1 00000"},
      {"1,6,2021|2|140|1|2|1,1,0,0,0", "0 0 0 1 00000"},
      {"2,6,2031|2|140|1|2|1,1,0,0,0", "0 0 0 1 00000"},
      {"2,6,2021|3|140|1|2|1,1,0,0,0", "0 0 0 1 00000"},
      {"2,6,2021|2|140|-1|2|1,1,0,0,0", "0 0 0 1 00000"},
      {"2,6,2021|2|140|1|4|1,1,0,0,0", "0 0 0 1 00000"},
      {"nonsense", "0 0 0 1 00000"},
  };
  for (const auto& expected : kCases) {
    CustomPlayerPref::SetString(kSave, expected.saved, true);
    Daily().ReadDailyChallengesData();
    std::string day = fmt::format("{} {} {} {} ", Daily().m_iCurrObjectiveID, Daily().m_iObjectiveTotalScore,
                                  Daily().m_iCurrRewardSet, Daily().m_iCurrChallengeCat);
    for (int i = 0; i < 5; ++i) day += Daily().IsMilestonesAchieved(i) ? '1' : '0';
    EXPECT_EQ(day, expected.day) << expected.saved;
  }
}

TEST_F(DailyChallengeTest, IsNotThereWithoutItsRules) {
  WriteRules("START,1-6-2021\nOBJECTIVE,RW_WIN_FIGHT\nMILESTONE,100");
  Daily().CheckAndUpdateTheChallenge();
  EXPECT_FALSE(Daily().IsDailyChallengeStarted());
  EXPECT_FALSE(Daily().Objective());
  EXPECT_FALSE(UpperHome::GetEndOfDailyChallenge());
  Win(0, 5);
  EXPECT_FALSE(ChallengeResult::Instance().GiveDailyPoints());
}

TEST_F(DailyChallengeTest, RobotsBringTheirPoints) {
  Select(0);
  Globals::playerRobot = std::make_shared<RobotInfo>("vantor");
  EXPECT_EQ(Daily().GetCalculateScore(), 95);
  COwnedRobotsInfo::Instance().AddRobotInOwnedList("vantor", eLeague::SILVER);
  EXPECT_EQ(Daily().GetCalculateScore(), 195);
  Globals::playerRobot->m_bIsCustomRobot = true;
  auto parts = std::make_shared<CustomRobotData>();
  parts->m_custom_robot_part_info.fill("vantor");
  parts->m_custom_robot_part_league = {eLeague::SILVER, eLeague::SILVER, eLeague::GOLD};
  Globals::playerRobot->CustomRobotData = parts;
  EXPECT_EQ(Daily().GetCalculateScore(), 120);
  ChStaticData::m_CHCatSelected = 1;
  EXPECT_EQ(Daily().GetCalculateScore(), 90);
}

TEST_F(DailyChallengeTest, PaysEachMilestoneOnce) {
  const int coins = Coins();
  Daily().UpdateScore(50);
  Restart();
  EXPECT_EQ(Daily().GetProgressText(), "50/100");
  Daily().UpdateScore(40);
  EXPECT_EQ(Coins(), coins);
  Daily().UpdateScore(510);
  EXPECT_EQ(Coins(), coins + 60);
  ASSERT_EQ(Daily().m_listUnclaimedMilestone.size(), 3);
  EXPECT_EQ(Daily().m_listUnclaimedMilestone[2].rewards[1].m_name, "cash");
  Restart();
  Daily().UpdateScore(1);
  EXPECT_EQ(Coins(), coins + 60);
  EXPECT_EQ(Daily().GetProgressText(), "601/800");
  Daily().UpdateScore(2000);
  EXPECT_TRUE(Daily().AllMilestonesAchieved());
  EXPECT_EQ(Daily().GetProgressText(), "1200/1200");
}

TEST_F(DailyChallengeTest, FightsThatLeadOnBringPoints) {
  ChallengeResult& result = ChallengeResult::Instance();
  Globals::playerRobot = std::make_shared<RobotInfo>("vantor");
  Win(0, 1);
  EXPECT_FALSE(result.GiveDailyPoints()) << "the objective wants two blocks";
  Win(1, 2);
  Restart();  // before the result
  EXPECT_EQ(Daily().m_iObjectiveTotalScore, 95);
  EXPECT_TRUE(Daily().m_listUnclaimedMilestone.empty());
  EXPECT_FALSE(result.GiveDailyPoints());
  Win(0, 2);
  EXPECT_FALSE(result.GiveDailyPoints()) << "it was won before";

  CustomPlayerPref::SetString("CH1", "7,0", true);
  Win(1, 2);
  DeviceClock::Set({2021, 6, 2, 18, 30});
  EXPECT_FALSE(result.GiveDailyPoints()) << "that day is over";
  EXPECT_EQ(Daily().m_iObjectiveTotalScore, 0);
}

}  // namespace
