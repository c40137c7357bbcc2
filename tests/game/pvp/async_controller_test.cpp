#include "game/pvp/online/async_controller.h"

#include "device/social_network.h"
#include "engine/net/network.h"
#include "engine/ui/controls/toggle.h"
#include "engine/ui/label.h"
#include "game/online/my_face_book.h"
#include "game/online/qv_game_scores.h"
#include "game/online/qv_leagues.h"
#include "game/online/qv_player.h"
#include "game/online/qv_sessions.h"
#include "game/plugins/inbox/inbox.h"
#include "game/state/save/custom_player_pref.h"
#include "game/utils/qv_json_helper.h"
#include "tests/game/pvp/pvp_scene.h"

namespace {

using namespace PVPScreenNames;

class AsyncControllerTest : public PVPSceneTest {
 protected:
  void Leave() {
    Scenes::Load("hello");
    Frame(3);
    EXPECT_FALSE(AsyncController::Instance());
  }
  static AsyncController& Online() { return *AsyncController::Instance(); }
  static const std::vector<PvPData::League>& Running() { return Facade::CurrentPlayer->leagues->RunningLeagues(); }
  static double Points(const std::string& league) {
    const auto row = PvPData::Instance().m_objLeagueGameScores.find(league);
    return row == PvPData::Instance().m_objLeagueGameScores.end() ? -1 : row->second->score;
  }
  /// As the arena leaves it behind, when the game ends before the backend has counted the series.
  static void LeaveReport(const std::string& league, ePvPResult result, int score) {
    LeaveReports({{.id = "series 1", .leagueId = league, .opponent = "WadeBolt", .result = result, .score = score}});
  }
  static void LeaveReports(const std::vector<SeriesReport>& reports) {
    CustomPlayerPref::SetString("PvPSeriesReports", QVJsonHelper::Serialize(reports), true);
    CustomPlayerPref::OnSaveReplaced();
  }
  /// Enters the first league and wins so much there that he stands high in it.
  PvPData::League WinPoints() {
    Enter(ScreenNames::NONE);
    const PvPData::League league = Running()[0];
    Online().SelectLeague(league);
    Leave();
    LeaveReport(league->id, ePvPResult::WON, 100'000);
    Enter(ScreenNames::NONE);
    RunUntil([&] { return Points(league->id) > 0; });
    return league;
  }
  std::string Counted() {
    std::string fights;
    Rows rows = database.Query("SELECT result, creator_score FROM finished_sessions WHERE league_id NOT NULL");
    while (rows.Next()) fights += fmt::format("{} {} ", rows.Text(0), rows.Int(1));
    return fights;
  }
  /// From which the next start of the game reads them.
  std::string StreaksAtBackend() {
    Rows rows = database.Query("SELECT value FROM player_attributes WHERE name = 'gameData_PlayerWinStreak'");
    return rows.Next() ? rows.Text(0) : "";
  }
  void Fail(const char* path, const char* reply, int status) {
    database.Run("INSERT INTO backend_replies (path, reply, status) VALUES (?, ?, ?)", path, reply, status);
  }
  static int RewardsInInbox(std::string_view title) {
    const auto rewards = QVPlugins::InboxSystem::Inbox::GetAllRewardList();
    return rewards ? static_cast<int>(std::ranges::count_if(
                         *rewards, [=](const auto& reward) { return reward->RewardName() == title; }))
                   : 0;
  }
};

TEST_F(AsyncControllerTest, ALeagueWithoutBoardKeepsNoneFromTheOthers) {
  Enter(ScreenNames::NONE);
  ASSERT_EQ(Running().size(), 3u);
  const std::string second = Running()[1]->id;
  Leave();
  PvPData::Instance().m_objLeagueGameScores.clear();
  Fail(("*leaderboard*" + second + "*").c_str(),
       R"({"status":"error","error":{"code":-11002,"code_str":"E_NO_LEADERBOARD","message":""}})", 200);
  Enter(ScreenNames::NONE);
  EXPECT_EQ(Leagues().CurrentScreenName(), PVP_LEAGUE_SELECTION_SCREEN);
  EXPECT_EQ(Points(Running()[0]->id), 0);
  EXPECT_EQ(Points(second), -1);
  EXPECT_EQ(Points(Running()[2]->id), 0);
}

TEST_F(AsyncControllerTest, WithoutConnectionNobodyHearsThatNoLeagueHasEnded) {
  Enter(ScreenNames::NONE);
  PvPData::Instance().CompletedLeagueList = {"5"};
  Fail("leagues/5", "", 503);
  auto& past = FindObject("expiered_btn")->Need<RadioButton>();
  past.Tap();
  EXPECT_TRUE(past.IsOn());
  RunUntil([] { return !Facade::IsBusy(); });
  Frame(2);
  EXPECT_FALSE(past.IsOn());
  EXPECT_TRUE(PopupMessageScreen::m_bIsPopUpActive());
}

/// At his first login here they are what brings the leagues.
TEST_F(AsyncControllerTest, TheLeaguesOpenWithoutTheFirstMessages) {
  Fail("notifications/*", R"({"status":"error","error":{"code":-1,"code_str":"E_UNKNOWN","message":""}})", 200);
  database.Run("UPDATE backend_replies SET times = 1000");
  Enter(ScreenNames::NONE);
  EXPECT_EQ(Leagues().CurrentScreenName(), PVP_LEAGUE_SELECTION_SCREEN);
  EXPECT_EQ(Running().size(), 3u);
}

TEST_F(AsyncControllerTest, ASeriesCountsOnceHoweverOftenItIsReported) {
  Enter(ScreenNames::NONE);
  const std::string league = Running()[0]->id;
  Leave();
  LeaveReport(league, ePvPResult::DRAW, 150);
  Fail("session/*", "", 500);
  Enter(PVP_RESULT_SCREEN);
  EXPECT_EQ(Counted(), "");
  Online().SendSessionData_Retry();
  RunUntil([] { return !Facade::IsBusy(); });
  EXPECT_EQ(Counted(), "tie 150 ");
  EXPECT_EQ(Points(league), 150);

  Leave();
  LeaveReport(league, ePvPResult::DRAW, 150);  // the answer was lost
  Enter(ScreenNames::NONE);
  EXPECT_EQ(Counted(), "tie 150 ");
  EXPECT_EQ(Points(league), 150);
  EXPECT_FALSE(PvPResult::Instance().NextReport());

  Online().ViewRewards(Running()[0]);
  RunUntil([] { return !Facade::IsBusy(); });
  ASSERT_TRUE(Online().ViewedScores());
  EXPECT_EQ(Online().ViewedScores()->you->score, 150);
}

TEST_F(AsyncControllerTest, AStreakFollowsItsSeriesWhenTheNetworkIsBack) {
  Enter(ScreenNames::NONE);
  const std::string league = Running()[0]->id;
  LeaveReports({{.id = "1",
                 .leagueId = league,
                 .opponent = "WadeBolt",
                 .result = ePvPResult::WON,
                 .score = 70,
                 .winStreak = 4}});
  PvPResult::Instance().EnterUnsentSeries();
  SetNetworkReachability(Reachability::None);
  Online().SendSessionData();
  SetNetworkReachability(Reachability::LocalNetwork);
  Online().SendSessionData_Retry();
  RunUntil([] { return !Facade::IsBusy(); });
  EXPECT_EQ(Counted(), "win 70 ");
  EXPECT_EQ(StreaksAtBackend(), PvPData::Instance().ConvertLeagueDataToStr());
  EXPECT_EQ(FindObject("total_league_points")->Need<Label>().Text(), "70") << "on the league's card";
}

TEST_F(AsyncControllerTest, ASeriesThatCanNotCountKeepsNoneFromTheOthers) {
  Enter(ScreenNames::NONE);
  const std::string league = Running()[0]->id;
  Leave();
  LeaveReports({{.id = "1", .leagueId = league, .opponent = "gone", .result = ePvPResult::WON, .score = 100},
                {.id = "2", .leagueId = league, .opponent = "rosa", .result = ePvPResult::WON, .score = 110},
                {.id = "3", .leagueId = league, .opponent = "WadeBolt", .result = ePvPResult::WON, .score = 120}});
  Fail("session/*", R"({"status":"maintenance","error":{"code":-1,"code_str":"E_MAINTENANCE","message":""}})", 200);
  Enter(PVP_RESULT_SCREEN);
  EXPECT_EQ(PvPResult::Instance().NextReport()->id, "1") << "it may count later";
  EXPECT_EQ(Counted(), "");
  Online().SendSessionData_Retry();
  RunUntil([] { return !Facade::IsBusy(); });
  EXPECT_EQ(Counted(), "win 120 ");
  EXPECT_EQ(Points(league), 120);
  EXPECT_FALSE(PvPResult::Instance().NextReport());
  EXPECT_TRUE(PopupMessageScreen::m_bIsPopUpActive()) << "he is told";
}

TEST_F(AsyncControllerTest, ALateAnswerCountsNoOtherSeries) {
  Enter(ScreenNames::NONE);
  const std::string league = Running()[0]->id;
  Leave();
  LeaveReport(league, ePvPResult::WON, 100);
  Enter(PVP_RESULT_SCREEN);
  const auto earlier = Facade::CurrentPlayer->sessions->sessionList.front();
  EXPECT_EQ(earlier->customData, "series 1");
  LeaveReports({{.id = "2", .leagueId = league, .opponent = "WadeBolt", .result = ePvPResult::WON, .score = 110}});
  Fail("session/*", "", 500);
  Online().SendSessionData_Retry();
  Facade::OnSendSessionSuccessEvent(earlier, 0, "RESULT_SESSION_DATA");
  RunUntil([] { return !Facade::IsBusy(); });
  EXPECT_EQ(Counted(), "win 100 ");
  EXPECT_TRUE(PvPResult::Instance().NextReport());
}

/// Of some leagues the backend sends no message when they end.
TEST_F(AsyncControllerTest, ALeagueThatEndsWithoutMessagePaysWhileTheSceneIsOpen) {
  const PvPData::League league = WinPoints();
  RunUntil([] { return !Facade::IsBusy(); });
  league->skipProcessingConfig = QV_Async::QV_SkipProcessingConfig::Create(JsonValue::Parse(R"({"completed":1})"));
  ASSERT_TRUE(league->IsProcessSkipped(QV_Async::QV_SkipProcessingConfig::eProcessing::completed));
  database.Run("UPDATE clock SET offset = offset + ?", 8 * 86400);
  league->SetStatus(Facade::QV_LeagueStatus::Completed);  // by the game's own clock
  RunUntil([] { return RewardsInInbox("RANK REWARD") > 0 && !Facade::IsBusy(); });
  EXPECT_EQ(RewardsInInbox("RANK REWARD"), 1);
  EXPECT_EQ(PvPData::Instance().CompletedLeagueList, std::vector{league->id});
}

TEST_F(AsyncControllerTest, TheNextLeaguesComeIntoTheOpenList) {
  Enter(ScreenNames::NONE);
  database.Run("UPDATE clock SET offset = offset + ?", 30 * 86400);
  for (const PvPData::League& league : std::vector(Facade::CurrentPlayer->leagues->leagueList)) {
    league->SetStatus(Facade::QV_LeagueStatus::Completed);  // by the game's own clock
  }
  EXPECT_TRUE(Running().empty());
  RunUntil([] { return !Running().empty() && !Facade::IsBusy(); });
  Frame(2);
  EXPECT_FALSE(FindObject("no_league_text"));
}

TEST_F(AsyncControllerTest, ALeagueThatEndsElsewherePaysOnce) {
  const PvPData::League league = WinPoints();
  Leave();

  database.Run("UPDATE clock SET offset = offset + ?", 8 * 86400);
  for (int visit = 0; visit < 2; ++visit) {
    Facade::Instance()->Logout();  // as the next start of the game
    Facade::Init();
    RunUntil([] { return Facade::IsTimerInitialized() && !Facade::IsBusy(); });
    Facade::Instance()->Login("rosa", Facade::QV_Login_Type::UserName, "");
    Enter(ScreenNames::NONE);
    RunUntil([] { return RewardsInInbox("RANK REWARD") > 0 && !Facade::IsBusy(); });
    EXPECT_EQ(RewardsInInbox("RANK REWARD"), 1);
    EXPECT_EQ(PvPData::Instance().CompletedLeagueList, std::vector{league->id});
    EXPECT_FALSE(PvPData::Instance().LeagueData.Has(league->id));

    PvPData::Instance().CompletedLeagueInfo.clear();
    PvPData::Instance().m_objLeagueGameScores.clear();
    Online().FetchCompletedLeagues();
    RunUntil([] { return !Facade::IsBusy(); });
    EXPECT_TRUE(PvPData::Instance().HasCompletedLeagueInfo(league->id));
    EXPECT_EQ(Points(league->id), 100'000);
    Leave();
  }
}

TEST_F(AsyncControllerTest, TheSocialNetworkDoesNotKeepThePlayerOut) {
  Enter(ScreenNames::NONE);
  const auto logInThere = [this] {
    Leave();
    bool isLoggedIn = false;
    MyFaceBook::Instance().Login([&](bool hasSucceeded) { isLoggedIn = hasSucceeded; });
    RunUntil([&] { return isLoggedIn; });
  };
  logInThere();
  Fail("profile/search", "", 500);
  Enter(ScreenNames::NONE);
  EXPECT_FALSE(Facade::CurrentPlayer->IsFBLinked());

  database.Run("INSERT INTO players (id, joined) VALUES (900, 0)");
  database.Run("INSERT INTO player_attributes VALUES (900, 'username', 'max'), (900, 'fbid', ?)",
               SocialNetwork::UserId());
  logInThere();
  Enter(ScreenNames::NONE);
  EXPECT_TRUE(PopupMessageScreen::m_bIsPopUpActive()) << "the list of leagues tells him";
  EXPECT_FALSE(MyFaceBook::IsSessionValid());

  database.Run("DELETE FROM player_attributes WHERE player = 900");
  logInThere();
  Enter(ScreenNames::NONE);
  EXPECT_TRUE(Facade::CurrentPlayer->IsFBLinkedWith(SocialNetwork::UserId()));
}

}  // namespace
