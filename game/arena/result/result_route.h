#pragma once
#include <optional>
#include <string>

#include "game/state/game_enums.h"

/// Where the player goes when a fight is over.
enum class ResultRoute {
  Wait,  ///< he chooses in a window first, or his mode has led him on already
  Rewards,
  TierVictory,  ///< celebrated in the arena, then the rewards
  LiveEvent,
  Team
};

/// A screen that opens behind a loading screen.
struct ResultTarget {
  std::string screen;
  std::string scene;
  eLoadingType loading = eLoadingType::NONE;
  std::optional<eController> controller;  ///< none: the one before stays
};

/// Free sparring, ladders, tournaments, challenges, and what has no result of its own.
bool IsOfCareer(eGameModes mode);
/// `isTierWon`: it was a tier's last tournament fight.
ResultRoute RouteAfterFight(eGameModes mode, bool isWon, bool isTierWon);
/// Of the routes that lead to the menu. `tier` is how far the player has come.
ResultTarget TargetOf(ResultRoute route, eGameModes mode, int tier);
