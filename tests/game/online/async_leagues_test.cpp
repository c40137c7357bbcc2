/*
 * Checks leagues from listing and entering them to the reward, and the leaderboards beside them.
 * The fixture plays the game's part: its handler writes down each reward offered and answers
 * through bIsRewarded whether it was paid. Tests set isPaying, let days pass and then poll or list
 * the leagues, and read the offers with Offers. Prepared replies stand in for lost answers and for
 * a league server that sends nonsense.
 */
#include "game/online/qv_game_scores.h"
#include "tests/game/online/async_rivals_test.h"

using namespace QV_Async;

namespace {

using Lines = std::vector<std::string>;
using Status = QV_AsyncMultiplayer::QV_LeagueStatus;

class AsyncLeagues : public AsyncRivals {
 protected:
  AsyncLeagues() {
    // The handler's answer goes back in the record itself: with isPaying false the reward stays
    // open and is offered again.
    m_rewards = Facade::OnCanProcessLeagueRewards.Add([this](const auto& records) {
      for (const auto& record : records) {
        // To be "among rivals" the own row needs at least 31 entries on the board and a rank of 11
        // or worse.
        const bool hasRivals = record->you->totalEntries > 30 && record->you->rank > 10;
        offers += fmt::format("{} {}{}; ", record->league->name, record->you->score, hasRivals ? " among rivals" : "");
        record->bIsRewarded = isPaying;
      }
    });
  }
  ~AsyncLeagues() override { Facade::OnCanProcessLeagueRewards.Remove(m_rewards); }

  const SharedLeague& FirstLeague() {
    // The list is filled by the answer, so the wait has to come before the first league is taken.
    Told([&] { facade.GetRunningLeagues_QV("t"); }, "running");
    return Facade::CurrentPlayer->leagues->RunningLeagues().at(0);
  }
  // Reading empties the text, so each check sees just the offers made since the one before.
  std::string Offers() { return std::exchange(offers, ""); }
  static size_t CountEntered() { return Facade::CurrentPlayer->existingLeagues->Size(); }

  std::string offers;
  bool isPaying = false;

 private:
  uint64_t m_rewards = 0;
};

TEST_F(AsyncLeagues, TheRewardIsOfferedUntilItIsPaid) {
  Create("bob");
  facade.Logout();
  Create("ann");
  const SharedLeague league = FirstLeague();
  facade.SelectLeague(league);
  Fight("bob", league, Result::Win, 150);
  EXPECT_EQ(Poll(), (Lines{"first messages: ", "running: [qv_running_league]"}));
  EXPECT_EQ(Offers(), "") << "it still runs";

  PassDays(8);
  Poll();
  // Nothing has been paid after the first offer, so the second way to the same league offers it
  // again, and the entry stays.
  EXPECT_EQ(Offers(), "Duel 150 among rivals; Duel 150 among rivals; ")
      << "at the message, and when the leagues were listed";
  EXPECT_EQ(CountEntered(), 1u);

  // Weeks later no list has it. The first question is lost.
  Login("ann");
  // Losing the question about the own score must not lose the reward: there is no offer yet, but
  // the next listing makes it.
  Choose("leaderboards/*", "", 503);
  Poll();
  EXPECT_EQ(Offers(), "");
  isPaying = true;
  // Nor does the backend learn that it is paid.
  Choose("profile/username/ann", "", 503);
  Told([&] { facade.GetRunningLeagues_QV("t"); }, "own row");
  EXPECT_EQ(Offers(), "Duel 150 among rivals; ");
  Login("ann");
  // The update that should have removed the entry was lost, so the profile still has the league
  // after the login. The poll then removes it without a second offer.
  EXPECT_EQ(CountEntered(), 1u);
  Poll();
  EXPECT_EQ(Offers(), "");
  EXPECT_EQ(CountEntered(), 0u);
}

TEST_F(AsyncLeagues, TwoWaysToTheRewardPayItOnce) {
  Create("bob");
  facade.Logout();
  Create("ann");
  const SharedLeague league = FirstLeague();
  facade.SelectLeague(league);
  Fight("bob", league, Result::Win, 150);
  PassDays(8);
  isPaying = true;
  // The game has seen by its own clock that the league is over, and the message tells the same.
  league->timeRemaining = 0;
  // The status is set by hand and checked before the poll, so the offer is made and paid first.
  // When the message about the same league arrives, it must not bring a second one.
  league->SetStatus(Status::Completed);
  facade.CheckForLeagueRewards({}, true);
  Poll();
  EXPECT_EQ(Offers(), "Duel 150 among rivals; ");
}

TEST_F(AsyncLeagues, WithoutPointsOrALeagueThereIsNoReward) {
  Create("ann");
  // Ann enters the league but doesn't fight, so she has no points in it when it ends.
  facade.SelectLeague(FirstLeague());
  (*Facade::CurrentPlayer->existingLeagues)["gone"] = "999|||";
  PassDays(8);
  Told([&] { facade.GetRunningLeagues_QV("t"); }, "running");
  EXPECT_EQ(CountEntered(), 1u) << "the backend knows of no league 999";
  Login("ann");
  Poll();
  EXPECT_EQ(CountEntered(), 0u);
  EXPECT_EQ(Offers(), "");
}

TEST_F(AsyncLeagues, TheLeagueServersRepliesMayBeOdd) {
  Create("ann");
  QV_ServerLayer::Instance().RunningLeaguesUrl_QV_Sandbox = site + "/v1/app/1/league_server";
  // This is the one complete league in the first reply. Its neighbours are a league with just an
  // id, one whose type_id is a number, and a bare 5.
  const char* good = R"({"league_id":"7","type_id":"duel_7","name":"Duel","description":"","category":"INHOUSE",
      "leagueHashCode":"h","start_time_timestamp":5,"start_time":"2026-01-01 00:00:00 +00:00",
      "config":[{"config_type":"platform","config_data":[{"game_id":"g"}]}]})";
  // The order matters: the first reply brings duel_7, and the others must leave it in the list.
  // Neither the wrong count of 9 nor a count of 0 changes that. The status has to be exactly "ok",
  // so "OK" is told as a server error.
  const struct {
    std::string reply;
    int status;
    std::string told;
  } cases[] = {
      {fmt::format(R"({{"status":"ok","count":9,"leagues":[{{"league_id":"8"}},{{"type_id":8}},5,{}]}})", good), 200,
       "running: [t]"},
      {R"({"status":"ok","count":0})", 200, "running: [t]"},
      {R"({"status":"error","error":{"code":-3,"code_str":"E_ODD"}})", 200, "not running: -3[E_ODD][t]"},
      {R"({"status":"OK"})", 200, R"(not running: -20[Server error: {"status":"OK"}][t])"},
      {"<html>", 200, "not running: -20[Invalid JSON in output<html>][t]"},
      {"", 503, "not running: -20[Invalid JSON in outputHTTP/1.1 503 Service Unavailable][t]"},
  };
  for (const auto& [reply, status, wanted] : cases) {
    Choose("league_server", reply, status);
    // Five letters are enough to tell "running" from "not running".
    EXPECT_EQ(Told([&] { facade.GetRunningLeagues_QV("t"); }, wanted.substr(0, 5)), Lines{wanted});
    const QV_Leagues::List running = Facade::CurrentPlayer->leagues->RunningLeagues();
    ASSERT_EQ(running.size(), 1u);
    EXPECT_EQ(running[0]->type_id, "duel_7");
    EXPECT_EQ(running[0]->Category, Facade::QV_LeagueCategory::fn) << "names of categories are exact";
  }

  // Both answers come with the newer tag, and nobody seems to be busy for ever.
  Choose("league_server", cases[0].reply);
  Choose("league_server", cases[0].reply);
  // This call isn't waited for, so two requests are on their way at once. Told returns when nobody
  // is busy, and so it collects both answers.
  facade.GetRunningLeagues_QV("older");
  EXPECT_EQ(Told([&] { facade.GetRunningLeagues_QV("newer"); }, "running"),
            (Lines{"running: [newer]", "running: [newer]"}));
}

