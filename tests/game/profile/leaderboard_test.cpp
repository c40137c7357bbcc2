#include "game/profile/leaderboard.h"

#include <gtest/gtest.h>

#include "game/online/my_face_book.h"
#include "game/robots/owned_robots_info.h"
#include "game/robots/robots_info.h"
#include "game/state/save/custom_player_pref.h"

namespace {

TEST(Leaderboard, LeavesTheRobotsAloneUntilTheCatalogueIsThere) {
  CustomPlayerPref::SetString("OwnedRobotsData", "hexley,2,0,1", true);
  CustomPlayerPref::SetString("SelectedRobotName", "hexley", true);
  MyFaceBook::OnScoresWanted();  // the social network has answered early
  CRobotsInfo::Instance().LoadNow();
  EXPECT_TRUE(COwnedRobotsInfo::Instance().IsRobotOwned("hexley"));
}

}  // namespace
