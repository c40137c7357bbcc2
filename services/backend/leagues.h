#pragma once
#include "services/backend/backend.h"

/// The leagues in which players fight for points, for all services that know them. Times are in seconds since 1970.
namespace Leagues {

// Lists of those that run now or are to come, with this player's place in each; player 0 has none.
BackendJson Running(Database& database, int64_t now, int64_t player);
BackendJson Future(Database& database, int64_t now, int64_t player);

bool IsKnown(Database& database, std::string_view id);
bool IsRunning(Database& database, std::string_view id, int64_t now);
/// What has happened since the last call: rivals have won points, and whoever has some in a league that has ended gets
/// a message.
void GoOn(Database& database, int64_t now);
/// That message, with his place in the league.
BackendJson EndFor(Database& database, const std::string& id, int64_t player, int64_t now);

}  // namespace Leagues
