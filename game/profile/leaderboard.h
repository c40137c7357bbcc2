#pragma once
#include "game/state/save/save_keys.h"
#include "game/state/save/saved_value.h"

/// The player's scores beside other players'. Three go to the games service, six to his friends on the social network;
/// who changes one reports it here. Main thread only.
namespace Leaderboard {

// ---- Kept here; the others are in the records that they belong to ----

/// Coins won in the career.
inline SavedValue<int> PrizeMoneyEarned(PlayerPrefData::Key_SPPrizeMoneyEarned);
/// Fights of the career.
inline SavedValue<int> OverAllFightPlay(PlayerPrefData::Key_OVERALLFIGHTPLAY);
inline SavedValue<int> AchievementPts(PlayerPrefData::Key_SPAchievementPts);
/// Coins, and a thousand for each cash. Counted when it is sent.
inline SavedValue<int> OverAllCurrencySpent(PlayerPrefData::Key_OVERALL_CURRENCYPLAY);
/// Without those that he has built.
inline SavedValue<int> RobotOwned(PlayerPrefData::Key_Stats_Total_Robot_Bought);

// ---- Changes ----

/// One fight more.
void UpdateLeaderboard_OverAllFight();
/// So many more.
void UpdateLeaderboard_PrizeMoneyEarned(int coins);
// The new value.
void UpdateLeaderboard_AchievementPts(int points);
void UpdateLeaderboard_PlayerLevel(int level);
void UpdateLeaderboard_TimePlayed(int seconds);
void UpdateLeaderboard_UpgradesInstalled(int count);
/// He has got another one.
void UpdateLeaderboard_RobotOwned();

/// Sends all that the games service shows.
void SyncLeaderboardData();

}  // namespace Leaderboard
