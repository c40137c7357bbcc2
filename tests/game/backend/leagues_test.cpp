#include "game/backend/leagues/fn_league.h"
#include "game/backend/leagues/leaderboards.h"
#include "game/backend/matches/session_events.h"
#include "game/backend/player/fn_user.h"
#include "game/backend/player/user_profile.h"
#include "tests/game/backend/backend_test.h"

using namespace Fenwright;
using Boards = Events::Leaderboards;
using Hub = Events::Leagues;

namespace {

class LeaguesTest : public BackendTest {
 protected:
  LeaguesTest() {
    Listen("leagues", Hub::OnRunningLeaguesRetrieved);
    Listen("no leagues", Hub::OnRunningLeaguesRequestFailed);
    Listen("league", Hub::OnLeagueDetailsRetrieved);
    Listen("no league", Hub::OnLeagueDetailsRetrievalFailed);
    Listen("board", Boards::OnGlobalLBRetrieved);
    Listen("no board", Boards::OnGlobalLBFailed);
    Listen("boards", Boards::OnUserLBRetrieved);
    Listen("entry", Boards::OnUserLBEntryRetrieved);
    Listen("no entry", Boards::OnUserLBEntryFailed);
    Listen("near", Boards::OnUserLBNearbyEntriesRetrieved);
    Listen("not near", Boards::OnUserLBNearbyEntriesFailed);
    Keep(Hub::OnRunningLeaguesRetrieved, [this](const auto& read, const auto&) { leagues = read; });
    Keep(Hub::OnLeagueDetailsRetrieved, [this](const auto& read, const auto&) { leagues = {read}; });
    Keep(Boards::OnGlobalLBRetrieved, [this](const auto& read, const auto&) { board = read; });
    Keep(Boards::OnUserLBRetrieved, [this](const auto& you, const auto& all, const auto& some, const auto&) {
      own = you;
      board = all;
      others = some;
    });
    Keep(Boards::OnUserLBEntryRetrieved, [this](const auto& you, const auto&, const auto&, const auto&) { own = you; });
    Keep(Boards::OnUserLBNearbyEntriesRetrieved,
         [this](const auto& you, const auto& near, const auto& top, const auto&) {
           own = you;
           board = near;
           others = top;
         });
  }
  ~LeaguesTest() override {
    for (const auto& forget : m_kept) forget();
  }

  template <class Event, class Call>
  void Keep(Event& event, Call call) {
    const auto token = event.Add(call);
    m_kept.push_back([&event, token] { event.Remove(token); });
  }
  static std::string Names(const SharedLeaderboard& rows) {
    std::string names;
    for (const LBEntry& entry : rows->entries) {
      names += fmt::format("{}.{}={} ", entry.rank, *entry.user->attribs().Find("username"), entry.score);
    }
    return names;
  }

  const SharedUser rosa = std::make_shared<FNUser>("username", "Rosa");
  std::vector<FNLeague> leagues;
  LBEntry own;
  SharedLeaderboard board, others;

 private:
  std::vector<std::function<void()>> m_kept;
};

constexpr const char* kLeague = R"({"league_id":"4","name":"Duel","description":null,"start_time_timestamp":100,
    "start_time":"2026-01-02 03:04:05","time_remaining":{"total_seconds":3600},
    "config":[{"config_type":"custom","config_data":[{"a":1},"b"]},{"config_type":null,"config_data":null}]})";

TEST_F(LeaguesTest, ReadsLeagues) {
  EXPECT_EQ(After([] { FNManager::FetchLeagueDetails("4", "t"); }),
            "no league: -60001 E_NO_LEAGUE There is no such league [t]");
  Database(DataFolder() / "services.db").Run("INSERT INTO leagues VALUES ('4', ?)", kLeague);
  EXPECT_EQ(After([] { FNManager::FetchLeagueDetails("4", "t"); }), "league: [t]");
  const FNLeague league = leagues[0];
  EXPECT_EQ(league.start_time, DateTime(2026, 1, 2, 3, 4, 5));
  EXPECT_EQ(league.end_time, DateTime());
  EXPECT_EQ(league.remaining_time, 3600);
  ASSERT_EQ(league.configs.size(), 2u);
  EXPECT_EQ(league.configs[0].config_data.size(), 2u);

  Choose("leagues/*", fmt::format(R"({{"status":"ok","count":1,"leagues":[{0},{0}]}})", kLeague));
  EXPECT_EQ(After([&] { FNManager::FetchRunningLeagues(rosa, "t"); }), "leagues: [t]");
  EXPECT_EQ(leagues.size(), 2u);
  Choose("leagues/*", R"({"status":"ok","count":0})");
  EXPECT_EQ(After([&] { FNManager::FetchRunningLeagues(rosa, "t"); }), "leagues: [t]") << "nobody waits for ever";
  EXPECT_TRUE(leagues.empty());
  Choose("leagues/*", R"({"status":"ok","count":1,"leagues":[{"league_id":"4"}]})");
  EXPECT_EQ(After([&] { FNManager::FetchRunningLeagues(rosa, "t"); }, 2),
            "no leagues: -20 E_SERVER_ERROR Invalid JSON in output [t]");
}

TEST_F(LeaguesTest, RunAgainAfterTheClockWasAhead) {
  Listen("created", Events::UserProfile::OnProfileCreated);
  After([] { FNUser::Create("username", "Rosa", {}, "new"); });
  for (const int years : {10, 0}) {
    Database(DataFolder() / "services.db").Run("UPDATE clock SET offset = ?", years * 365 * 24 * 60 * 60);
    EXPECT_EQ(After([&] { FNManager::FetchRunningLeagues(rosa, "t"); }), "leagues: [t]");
    EXPECT_FALSE(leagues.empty()) << years;
  }
}

