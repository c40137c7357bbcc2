// The boards of the leagues: each has the id of its league, and the points that players win in its fights add up there.
#include "services/backend/leaderboards.h"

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

BackendJson Entry(const BackendCall& call) {
  return Leaderboards::Entry(call.database, call.places[2], Players::Of(call));
}

BackendJson Nearby(const BackendCall& call) {
  const int64_t player = Players::Of(call);
  const std::vector<Place> board = Board(call.database, call.places[2]);
  const auto rows = [&](int64_t first, int64_t end) {
    BackendJson list = BackendJson::array();
    for (int64_t at = std::max<int64_t>(first, 0); at < std::min<int64_t>(end, std::ssize(board)); ++at) {
      const Place& place = board[static_cast<size_t>(at)];
      list.push_back({{"rank", at + 1},
                      {"score", place.score},
                      {"global_delta", 0},
                      {"user", {{"attribs", Players::Attributes(call.database, place.player)}}}});
    }
    return list;
  };
  const int64_t own = PlaceOf(board, player), limit = call.Number("limit", 5);
  const int64_t higher = call.Number("higher", limit / 2);
  const int64_t lower = call.Number("lower", std::max<int64_t>(limit - 1 - higher, 0));
  return {{"leaderboards",
           {{"score",
             {{"you", Own(board, own)},
              {"global", rows(own - higher, own + 1 + lower)},
              {"top", rows(0, call.Number("top", 10))},
              {"total_entries", board.size()}}}}}};
}

const BackendService s_leaderboards(
    [](Database& database) {
      database.Run(
          "CREATE TABLE IF NOT EXISTS board_scores (board TEXT, player INTEGER, score REAL, PRIMARY KEY (board, "
          "player))");
    },
    {{"GET leaderboards/user/{mode}/{id}/{board}/entry", &Entry},
     {"GET leaderboards/user/{mode}/{id}/{board}/nearby", &Nearby}});

}  // namespace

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
