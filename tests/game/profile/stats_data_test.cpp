#include "game/profile/stats_data.h"

#include <gtest/gtest.h>

#include "game/fight/boosts/boost_use.h"
#include "game/state/purse/user_data.h"

namespace {

using namespace StatsData;

std::string Fights() {
  return fmt::format("{} of {} won, {} in a row, {} with a boost, best {}, {} perfect, {} rip-offs",
                     int{TotalNoOfFightsWon}, int{TotalNoOfFights}, int{TotalNoOfSuccessiveFightsWon},
                     int{TotalNoOfFightsWonWithBuff}, BestKnockOutTime(), int{PerfectKnockOut}, int{TotalRipOffs});
}

TEST(StatsData, CountsFights) {
  const struct {
    bool isBoostUsed, isWon;
    float seconds, health;
    bool isRipOff;
    const char* expected;
  } fights[] = {
      {false, true, 50, 99.5f, false, "1 of 1 won, 1 in a row, 0 with a boost, best 50, 0 perfect, 0 rip-offs"},
      {false, true, 70, 100, true, "2 of 2 won, 2 in a row, 0 with a boost, best 50, 1 perfect, 1 rip-offs"},
      {true, false, 20, 240, false, "2 of 3 won, 0 in a row, 0 with a boost, best 50, 2 perfect, 1 rip-offs"},
      {false, true, 40, 1, false, "3 of 4 won, 1 in a row, 1 with a boost, best 40, 2 perfect, 1 rip-offs"},
      {false, true, 45, 1, false, "4 of 5 won, 2 in a row, 1 with a boost, best 40, 2 perfect, 1 rip-offs"},
  };
  for (const auto& fight : fights) {
    if (fight.isBoostUsed) Globals::IsBuffEquiped = true;
    FightCompleted(fight.isWon, fight.seconds, fight.health, fight.isRipOff);
    EXPECT_EQ(Fights(), fight.expected);
  }
}

TEST(StatsData, CountsWhatComesIntoThePurse) {
  PlayerGameCurrency& purse = UserData::Instance().m_objBalance;
  purse.AddCoins(2'000'000'000);
  purse.AddCoins(2'000'000'000);
  purse.AddCash(7);
  EXPECT_EQ(int{TotalGrindCurrencyEarnedCoin}, std::numeric_limits<int>::max());
  EXPECT_EQ(int{TotalGrindCurrencyEarnedCash}, 7);
}

}  // namespace
