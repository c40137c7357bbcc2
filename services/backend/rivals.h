#pragma once
#include "services/backend/backend.h"

/// The players of content/backend/rivals.txt, for those who have no company: they are there as opponents, and fight in
/// the leagues, too.
namespace Rivals {

/// Makes players of them, once.
void Enter(Database& database, int64_t now);
/// Gives them the points that they have won in a league which has run for so many seconds.
void FightIn(Database& database, std::string_view league, int64_t seconds);

}  // namespace Rivals
