#pragma once
#include "services/backend/backend.h"

namespace Leaderboards {

/// Points for a player on the board of a league, which has the league's id.
void AddPoints(Database& database, std::string_view board, int64_t player, double points);

}  // namespace Leaderboards
