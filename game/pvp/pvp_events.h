#pragma once
#include "game/pvp/opponent_search.h"
#include "game/state/globals_analytics.h"

/// What analytics hear of the leagues. Main thread only.
namespace PvPEvents {

/// The player has paid for opponents; for the first ones or for others. `details` stand before the word "Sink".
void SendSearch(const OpponentSearch::Bill& bill, Globals::QVAParameters details = {});
/// Off to the arena, with the series that `PvPController` has.
void SendStart();

}  // namespace PvPEvents
