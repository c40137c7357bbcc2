#include "game/pvp/pvp_difficulty.h"

#include <gtest/gtest.h>

namespace {

using enum ePvPDifficulty;

std::string Table(std::initializer_list<std::pair<int, const char*>> lines) {
  std::string table;
  int number = 0;
  for (const auto& [line, text] : lines) {
    for (; number < line; ++number) table += "# a line that only keeps its place\n";
    table += std::string(text) + "\n";
    ++number;
  }
  return table;
}
PVPDifficulty Made(std::initializer_list<std::pair<int, const char*>> lines) {
  PVPDifficulty difficulty(EASY);
  difficulty.Read("test", Table(lines));
  return difficulty;
}

TEST(PVPDifficulty, MakesOpponentsAroundThePlayersRank) {
  const PVPDifficulty difficulty = Made({{2, "100,1000,-10,10,10"}});
  struct Case {
    int own;
    bool hasPotion;
    float ease;
    int low, high;
  };
  for (const auto& [own, hasPotion, ease, low, high] : std::initializer_list<Case>{{200, false, 0, 180, 220},
                                                                                   {200, true, 0, 198, 242},
                                                                                   {200, false, 8, 164, 204},
                                                                                   {0, false, 0, 100, 100},
                                                                                   {3000, false, 0, 1000, 1000}}) {
    int least = 1'000'000, most = 0;
    for (int i = 0; i < 2000; ++i) {
      const int rank = difficulty.GetOpponetRank(own, hasPotion, ease);
      least = std::min(least, rank);
      most = std::max(most, rank);
    }
    EXPECT_TRUE(low <= least && most <= high) << own << ": " << least << " to " << most;
    EXPECT_LT((high - low) * 0.95, most - least + 1) << "it uses the whole range";
  }
}

TEST(PVPDifficulty, FightsWilderAgainstALongStreak) {
  using enum eRobotBehavior;
  const PVPDifficulty difficulty = Made({{10, "2,5,9,9"}});
  for (const auto& [streak, behavior] :
       {std::pair(0, DEF), {2, DEF}, {3, DEFAGG}, {5, DEFAGG}, {9, AGGDEF}, {10, AGG}}) {
    EXPECT_EQ(difficulty.GetAIbehavior(streak), behavior) << streak;
  }
}

TEST(PVPDifficulty, PausesAfterASeriesWithMods) {
  const auto decisions = [](const char* rule, int count) {
    PVPDifficulty difficulty = Made({{15, rule}});
    std::string text;
    for (int i = 0; i < count; ++i) {
      difficulty.CheckForMod();
      text += difficulty.isModFight ? 'x' : '.';
    }
    return text;
  };
  EXPECT_EQ(decisions("100,5,3", 7), "x..x..x");
  EXPECT_EQ(decisions("100,5,0", 3), "xxx");
  EXPECT_EQ(decisions("-1,2,2", 8), "..x...x.") << "it comes for sure after two misses, and the pause counts as none";
}

TEST(PVPDifficulty, DrawsKindsByTheirShares) {
  const PVPDifficulty difficulty =
      Made({{19, "100,-1,100"}, {23, "100,0,0,0,0"}, {25, "-1,0,0,0,0"}, {36, "100,-1,-1"}});
  using enum eMods;
  EXPECT_EQ(difficulty.GetOpponnetsMod(), (std::array{INCREASE_LP_DMG, NONE, PERFECT_BLOCK}));
  const std::array<bool, 3> legends = difficulty.GetLegendAIArray();
  EXPECT_EQ(std::ranges::count(legends, true), 1);
}

TEST(PVPDifficulty, HasElementsOnlyAgainstElements) {
  const PVPDifficulty difficulty = Made({{40, "250,CAT_2,CAT_3"}, {43, "300,400,500,600,700,800"}});
  for (const auto& [rank, parts] : {std::pair(250, 0), {260, 1}, {450, 3}, {900, 6}}) {
    EXPECT_EQ(difficulty.GetAIElemetalPartNo(rank, eElement::ICE), parts) << rank;
    EXPECT_EQ(difficulty.GetAIElemetalPartNo(rank, eElement::NONE), 0) << rank;
  }
}

TEST(PVPDifficulty, KeepsWhatABrokenLineDoesNotSay) {
  const PVPDifficulty difficulty = Made({{2, "100,1000,5"}, {5, "LEVEL_9"}, {10, "1,2"}, {28, "POTENCY_3,much"}});
  const PVPDifficulty asItWas(EASY);
  EXPECT_EQ(difficulty.GetAiSpLevel(), asItWas.GetAiSpLevel());
  EXPECT_EQ(difficulty.GetAiPotency(false), asItWas.GetAiPotency(false));
  EXPECT_LT(difficulty.GetOpponetRank(50, false, 0), 100);
}

}  // namespace
