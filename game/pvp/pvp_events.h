#pragma once
#include "game/pvp/opponent_search.h"

/// What analytics hear of the leagues. Main thread only.
namespace PvPEvents {

/// The player has paid for opponents: the first ones, or others for so many times since he sees some.
void SendSearch(const OpponentSearch::Bill& bill, int searches = 0);
/// He takes the selected one.
void SendChoice();
/// Off to the arena, with the series that `PvPController` has.
void SendStart();

}  // namespace PvPEvents
