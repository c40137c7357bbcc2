#include "game/arena/result/result_route.h"

#include <gtest/gtest.h>

using enum eGameModes;

namespace {

TEST(ResultRoute, DependsOnModeAndResult) {
  struct Case {
    eGameModes mode;
    bool isWon, isTierWon;
    ResultRoute route;
  };
  for (const Case& expected :
       {Case{TOURNAMENT, true, false, ResultRoute::Rewards}, Case{TOURNAMENT, true, true, ResultRoute::TierVictory},
        Case{TOURNAMENT, false, false, ResultRoute::Wait}, Case{LADDER, true, true, ResultRoute::Rewards},
        Case{CHALLENGE, false, false, ResultRoute::Wait}, Case{LIVE_EVENTS, false, false, ResultRoute::LiveEvent},
        Case{TAG_MODE, true, false, ResultRoute::Team}, Case{TAG_MODE, false, false, ResultRoute::Wait},
        Case{PVP, true, false, ResultRoute::Wait}, Case{SURPRISE_MATCH, false, false, ResultRoute::Rewards},
        Case{NONE, true, false, ResultRoute::Rewards}}) {
    EXPECT_EQ(RouteAfterFight(expected.mode, expected.isWon, expected.isTierWon), expected.route)
        << NameOf(expected.mode) << " " << expected.isWon;
  }
}

TEST(ResultRoute, LeadsToAScreen) {
  const auto describe = [](ResultRoute route, eGameModes mode, int tier) {
    const ResultTarget target = TargetOf(route, mode, tier);
    return fmt::format("{} {} {}", target.screen, target.scene, NameOf(target.loading));
  };
  EXPECT_EQ(describe(ResultRoute::Rewards, LADDER, 2), "rewardscreen_update Menu3Dscene LOADING3");
  EXPECT_EQ(describe(ResultRoute::Rewards, CHALLENGE, 3), "challenge_reward_screen Menu3Dscene LOADING10");
  EXPECT_EQ(describe(ResultRoute::LiveEvent, LIVE_EVENTS, 0), "EventResultScreen Menu3Dscene LOADING8");
  EXPECT_EQ(TargetOf(ResultRoute::Team, TAG_MODE, 0).controller, eController::TAG_CONTROLLER);
}

}  // namespace