TEST_F(LeaguesTest, PointsOfFightsAddUpOnTheBoardOfTheirLeague) {
  Listen("created", Events::UserProfile::OnProfileCreated);
  Listen("reported", Events::Sessions::OnNewCompletedSessionSent);
  StartLeague(kLeague);
  const struct {
    const char* name;
    std::vector<double> points;
  } players[] = {{"Rosa", {10, 2.5}}, {"Otto", {20}}, {"Eva", {12.5}}, {"Kim", {}}, {"Ivo", {1}}};
  for (const auto& player : players) After([&] { FNUser::Create("username", player.name, {}, "new"); });
  for (const auto& [name, points] : players) {
    const auto sender = std::make_shared<FNUser>("username", name);
    const auto opponent = std::make_shared<FNUser>("username", "Kim");
    for (const double score : points) {
      After([&] {
        FNSession::NewCompletedSession({.sender = sender, .oppn = opponent, .my_score = score, .league_id = "4"}, "t");
      });
    }
  }
  EXPECT_EQ(After([&] { rosa->FetchMyLBEntry("4", "t"); }), "entry: 4 4 [t]");
  EXPECT_EQ(own.rank, 2u);
  EXPECT_EQ(own.score, 12.5);
  EXPECT_TRUE(own.pos_delta.has_value());

  EXPECT_EQ(After([&] { rosa->FetchMyLBNearbyEntries("4", {.top_count = 1, .limit = 3}, "t"); }), "near: [t]");
  EXPECT_EQ(Names(board), "1.Otto=20 2.Rosa=12.5 3.Eva=12.5 ");
  EXPECT_EQ(Names(others), "1.Otto=20 ");
  EXPECT_EQ(board->total_entries, 4);

  EXPECT_EQ(After([] { std::make_shared<FNUser>("username", "Kim")->FetchMyLBEntry("4", "t"); }), "entry: 4 4 [t]");
  EXPECT_FALSE(own.pos_delta.has_value()) << "he never played in this league";
}

TEST_F(LeaguesTest, AsksForBoardsAsTheBackendExpects) {
  const struct {
    std::function<void()> call;
    std::string sent;
  } cases[] = {
      {[] { FNManager::FetchGlobalLeaderboards({.type = LBType::WIN_LOSS_RATIO}, "t"); },
       "leaderboards?type=win_loss_ratio&start=0&limit=100"},
      {[&] { rosa->FetchMyLBNearbyEntries("4", {.higher_count = 3}, "t"); },
       "leaderboards/user/username/Rosa/4/nearby?limit=5&top=10&higher=3"},
  };
  for (const auto& [call, sent] : cases) {
    Choose("*", R"({"status":"error","error":{"code":1,"code_str":"E_ODD","message":"why"}})");
    After(call);
    EXPECT_EQ(SentFields(), sent);
  }
}

TEST_F(LeaguesTest, ReadsBoards) {
  const auto page = [](const char* name, const char* rows) {
    return fmt::format(R"({{"status":"ok","leaderboards":{{"{}":{{{},"total_entries":7}}}}}})", name, rows);
  };
  const char* all = R"("all":[{"rank":1,"wins":12,"delta":-2,
      "user":{"attribs":{"username":"Eva"},"is_bot":"TRUE","profile_scores":{"level":3}}},{"rank":2,"wins":2.5,"user":{}}])";
  // A board that somebody keeps collects the rows of the same kind.
  FNManager::global_board = std::make_shared<FNLeaderboard>();
  for (const size_t rows : {2u, 4u}) {
    Choose("leaderboards", page("wins", all));
    EXPECT_EQ(After([] { FNManager::FetchGlobalLeaderboards({.type = LBType::WINS}, "t"); }), "board: [t]");
    EXPECT_EQ(board->entries.size(), rows);
  }
  FNManager::global_board.reset();
  EXPECT_EQ(board->entries[0].score, 12);
  EXPECT_EQ(board->entries[0].pos_delta, -2);
  EXPECT_TRUE(board->entries[0].user->is_bot.value_or(false));
  EXPECT_EQ(*board->entries[0].user->profile_scores.scores.Find("level"), 3);

  Choose("leaderboards/*", page("points", R"("you":{"rank_global":5,"rank_friends":2,"points":4},
      "friends":[{"rank":4,"points":12.5,"profile_scores":{"level":1},"username":"Otto","country":"AT"}])"));
  EXPECT_EQ(After([&] { rosa->FetchLeaderboards({.type = LBType::WINS, .lb_id = "x"}, "t"); }), "boards: [t]");
  EXPECT_EQ(board->field, "points");
  EXPECT_FALSE(board->type.has_value());
  EXPECT_EQ(own.user, rosa);
  EXPECT_EQ(own.rank_friends, 2u);
  EXPECT_FALSE(own.pos_delta.has_value());
  EXPECT_EQ(Names(others), "4.Otto=12.5 ");
  EXPECT_EQ(others->entries[0].user->attribs().Size(), 2u);

  Choose("leaderboards/*", R"({"status":"ok","leaderboards":{}})");
  EXPECT_EQ(After([&] { rosa->FetchMyLBNearbyEntries("4", {}, "t"); }, 2),
            "not near: -20 E_SERVER_ERROR Invalid JSON in output [t]");
}

}  // namespace
