#include "game/career/career_result.h"

#include "game/career/career_notes.h"
#include "game/career/free_sparring.h"
#include "game/career/ladder.h"
#include "game/career/reward_data.h"
#include "game/career/reward_stats.h"
#include "game/career/tournament.h"
#include "game/menu/upper_menu.h"
#include "game/state/fight_analysis_data.h"
#include "game/state/purse/user_data.h"
#include "game/state/save/custom_player_pref.h"
#include "game/state/upper_game.h"
#include "tests/game/robots/catalogue.h"

namespace {

class CareerResultTest : public CatalogueTest {
 protected:
  CareerResultTest() {
    Catalogue();
    s_boxes.clear();
    UpperGame::ClaimRewardBox = [](const std::string& id, const std::string& mode, const std::string& fight) {
      s_boxes.push_back(fmt::format("{} {} {}", id, mode, fight));
      return RewardBox{.m_boxID = id};
    };
  }
  static CareerResult& Result() { return CareerResult::Instance(); }
  static int Coins() { return UserData::Instance().m_objBalance.Coins(); }
  static int Xp() { return UserLevel::Instance().CurrentXp(); }

  /// A fight with that prize and nothing else, up to the way out of the arena. `number` counts from 1.
  static void Fight(eGameModes mode, int tier, int number, bool isWon, int prize = 120) {
    FightAnalysisData& fight = FightAnalysisData::Instance();
    fight.ResetAnalysisData();
    fight.m_eFightModePlayed = mode;
    fight.m_FightTier = tier;
    (mode == eGameModes::TOURNAMENT ? fight.m_iTournamentFightNo : fight.m_iCurrentLadderFightNo) = number;
    RewardStats::Instance() = {};
    RewardStats::Instance().bIsWinFight = isWon;
    RewardStats::Instance().m_fightPrize = isWon ? prize : 0;
    Result().FightEnded();
  }
  /// What every showing of the result screen does.
  static void Show() {
    Result().CountFight();
    Result().GiveExperience([](UserLevel::eXPCategory category) { UserLevel::Instance().UpdateXP(category); });
  }
  /// The game ends, and starts again with what is saved.
  static void Restart() {
    CustomPlayerPref::OnSaveReplaced();
    UpperMenu::OnStarted();
  }

