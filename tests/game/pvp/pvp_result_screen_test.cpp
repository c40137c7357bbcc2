#include "game/pvp/screens/pvp_result_screen.h"

#include "device/native_library.h"
#include "game/career/upper_offers.h"
#include "game/gallery/league_show.h"
#include "game/pvp/opponent_search.h"
#include "game/pvp/pvp_controller.h"
#include "game/robots/owned_robots_info.h"
#include "game/state/purse/user_data.h"
#include "tests/game/pvp/pvp_scene.h"

namespace {

using enum ePopupType;
using namespace PVPScreenNames;

class PVPResultScreenTest : public PVPSceneTest {
 protected:
  PVPResultScreenTest() {
    UpperOffers::IsVideoAvailable = [](const std::string&) { return true; };
    UpperOffers::ShowVideoRewardAd = [](const std::string&) { videos += 1; };
    for (const char* robot : {"hexley", "dunmere"}) {
      COwnedRobotsInfo::Instance().AddRobotInOwnedList(robot, eLeague::BRONZE);
    }
    Enter(ScreenNames::NONE);
  }
  /// Up to the result screen.
  static void Fight(const std::vector<bool>& results, int fights) {
    ASSERT_TRUE(LeagueShow::FindOpponents(fights));
    RunUntil([] { return !OpponentSearch::Instance().IsOpen(); });
    LeagueShow::EndSeries(results);
    Frame(2);
    RunUntil([] {
      return PVPUIController::Find() && Leagues().HasOpenScreen() && Leagues().CurrentScreenName() == PVP_RESULT_SCREEN;
    });
    RunUntil([] { return !Facade::IsBusy(); });
    Frame(2);
  }
  static Object& Find(const char* name) { return Leagues().Screen<PVPResultScreen>()->object->Need(name); }
  static std::string Text(const char* label) { return Find(label).Need<Label>().PlainText(); }
  static int Steel() { return UserData::Instance().m_objBalance.Steel(); }

  static inline int videos = 0;
};

TEST_F(PVPResultScreenTest, ShowsWhatASeriesHasBroughtAndPaysItOnce) {
  const int before = Steel();
  Fight({true, true, true}, 3);
  const PvPFightData& series = PvPController::Instance().currentFightData;
  EXPECT_EQ(Text("pvp_result"), "Series won!");
  EXPECT_EQ(Text("perfection_points_value"), "100");
  EXPECT_EQ(Text("total_points_value"), std::to_string(series.totalScore));
  EXPECT_EQ(Text("total_league_score"), Text("total_points_value"));
  const int steel = Steel();
  EXPECT_GT(steel, before);

  Press("watch_video_btn");
  EXPECT_EQ(videos, 1);
  for (int i = 0; i < 2; ++i) Leagues().Screen<PVPResultScreen>()->object->Call("AddRewards");
  const int withBonus = Steel();
  EXPECT_GT(withBonus, steel);
  PopupMessageScreen::ClosePopUpMessage();

  Leagues().ShowScreen(ScreenNames::INBOX_SCREEN);
  Leagues().ShowScreen(PVP_RESULT_SCREEN);
  Frame(2);
  EXPECT_FALSE(Find("watch_video_btn").IsActive()) << "one series, one bonus";
  EXPECT_EQ(std::ranges::count_if(NativeLibrary::Calls(),
                                  [](const NativeLibrary::Call& call) {
                                    return call.operation == "_SendEvent" && call.arguments[0] == "PVP_Fight_Result";
                                  }),
            1);
  EXPECT_EQ(Steel(), withBonus);
  Press("next_btn");
  EXPECT_EQ(Leagues().CurrentScreenName(), PVP_ROBOT_SELECTION_SCREEN);
}

TEST_F(PVPResultScreenTest, AsksToReportAgainAndThenShowsTheMilestone) {
  database.Run("INSERT INTO backend_replies (path, reply, status) VALUES ('session/*', '', 500)");
  Fight({true, true, true}, 3);
  ASSERT_TRUE(PopupMessageScreen::m_bIsPopUpActive());
  EXPECT_EQ(Leagues().CurrentPopUpType(), NONE);
  Press("yes_button");
  RunUntil([] { return Leagues().CurrentPopUpType() == REWARDBOX_POPUP; });
}

TEST_F(PVPResultScreenTest, ComesTooLateForNoExperience) {
  ASSERT_TRUE(LeagueShow::FindOpponents(1));
  RunUntil([] { return !OpponentSearch::Instance().IsOpen(); });
  const int before = UserLevel::Instance().OverallXP();
  LeagueShow::EndSeries({true});
  Enter(ScreenNames::NONE);  // the internet was gone, and he comes by way of the hub
  EXPECT_EQ(Leagues().CurrentScreenName(), PVP_LEAGUE_SELECTION_SCREEN);
  EXPECT_GT(UserLevel::Instance().OverallXP(), before);
}

TEST_F(PVPResultScreenTest, ADuelThatIsGivenUpOffersNoBonus) {
  Fight({}, 1);
  EXPECT_EQ(Text("pvp_result"), "Defeat");
  EXPECT_FALSE(Find("perfection_points").IsActive());
  EXPECT_FALSE(Find("watch_video_btn").IsActive());
  EXPECT_EQ(Text("total_points_value"), "0");
}

}  // namespace
