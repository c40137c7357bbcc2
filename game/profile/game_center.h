#pragma once
#include "game/state/game_enums.h"

/// Of the games service: coins won, fights, currency spent.
NAMED_ENUM(eLeaderBoard, LEADERBOARD0, LEADERBOARD3, LEADERBOARD4)

/// Brings the player's achievements and scores to his account at the phone's games service. Achievements that he earns
/// while he is signed out get there with `SyncAchievementsWithGameCenter`. Main thread only.
namespace GameCenter {

/// Signs the player in, without a question if it can be. The service asks him at most once in each run of the game.
void InitGpgs();
bool IsUserLoggedIn();

void UnlockAchievement(eAchievement achievement);
void SubmitDatatoLeaderboard(eLeaderBoard leaderboard, int score);
/// Reports all that he has ever earned.
void SyncAchievementsWithGameCenter();

}  // namespace GameCenter