TEST_F(AsyncLeagues, BoardsAreAskedForAroundThePlayer) {
  Create("ann");
  // With no numbers given, the defaults are a limit of 5 and a top of 10. Otherwise the limit is
  // the rows above and below plus the player's own: 2 + 3 + 1 = 6. A negative number is left out
  // of the query and of the sum, so -1 and 4 give 5.
  const struct {
    int top, higher, lower;
    std::string sent;
  } cases[] = {{0, 0, 0, "limit=5&top=10"},
               {5, 0, 0, "limit=0&top=5"},
               {0, 2, 3, "limit=6&top=0&higher=2&lower=3"},
               {0, -1, 4, "limit=5&top=0&lower=4"}};
  for (const auto& [top, higher, lower, sent] : cases) {
    Choose("leaderboards/*", kRefused);
    Told([&] { facade.GetNearByGameScores("", top, higher, lower, "t"); }, "");
    // An empty board id stands as "null" in the path.
    EXPECT_EQ(SentFields(), "leaderboards/user/username/ann/null/nearby?" + sent);
  }
}

TEST_F(AsyncLeagues, APageNeverHasRowsOfTheOneBefore) {
  Create("bob");
  facade.Logout();
  Create("ann");
  const SharedLeague league = FirstLeague();
  Fight("bob", league, Result::Win, 150);
  // Without a league the result goes to the global board. That board then shows 20 and not the 150
  // of the league fight.
  Fight("bob", nullptr, Result::Loss, 20);
  Note("page", Facade::OnGetGameScoresSuccessEvent);
  // Facade::GameScores is looked up anew after the answer, so the text describes the page that was
  // just told.
  const auto page = [&](const std::string& board) {
    Told([&] { facade.GetGameScores(board, 10, "t"); }, "page");
    const QV_GameScores& scores = *Facade::GameScores;
    const std::string first = scores.global.empty() ? "" : fmt::format("{}", scores.global[0]->score);
    return fmt::format("{} rows {} own {} {}", scores.totalEntries, first, scores.you->score, scores.you->DidPlayed());
  };
  EXPECT_EQ(page(league->leaderboardConfigs.at(0)->id), "1 rows 150 own 150 true");
  EXPECT_EQ(page(QV_ServerLayer::Instance().GlobalLeaderboardId), "1 rows 20 own 20 true");
  const std::string other = Facade::CurrentPlayer->leagues->RunningLeagues().at(1)->id;
  // There is no first row, hence the two spaces. The own score has to be 0 too, not the 20 left
  // from the global board.
  EXPECT_EQ(page(other), "0 rows  own 0 false");

  Told([&] { facade.GetMyGameScores(league->id, "t"); }, "own row");
  // Ann has a row in the first league but none in this one. The second answer must replace the
  // first completely, or DidPlayed would still be true.
  Told([&] { facade.GetMyGameScores(other, "t"); }, "own row");
  EXPECT_EQ(Facade::MyGameScore->id, other);
  EXPECT_FALSE(Facade::MyGameScore->DidPlayed());
}

}  // namespace
