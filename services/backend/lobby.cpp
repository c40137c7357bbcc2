// Finds opponents.
#include <algorithm>
#include <nlohmann/json.hpp>
#include <random>

#include "services/backend/players.h"
#include "services/backend/rivals.h"

namespace {

struct Opponent {
  int64_t player;
  std::string name;
  double distance;  ///< between his score and the player's
};

/// The others, the nearest first. The game can name only those who have a user name. Of very many it looks at those who
/// joined in a row, anywhere: to sort 100,000 for each search would hold up all other calls.
std::vector<Opponent> Opponents(const BackendCall& call, int64_t player) {
  constexpr int kEnough = 2000;
  Rows start = call.database.Query("SELECT abs(random() % max(1, max(id) - ? + 1)) FROM players", kEnough);
  start.Next();
  std::vector<Opponent> opponents;
  Rows rows = call.database.Query(
      "SELECT a.player, a.value, abs(coalesce(theirs.score, 0) - coalesce(his.score, 0)) AS distance FROM "
      "(SELECT id FROM players WHERE id > ?3 ORDER BY id LIMIT ?4) JOIN player_attributes a ON a.player = id AND "
      "a.name = 'username' LEFT JOIN player_scores theirs ON theirs.player = id AND theirs.name = ?2 LEFT JOIN "
      "player_scores his ON his.player = ?1 AND his.name = ?2 WHERE id != ?1 ORDER BY distance, random()",
      player, call.Field("compare"), start.Int(0), kEnough);
  while (rows.Next()) opponents.push_back({rows.Int(0), rows.Text(1), rows.Real(2)});
  return opponents;
}

/// How many of them are near enough to draw from: not farther than "delta", or else "epsilon". When these are too few,
/// as for a player whose level the game doesn't tell, the nearest count, so that he doesn't always meet the same ones.
size_t CountNear(const BackendCall& call, const std::vector<Opponent>& opponents, size_t limit) {
  constexpr size_t kFewest = 20;
  for (const char* field : {"delta", "epsilon"}) {
    const double farthest = call.Real(field, 0);
    const auto near = std::ranges::count_if(opponents, [&](const Opponent& o) { return o.distance <= farthest; });
    if (static_cast<size_t>(near) >= limit) return static_cast<size_t>(near);
  }
  return std::min(std::max(kFewest, limit), opponents.size());
}

BackendJson FindAtRandom(const BackendCall& call) {
  const int64_t player = Players::Of(call);
  Rivals::Enter(call.database, call.now);

  const auto limit = static_cast<size_t>(std::clamp<int64_t>(call.Number("limit", 10), 0, 100));
  std::vector<Opponent> opponents = Opponents(call, player);
  opponents.resize(CountNear(call, opponents, limit));
  std::ranges::shuffle(opponents, std::mt19937(std::random_device()()));
  opponents.resize(std::min(opponents.size(), limit));

  BackendJson data = BackendJson::array();
  for (const Opponent& opponent : opponents) {
    BackendJson entry = {{"mode", "username"}, {"id", opponent.name}};
    entry.update(Players::Attributes(call.database, opponent.player));
    entry["profile_scores"] = Players::Scores(call.database, opponent.player);
    data.push_back(std::move(entry));
  }
  return {{"random", {{"data", std::move(data)}}}};
}

const BackendService s_lobby({{"GET lobby/{mode}/{id}/random", &FindAtRandom}});

}  // namespace
