#pragma once
#include "game/pvp/opponent_search.h"

/// What the screens before a series of the leagues have in common.
namespace SeriesCalls {

/// Asks for opponents, or tells the player what he lacks. What comes of it is heard by `OpponentSearch::OnEnded`.
void FindOpponents(OpponentSearch::Kind kind);
/// For screens that show them: when there are none, because the game was left meanwhile, it opens the line-up.
bool HasOpponents();
/// On the way back to the line-up, where those that were found are gone.
void AskToDropOpponents();

}  // namespace SeriesCalls
