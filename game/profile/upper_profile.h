#pragma once
#include "engine/core/enum_names.h"

/// The scores of a player that his friends on the social network see.
NAMED_ENUM(eTolmarLeaderboardItemType, PrizeMoneyEarned, PlayerLevel, RobotsOwned, TimePlayed, AchievementPts,
           UpgradesInstalled, LocalMultiplayerFightsWon, OnlineMultiplayerFightsWon)

/// What achievements and leaderboards ask of parts of the game that stand above them. They put their own answers in
/// place before `main`, as game/state/upper_game.h tells. Main thread only.
namespace UpperProfile {

/// Robots in the roster of the teams.
inline int (*GetRosterSize)() = [] { return 0; };
/// Sends the score to the maker's social server, as long as the player is logged in to the social network.
inline void (*SubmitScore)(eTolmarLeaderboardItemType type, int score) = [](eTolmarLeaderboardItemType, int) {};

}  // namespace UpperProfile
