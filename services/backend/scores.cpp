// The numbers of the players: levels, wins, points.
#include <charconv>

#include "services/backend/owners.h"
#include "services/backend/players.h"

namespace {

BackendJson ScoresOf(const BackendCall& call) {
  return {{"profile_scores", Players::Scores(call.database, Players::Of(call))}};
}

/// So that no sum of them ends as infinite, which JSON can't tell.
constexpr double kHighestScore = 1e15;

/// Each field is a score with its change: "40" sets it, "+1" and "-2.5" raise and lower it.
BackendJson Change(const BackendCall& call) {
  const int64_t player = Owners::Caller(call);
  for (const auto& [name, text] : call.fields) {
    const std::string_view digits = std::string_view(text).substr(text.starts_with('+') ? 1 : 0);
    double number = 0;
    const auto [end, error] = std::from_chars(digits.data(), digits.data() + digits.size(), number);
    if (error != std::errc() || end != digits.data() + digits.size() || !std::isfinite(number)) {
      throw BackendError(-60001, "E_INVALID_SCORE", "A score is a number");
    }
    if (std::abs(number) > kHighestScore) throw BackendError(-60001, "E_INVALID_SCORE", "No score is so high");
    const bool isChange = text.starts_with('+') || text.starts_with('-');
    (isChange ? Players::ChangeScore : Players::SetScore)(call.database, player, name, number);
  }
  return ScoresOf(call);
}

const BackendService s_scores(
    [](Database& database) {
      database.Run(
          "CREATE TABLE IF NOT EXISTS player_scores (player INTEGER, name TEXT, score REAL, PRIMARY KEY (player, "
          "name))");
    },
    {{"GET scores/profile/{mode}/{id}", &ScoresOf}, {"POST scores/profile/{mode}/{id}/set", &Change}});

}  // namespace
