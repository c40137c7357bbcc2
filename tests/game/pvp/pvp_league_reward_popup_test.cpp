#include "game/pvp/screens/pvp_league_reward_popup.h"

#include "engine/net/network.h"
#include "engine/ui/controls/toggle.h"
#include "game/online/qv_leagues.h"
#include "game/online/qv_player.h"
#include "game/pvp/online/async_controller.h"
#include "game/robots/owned_robots_info.h"
#include "tests/game/pvp/pvp_scene.h"

namespace {

using namespace PVPScreenNames;

class PvPLeagueRewardPopupTest : public PVPSceneTest {
 protected:
  /// Which tab a button opens the popup on.
  static std::string TabOf(const char* button) {
    Press(button);
    RunUntil([] { return Leagues().CurrentPopUpType() == ePopupType::PVP_REWARD_POPUP; });
    Frame(20);  // until the busy overlay has gone
    std::string tabs;
    for (const char* tab : {"leaderboard_tab", "rank_reward_tab", "milestone_reward_tab", "daily_reward_tab"}) {
      if (FindObject(tab)->Need<RadioButton>().IsOn()) tabs += tab;
    }
    return tabs;
  }
  static bool IsOpen() { return Leagues().Screen<PvPLeagueRewardPopup>()->object->IsActive(); }
};

TEST_F(PvPLeagueRewardPopupTest, OpensFromThreeScreens) {
  COwnedRobotsInfo::Instance().AddRobotInOwnedList("hexley", eLeague::BRONZE);
  Enter(ScreenNames::NONE);
  EXPECT_EQ(TabOf("view_rewards_btn"), "rank_reward_tab");
  FindObject("leaderboard_tab")->Need<RadioButton>().Tap();
  EXPECT_TRUE(FindObject("lb_locked_section")) << "it opens with the first milestones";
  Press("popup_close_btn");
  EXPECT_FALSE(IsOpen());

  AsyncController::Instance()->SelectLeague(Facade::CurrentPlayer->leagues->RunningLeagues().front());
  for (const auto& [screen, button] :
       {std::pair(PVP_ROBOT_SELECTION_SCREEN, "view_reward_btn"), {PVP_RESULT_SCREEN, "view_reward_button"}}) {
    Leagues().ShowScreen(screen);
    EXPECT_EQ(TabOf(button), "milestone_reward_tab") << screen;
    PressBack();
    EXPECT_FALSE(IsOpen());
    EXPECT_EQ(Leagues().CurrentScreenName(), screen);
  }
}

TEST_F(PvPLeagueRewardPopupTest, OpensWithoutAConnection) {
  Enter(ScreenNames::NONE);
  SetNetworkReachability(Reachability::None);
  EXPECT_EQ(TabOf("view_rewards_btn"), "rank_reward_tab");
  FindObject("milestone_reward_tab")->Need<RadioButton>().Tap();
  EXPECT_TRUE(IsOpen());
  SetNetworkReachability(Reachability::LocalNetwork);
}

}  // namespace
