#include "game/menu/popup_message_screen.h"
#include "game/online/qv_leagues.h"
#include "game/online/qv_player.h"
#include "game/pvp/opponent_search.h"
#include "game/pvp/pvp_controller.h"
#include "game/pvp/screens/league_card.h"
#include "game/robots/owned_robots_info.h"
#include "game/robots/player_robot_info.h"
#include "game/state/purse/user_data.h"
#include "tests/engine/ui/double_tap.h"
#include "tests/game/pvp/pvp_scene.h"

namespace {

using namespace PVPScreenNames;

/// A beginner with three robots comes to the leagues.
class PvPScreensTest : public PVPSceneTest {
 protected:
  PvPScreensTest() {
    for (const char* robot : {"hexley", "dunmere", "vantor"}) {
      COwnedRobotsInfo::Instance().AddRobotInOwnedList(robot, eLeague::BRONZE);
    }
    UserData::Instance().m_objBalance.AddCoins(1000);
    Enter(ScreenNames::NONE);
  }
  static void Choose(std::string_view league) {
    for (const auto* card : FindObject("leagues_scroll")->GetAllBelow<LeagueCard>()) {
      if (card->League()->description != league) continue;
      card->league_btn->Tap();
      return Frame(2);
    }
    FAIL() << league;
  }
  static std::string LineUp() {
    std::string names;
    for (const auto& robot : PvPController::Instance().currentFightData.selectedRobots) {
      names += robot->m_strRobotName + " ";
    }
    return names;
  }
};

TEST_F(PvPScreensTest, LeadFromALeagueOverTheLineUpToOpponents) {
  Choose("3vs3");
  EXPECT_EQ(Leagues().CurrentScreenName(), PVP_LEAGUE_SELECTION_SCREEN) << "it opens at a higher level";
  Choose("1vs1");
  ASSERT_EQ(Leagues().CurrentScreenName(), PVP_ROBOT_SELECTION_SCREEN);
  const std::string strongest = LineUp();
  RunUntil([] { return FindTapPoint("robot_bg").has_value(); });
  TapTwice("robot_bg");
  EXPECT_NE(LineUp(), strongest) << "the first one of the bench has taken its place";

  const int coins = UserData::Instance().m_objBalance.Coins();
  Press("find_opp_btn");
  RunUntil([] { return !Facade::IsBusy(); });
  Frame(2);
  EXPECT_EQ(Leagues().CurrentScreenName(), PVP_OPPONENT_SELECTION_SCREEN);
  EXPECT_EQ(UserData::Instance().m_objBalance.Coins(), coins - PvPController::Instance().findOppCost.amount);
}

TEST_F(PvPScreensTest, TakeNothingForOpponentsWhoComeTooLate) {
  Choose("1vs1");
  const int coins = UserData::Instance().m_objBalance.Coins();
  FindObject("find_opp_btn")->Get<Button>()->Tap();
  ASSERT_TRUE(OpponentSearch::Instance().IsOpen());
  Leagues().ShowScreen(PVP_LEAGUE_SELECTION_SCREEN);
  RunUntil([] { return !Facade::IsBusy(); });
  Frame(2);
  EXPECT_EQ(UserData::Instance().m_objBalance.Coins(), coins);
}

TEST_F(PvPScreensTest, ListALeagueOnceThatHasStartedMeanwhile) {
  Choose("1vs1");
  const PvPData::League league = PvPData::Instance().FutureLeagues.at(0);
  league->SetStatus(Facade::QV_LeagueStatus::Started);
  Leagues().BackButtonPress();
  Frame(2);
  const auto cards = FindObject("leagues_scroll")->GetAllBelow<LeagueCard>();
  EXPECT_EQ(std::ranges::count(cards, league, &LeagueCard::League), 1);
}

TEST_F(PvPScreensTest, LeadBackToTheListWhenTheLeagueEnds) {
  Choose("1vs1");
  PvPData::Instance().CurrentLeague()->timeRemaining = PvPController::leagueCutOffTime - 1;
  Frame(2);
  ASSERT_TRUE(PopupMessageScreen::m_bIsPopUpActive());
  Press("ok_button");
  EXPECT_EQ(Leagues().CurrentScreenName(), PVP_LEAGUE_SELECTION_SCREEN);
  Choose("1vs1");
  EXPECT_EQ(Leagues().CurrentScreenName(), PVP_LEAGUE_SELECTION_SCREEN) << "nobody can enter it any more";
}

}  // namespace
