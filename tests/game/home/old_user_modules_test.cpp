#include "game/home/old_user_modules.h"

#include <gtest/gtest.h>

namespace {

TEST(OldUserModules, CountsByTheLinesPlaces) {
  const OldUserModules::Progress progress{.tournament = {1, 0.5f}, .ladder = {1}, .tag = {0, 1}, .challenges = 0.5f};
  EXPECT_EQ(CountFor(progress, "#\nfights,10,10,10,10,10"), 15);
  EXPECT_EQ(CountFor(progress, "#\n# here it should stand\nfights,10,10"), 0);
  EXPECT_EQ(CountFor(progress, "#\nfights,10\n\n#\nladder,4\n\n#\ntag,9,6\n\n#\nall,8"), 24);
}

TEST(OldUserModules, ANewPlayerHasDoneNothing) {
  const OldUserModules::Progress progress = OldUserModules::OfPlayer();
  EXPECT_EQ(progress.tournament[0] + progress.ladder[0] + progress.challenges, 0);
}

}  // namespace