  static inline std::vector<std::string> s_boxes;
};

TEST_F(CareerResultTest, PaysOnce) {
  UserData::Instance().SetInappRewardCoinDoubler(2);
  Fight(eGameModes::TOURNAMENT, 0, 1, true);
  EXPECT_TRUE(Result().IsNew());
  Show();
  EXPECT_EQ(Xp(), 180);
  EXPECT_EQ(Coins(), 0) << "the player is still looking at it";
  EXPECT_TRUE(Result().PayPrize());
  EXPECT_EQ(Coins(), 240);
  Show();
  EXPECT_FALSE(Result().PayPrize());
  Restart();
  EXPECT_EQ(Coins(), 240);
  EXPECT_EQ(Xp(), 180);
  EXPECT_EQ(Tournament::Instance().PlayerProgressionFightIndex(), 1);
}

TEST_F(CareerResultTest, MakesUpForAGameThatEndedTooEarly) {
  Fight(eGameModes::TOURNAMENT, 0, 1, true);
  Restart();  // on the way to the menu
  EXPECT_EQ(Coins(), 120);
  EXPECT_EQ(Xp(), 180);
  EXPECT_EQ(Tournament::Instance().PlayerProgressionFightIndex(), 1);

  Fight(eGameModes::TOURNAMENT, 0, 2, true);
  UpperMenu::OnStarted();
  EXPECT_TRUE(Result().IsNew()) << "the menu starts after each fight, and then it is for the result screen";
  Show();
  Restart();  // before the prize was shown
  EXPECT_EQ(Coins(), 240);
  EXPECT_EQ(Xp(), 360);
  EXPECT_EQ(Tournament::Instance().PlayerProgressionFightIndex(), 2);

  Fight(eGameModes::TOURNAMENT, 0, 3, true);
  Fight(eGameModes::TOURNAMENT, 0, 4, true);  // somehow without the screen
  EXPECT_EQ(Coins(), 360);
  EXPECT_EQ(s_boxes, std::vector<std::string>{"T1_MID TOURNAMENT R1_Fight_3"});
}

TEST_F(CareerResultTest, CountsALostFightOnce) {
  for (int lost = 1; lost <= 3; ++lost) {
    Fight(eGameModes::TOURNAMENT, 0, 1, false);
    EXPECT_EQ(CareerResult::GetCurrFightAttemptCounts(), lost - 1);
    for (int showing = 0; showing < 3; ++showing) Show();
    EXPECT_EQ(CareerResult::GetCurrFightAttemptCounts(), lost);
    EXPECT_EQ(CareerNotes::TournamentCurrFightLossCount, lost);
    EXPECT_EQ(CareerNotes::bisShowUpgradeWarningPopup, lost == 3);
  }
  EXPECT_EQ(UserData::Instance().iConsecutiveFightLost, 3);
  Fight(eGameModes::TOURNAMENT, 0, 1, true);
  Show();
  EXPECT_EQ(CareerResult::GetCurrFightAttemptCounts(), 0);
  EXPECT_EQ(CareerNotes::TournamentCurrFightLossCount, 0);

  Fight(eGameModes::LADDER, 1, 1, false);
  Show();
  EXPECT_EQ(CareerResult::GetCurrFightAttemptCounts(), 1);
  EXPECT_EQ(Ladder::GetLadderFightNoFinished(1), 0);
  EXPECT_EQ(Coins(), 120);
}

TEST_F(CareerResultTest, BringsTheBoxOfTheFight) {
  CustomPlayerPref::SetInt("CurrentLadderNoUW2", 3, true);
  Fight(eGameModes::LADDER, 1, 4, true);
  Show();
  EXPECT_EQ(Result().ClaimedBox().m_boxID, "L2_BOX");
  EXPECT_EQ(Ladder::GetLadderFightNoFinished(1), 4);
  for (int win = 0; win < 10; ++win) {
    Fight(eGameModes::FREESPARRING, win % 2, 0, true);
    Show();
  }
  EXPECT_EQ(s_boxes, (std::vector<std::string>{"L2_BOX LADDER R2_Fight_4", "S2_BOX FREESPARRING R2_Rookie"}));
  EXPECT_EQ(FreeSparring(0).GetFightNo(), 5);
}

TEST_F(CareerResultTest, AVideoChangesThePrizeOnce) {
  const AdMonetizationInfo twice{.eRewardType = eAdMoneRewardType::REWARD_MULTIPLIER, .iQuantity = 2};
  const AdMonetizationInfo cash{.eRewardType = eAdMoneRewardType::CONVERSION, .iQuantity = 3};
  Fight(eGameModes::TOURNAMENT, 0, 1, true);
  Show();
  EXPECT_EQ(Result().GiveReward(twice).m_quantity, 120);
  EXPECT_EQ(Coins(), 240);
  EXPECT_EQ(Result().GiveReward(twice).m_quantity, 0);
  EXPECT_EQ(Coins(), 240);

  Fight(eGameModes::TOURNAMENT, 0, 2, true, 300);
  Show();
  Result().PayPrize();
  UserData::Instance().SetInappRewardCoinDoubler(2);  // bought too late for this fight
  EXPECT_EQ(Result().GiveReward(cash).m_quantity, 3);
  EXPECT_EQ(Coins(), 240);
  UserData::Instance().SetInappRewardCoinDoubler(1);

  Fight(eGameModes::TOURNAMENT, 0, 3, true, 300);
  Show();
  Result().PayPrize();
  UserData::Instance().m_objBalance.SetCoins(100);  // the rest was spent
  Result().GiveReward(cash);
  EXPECT_EQ(Coins(), 0);
  EXPECT_EQ(UserData::Instance().m_objBalance.Cash(), 6);

  Fight(eGameModes::TOURNAMENT, 0, 4, true);
  AdMonetizationInfo modules{.eRewardType = eAdMoneRewardType::MODULES, .sSubType = "earth", .iQuantity = 4};
  EXPECT_EQ(Result().GiveReward(modules).m_quantity, 0);
  modules.sSubType = "ice";
  EXPECT_EQ(GrantAdReward(modules).m_name, "ICE");
  EXPECT_EQ(UserData::Instance().m_objBalance.Ice(), 4);
}

TEST_F(CareerResultTest, QuickFightsEarnMore) {
  FightAnalysisData& fight = FightAnalysisData::Instance();
  fight = {};
  WriteTable("reward_data/reward_bonus.txt", "a,0,0,40000,0,0,0,100\nb,150,0,60,0,15,50,100\n\nc,0,0,0,0,0,0,250");
  const auto bonus = [&](int tier, float seconds) {
    fight.m_FightTier = tier;
    fight.m_iFightTime = seconds;
    return RewardData::Instance().GetTimeBonus();
  };
  EXPECT_EQ(bonus(0, 20), 0) << "a broken line";
  for (const auto& [seconds, coins] : {std::pair(20.0f, 100), {21, 97}, {30, 68}, {45, 20}, {60, 20}}) {
    EXPECT_EQ(bonus(1, seconds), coins) << seconds;
  }
  EXPECT_EQ(bonus(2, 30), 170);

  bonus(1, 30);
  fight.m_iFightPrize = 400;
  fight.m_iFightPrizeOnLose = 7;
  fight.m_ePlayerWon = ePlayerType::USER_ROBOT;
  fight.SetHealthStatus(ePlayerType::USER_ROBOT, 80, 0, 80);
  fight.SuccessfulSpecialMovesPerformed(ePlayerType::USER_ROBOT, CharacterState::SpecialMove1, 0);
  for (int blow = 0; blow < 100; ++blow) fight.HitEvent(ePlayerType::USER_ROBOT, blow != 0, false, false);
  RewardStats& stats = RewardStats::Instance();
  stats.TakeFight(true);
  EXPECT_EQ(stats.Total(), 400 + 68 + 60 + 15);
  EXPECT_EQ(stats.m_offenseBouns, 148);
  EXPECT_EQ(stats.m_offenseBounsStar, 4);
  EXPECT_EQ(stats.m_healthBounsStar, 5);
  stats.TakeFight(false);
  EXPECT_EQ(stats.Total(), 7 + 15);
  fight.m_eFightModePlayed = eGameModes::FREESPARRING;
  CareerNotes::eSelDifficulty = eFreeSparringDifficulty::PRACTICE;
  stats.TakeFight(false);
  EXPECT_EQ(stats.Total(), 7) << "only the prize, which practice doesn't have";
}

}  // namespace
