#include "game/arena/fight_modifiers.h"

#include <gtest/gtest.h>

#include "engine/core/object.h"
#include "game/arena/fight_mode.h"
#include "game/fight/animation_controller.h"
#include "game/state/fight_analysis_data.h"

using enum Ch_FtMod_Const;

namespace {

struct FightModifiersTest : testing::Test {
  AnimationController& player = *Object::Make("Player_one")->Add<AnimationController>();
  AnimationController& opponent = *Object::Make("Opponent_other")->Add<AnimationController>();
};

TEST_F(FightModifiersTest, ReadTheGroupOfTheLossesFromTheLineOfTheRank) {
  constexpr std::string_view kTable =
      "# ranks, damage to the player, to the opponent, behaviour, speed\n"
      "1-40, 0.9-1, 1-1.1, 0, 1\n"
      "41-60, 0.9-0.95, 1.1-1.2, agg, 0.95, 0.8-0.85, 1.2-1.3, DEF, 0.9, 0.7-0.75, 1.3-1.4, sleepy, 0.85\n"
      "61-90, 0.9-0.95\n";
  const auto find = [&](int rank, int losses) { return FightModifiers::FindRelief("table", kTable, rank, losses); };
  const struct {
    int losses;
    float playerDamage, opponentDamage;
    std::optional<eRobotBehavior> behavior;
    float speed;
  } kCases[] = {{1, 0.9f, 1.2f, eRobotBehavior::AGG, 0.95f},
                {2, 0.8f, 1.3f, eRobotBehavior::DEF, 0.9f},
                {5, 0.7f, 1.4f, std::nullopt, 0.85f}};
  for (const auto& expected : kCases) {
    const auto relief = find(60, expected.losses);
    ASSERT_TRUE(relief) << expected.losses;
    EXPECT_FLOAT_EQ(relief->playerDamage.least, expected.playerDamage);
    EXPECT_FLOAT_EQ(relief->opponentDamage.most, expected.opponentDamage);
    EXPECT_EQ(relief->behavior, expected.behavior);
    EXPECT_FLOAT_EQ(relief->animationSpeed, expected.speed);
  }
  EXPECT_EQ(find(1, 3)->behavior, std::nullopt);
  EXPECT_FALSE(find(70, 1)) << "the line is too short";
  EXPECT_FALSE(find(91, 1));
}

TEST_F(FightModifiersTest, GiveTheFactorsOfAChallengeToTheRobotThatTakesTheDamage) {
  struct Challenge final : FightMode {
    using FightMode::FightMode;
    FightChanges Changes() const override {
      return {0.8f,
              1.1f,
              {{FM_PL_HP_REDU, 0.01f},
               {FM_OPPO_HP_HEAL, 0.02f},
               {FM_PL_DMG_DCR, 0.7f},
               {FM_OPPO_DMG_INCR, 1.3f},
               {FM_PL_SP_REGEN_DCR, 0.5f},
               {FM_OPPO_SP_REGEN_INCR, 2},
               {FM_ALL_SP_DM_DCR, 0.5f},
               {FM_DEFEAT_OPPO_IN_TIME, 60},
               {FM_PL_SP_DIS, 1},
               {FM_ALL_SP_DM_ICR, 1.5f}}};
    }
  };
  const Challenge challenge({eGameModes::CHALLENGE});
  FightAnalysisData::Instance().m_eFightModePlayed = eGameModes::TOURNAMENT;
  FightModifiers::InitChFightModifiers(player, opponent);
  EXPECT_EQ(player.CHDamageFactor, 1) << "only in challenges";
  FightAnalysisData::Instance().m_eFightModePlayed = eGameModes::CHALLENGE;
  FightModifiers::InitChFightModifiers(player, opponent);
  const auto factors = [](const AnimationController& robot) {
    return std::vector{robot.CH_Easy_DamageFactor, robot.CHHealthRegenFactor, robot.CHDamageFactor, robot.CHBGFactor,
                       robot.CHSPDamageFactor};
  };
  EXPECT_EQ(factors(player), (std::vector{0.8f, -0.01f, 1.3f, 0.5f, 1.5f}));
  EXPECT_EQ(factors(opponent), (std::vector{1.1f, 0.02f, 0.7f, 2.0f, 1.5f}));
}

TEST_F(FightModifiersTest, SpendABoughtDamageOnOneFight) {
  FightModifiers::m_fDamageFactor = 0.2f;
  for (const float expected : {1.2f, 1.2f}) {
    FightModifiers::AdmonetizationIncreaseDamageFactor(opponent);
    EXPECT_FLOAT_EQ(opponent.CHDamageFactor, expected);
  }
}

}  // namespace
