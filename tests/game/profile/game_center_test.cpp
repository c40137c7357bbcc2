#include "game/profile/game_center.h"

#include <gtest/gtest.h>

#include "device/games_account.h"
#include "engine/core/world.h"
#include "game/profile/achievement.h"
#include "game/profile/leaderboard.h"
#include "game/state/purse/user_data.h"
#include "game/state/upper_game.h"

namespace {

void Frames() {
  for (int i = 0; i < 10; ++i) World::Get().RunFrame(1.0 / 30);
}

TEST(GameCenter, AsksThePlayerOnce) {
  GamesAccount::SignIns().AnswerWith(GamesAccount::SignIn::INTERNAL_ERROR);
  for (int i = 0; i < 3; ++i) {
    GameCenter::InitGpgs();
    Frames();
  }
  std::string visible;
  for (const auto& request : GamesAccount::SignIns().Requests()) visible += request.isVisible ? '1' : '0';
  EXPECT_EQ(visible, "0100");
}

TEST(GameCenter, CatchesUpAfterTheSignIn) {
  Achievement::Instance().UnlockLocalAchievement(eAchievement::Achievement37);
  GameCenter::UnlockAchievement(eAchievement::Achievement37);
  EXPECT_TRUE(GamesAccount::AchievementReports().Requests().empty()) << "nobody is signed in";
  GameCenter::InitGpgs();
  Frames();
  GameCenter::SyncAchievementsWithGameCenter();
  Frames();
  EXPECT_EQ(GamesAccount::Achievements(), std::set<std::string>{"first_bell"});
}

TEST(Leaderboard, SendsSumsOfTheWholeLife) {
  GameCenter::InitGpgs();
  Frames();
  CustomPlayerPref::SetInt("SP_PME", 1000, true);
  CustomPlayerPref::SetInt("OA_FP", 9, true);
  UpperGame::UpdateLeaderboard_PrizeMoneyEarned(250);
  UpperGame::UpdateLeaderboard_OverAllFight();
  PlayerGameCurrency& purse = UserData::Instance().m_objBalance;
  purse.SubtractCoins(3000);
  purse.SubtractCash(4);
  Leaderboard::SyncLeaderboardData();
  Frames();
  const std::map<std::string, int64_t> expected = {
      {"prize_money", 1250}, {"fights_played", 10}, {"currency_spent", 7000}};
  EXPECT_EQ(GamesAccount::Scores(), expected);
  purse.SubtractCash(2'000'000'000);
  Leaderboard::SyncLeaderboardData();
  EXPECT_EQ(int{Leaderboard::OverAllCurrencySpent}, std::numeric_limits<int>::max());
}

}  // namespace
