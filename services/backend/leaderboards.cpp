// The boards of the leagues, each with the id of its league, and one for all fights without a league. The points that
// players win add up there.
#include "services/backend/leaderboards.h"

#include "engine/content/content_files.h"
#include "services/backend/leagues.h"
#include "services/backend/players.h"

namespace {

struct Place {
  int64_t player = 0;
  double score = 0;
};

/// The best comes first; of equals the one who was there first.
std::vector<Place> Board(Database& database, std::string_view board) {
  std::vector<Place> places;
  Rows rows =
      database.Query("SELECT player, score FROM board_scores WHERE board = ? ORDER BY score DESC, rowid", board);
  while (rows.Next()) places.push_back({rows.Int(0), rows.Real(1)});
  return places;
}

int64_t PlaceOf(const std::vector<Place>& board, int64_t player) {
  return std::ranges::find(board, player, &Place::player) - board.begin();
}

/// Without a score he has no place, and the game sees by the missing "global_delta" that he never played.
BackendJson Own(const std::vector<Place>& board, int64_t own) {
  if (own == std::ssize(board)) return BackendJson::object();
  return {{"rank_global", own + 1}, {"score", board[static_cast<size_t>(own)].score}, {"global_delta", 0}};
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

/// The places from `first` to before `end`, as far as there are any.
BackendJson RowsOf(Database& database, const std::vector<Place>& board, int64_t first, int64_t end) {
  BackendJson list = BackendJson::array();
  for (int64_t at = std::max<int64_t>(first, 0); at < std::min<int64_t>(end, std::ssize(board)); ++at) {
    const auto& [player, score] = board[static_cast<size_t>(at)];
    list.push_back({{"rank", at + 1},
                    {"score", score},
                    {"delta", 0},
                    {"global_delta", 0},
                    {"user",
                     {{"attribs", Players::Attributes(database, player)},
                      {"profile_scores", Players::Scores(database, player)}}}});
  }
  return list;
}

BackendJson Entry(const BackendCall& call) {
  const int64_t player = Players::Of(call);
  return Leaderboards::Entry(call.database, Asked(call, call.places[2]), player);
}

BackendJson Page(const BackendCall& call) {
  const int64_t player = Players::Of(call);
  const std::vector<Place> board = Board(call.database, Asked(call, call.Field("lb_id")));
  const int64_t start = std::max<int64_t>(call.Number("start", 0), 0);
  const int64_t limit = std::clamp<int64_t>(call.Number("limit", 100), 0, 100);
  return {{"leaderboards",
           {{"score",
             {{"you", Own(board, PlaceOf(board, player))},
              {"global", RowsOf(call.database, board, start, start + limit)},
              {"total_entries", board.size()}}}}}};
}

BackendJson Nearby(const BackendCall& call) {
  const int64_t player = Players::Of(call);
  const std::vector<Place> board = Board(call.database, Asked(call, call.places[2]));
  const int64_t own = PlaceOf(board, player), limit = call.Number("limit", 5);
  const int64_t higher = call.Number("higher", limit / 2);
  const int64_t lower = call.Number("lower", std::max<int64_t>(limit - 1 - higher, 0));
  return {{"leaderboards",
           {{"score",
             {{"you", Own(board, own)},
              {"global", RowsOf(call.database, board, own - higher, own + 1 + lower)},
              {"top", RowsOf(call.database, board, 0, call.Number("top", 10))},
              {"total_entries", board.size()}}}}}};
}

const BackendService s_leaderboards(
    [](Database& database) {
      database.Run(
          "CREATE TABLE IF NOT EXISTS board_scores (board TEXT, player INTEGER, score REAL, PRIMARY KEY (board, "
          "player))");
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
  const std::vector<Place> places = Board(database, board);
  return {{"you", Own(places, PlaceOf(places, player))}, {"total_entries", places.size()}};
}
