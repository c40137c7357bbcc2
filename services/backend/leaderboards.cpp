// The boards of the leagues, each with the id of its league, and one for all fights without a league. The points that
// players win add up there.
#include "services/backend/leaderboards.h"

#include <algorithm>

#include "engine/content/content_files.h"
#include "services/backend/leagues.h"
#include "services/backend/players.h"

namespace {

constexpr int64_t kMostRows = 100;  // in an answer

struct Standing {
  int64_t place = 0, players = 0;  ///< place 0: he has none
  double score = 0;
};

/// Only counted: reading a board of 100,000 players for each question would hold up all others. The best comes first;
/// of equals the one who was there first.
Standing StandingOf(Database& database, std::string_view board, int64_t player) {
  Standing standing;
  Rows all = database.Query("SELECT count(*) FROM board_scores WHERE board = ?", board);
  if (all.Next()) standing.players = all.Int(0);
  Rows own = database.Query("SELECT score, rowid FROM board_scores WHERE board = ? AND player = ?", board, player);
  if (!own.Next()) return standing;
  standing.score = own.Real(0);
  Rows before = database.Query(
      "SELECT 1 + (SELECT count(*) FROM board_scores WHERE board = ?1 AND score > ?2) + "
      "(SELECT count(*) FROM board_scores WHERE board = ?1 AND score = ?2 AND rowid < ?3)",
      board, standing.score, own.Int(1));
  if (before.Next()) standing.place = before.Int(0);
  return standing;
}

/// Without a score he has no place, and the game sees by the missing "global_delta" that he never played.
BackendJson Own(const Standing& own) {
  if (!own.place) return BackendJson::object();
  return {{"rank_global", own.place}, {"score", own.score}, {"global_delta", 0}};
}

/// The board that a call names; without a name it is that of all.
std::string Asked(const BackendCall& call, std::string_view id) {
  const std::string global = Leaderboards::GlobalBoard();
  if (id.empty() || id == "null" || id == global) return global;
  if (!Leagues::IsKnown(call.database, id)) {
    throw BackendError(-11002, "E_NO_LEADERBOARD", "There is no such leaderboard");
  }
  Leagues::GoOn(call.database, call.now);
  return std::string(id);
}

/// So many places behind the first `skipped` ones, as far as there are any.
BackendJson RowsOf(Database& database, std::string_view board, int64_t skipped, int64_t count) {
  BackendJson list = BackendJson::array();
  Rows rows = database.Query(
      "SELECT player, score FROM board_scores WHERE board = ? ORDER BY score DESC, rowid LIMIT ? OFFSET ?", board,
      count, skipped);
  while (rows.Next()) {
    list.push_back({{"rank", skipped + std::ssize(list) + 1},
                    {"score", rows.Real(1)},
                    {"delta", 0},
                    {"global_delta", 0},
                    {"user",
                     {{"attribs", Players::Attributes(database, rows.Int(0))},
                      {"profile_scores", Players::Scores(database, rows.Int(0))}}}});
  }
  return list;
}

/// How many rows the call asks for under this name.
int64_t Count(const BackendCall& call, std::string_view name, int64_t otherwise) {
  return std::clamp<int64_t>(call.Number(name, otherwise), 0, kMostRows);
}

BackendJson Entry(const BackendCall& call) {
  const int64_t player = Players::Of(call);
  return Leaderboards::Entry(call.database, Asked(call, call.places[2]), player);
}

BackendJson Page(const BackendCall& call) {
  const int64_t player = Players::Of(call);
  const std::string board = Asked(call, call.Field("lb_id"));
  const Standing own = StandingOf(call.database, board, player);
  const int64_t start = std::max<int64_t>(call.Number("start", 0), 0);
  return {{"leaderboards",
           {{"score",
             {{"you", Own(own)},
              {"global", RowsOf(call.database, board, start, Count(call, "limit", kMostRows))},
              {"total_entries", own.players}}}}}};
}

BackendJson Nearby(const BackendCall& call) {
  const int64_t player = Players::Of(call);
  const std::string board = Asked(call, call.places[2]);
  const Standing own = StandingOf(call.database, board, player);
  const int64_t limit = Count(call, "limit", 5), higher = Count(call, "higher", limit / 2);
  const int64_t lower = Count(call, "lower", std::max<int64_t>(limit - 1 - higher, 0));
  const int64_t before = own.place ? own.place - 1 : own.players;  // without a place he comes last
  const int64_t first = std::max<int64_t>(before - higher, 0);
  return {{"leaderboards",
           {{"score",
             {{"you", Own(own)},
              {"global", RowsOf(call.database, board, first, before + 1 + lower - first)},
              {"top", RowsOf(call.database, board, 0, Count(call, "top", 10))},
              {"total_entries", own.players}}}}}};
}

const BackendService s_leaderboards(
    [](Database& database) {
      database.Run(
          "CREATE TABLE IF NOT EXISTS board_scores (board TEXT, player INTEGER, score REAL, PRIMARY KEY (board, "
          "player))");
      database.Run("CREATE INDEX IF NOT EXISTS best_scores ON board_scores (board, score DESC)");
    },
    {{"GET leaderboards/user/{mode}/{id}", &Page},
     {"GET leaderboards/user/{mode}/{id}/{board}/entry", &Entry},
     {"GET leaderboards/user/{mode}/{id}/{board}/nearby", &Nearby}});

}  // namespace

std::string Leaderboards::GlobalBoard() {
  const auto settings = ContentFiles::Read("HalvaneGamesData/backend.json");
  return BackendJson::parse(settings.value_or("{}")).value("globalLeaderboard", "");
}

void Leaderboards::AddPoints(Database& database, std::string_view board, int64_t player, double points) {
  database.Run(
      "INSERT INTO board_scores VALUES (?, ?, ?) ON CONFLICT (board, player) DO UPDATE SET score = score + "
      "excluded.score",
      board, player, points);
}

BackendJson Leaderboards::Entry(Database& database, std::string_view board, int64_t player) {
  const Standing own = StandingOf(database, board, player);
  return {{"you", Own(own)}, {"total_entries", own.players}};
}
