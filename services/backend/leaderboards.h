#pragma once
#include "services/backend/backend.h"

namespace Leaderboards {

/// Points for a player on the board of a league, which has the league's id.
void AddPoints(Database& database, std::string_view board, int64_t player, double points);

/// "you" with a player's place and points, empty when he has none, and "total_entries".
BackendJson Entry(Database& database, std::string_view board, int64_t player);

}  // namespace Leaderboards
