#include "game/arena/result/fight_series.h"

#include <gtest/gtest.h>

namespace {

TEST(FightSeries, LosesWhatThePlayerGivesUp) {
  FightSeries series{.fights = std::vector<FightSeries::Fight>(3), .m_listResult = {true, true, true}};
  series.AddResult(true);
  EXPECT_EQ(series.m_listResult, std::vector<bool>({true})) << "nothing is left of the series before";
  EXPECT_FALSE(series.IsOver());
  series.GiveUp();
  EXPECT_EQ(series.m_listResult, std::vector<bool>({true, false, false}));
}

}  // namespace
