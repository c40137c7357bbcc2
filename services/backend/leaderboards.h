#pragma once
#include "services/backend/backend.h"

namespace Leaderboards {

/// The board on which all fights without a league count, by the id that the game knows.
std::string GlobalBoard();

/// Points for a player on a board; that of a league has the league's id.
void AddPoints(Database& database, std::string_view board, int64_t player, double points);

/// "you" with a player's place and points, empty when he has none, and "total_entries".
BackendJson Entry(Database& database, std::string_view board, int64_t player);

}  // namespace Leaderboards
