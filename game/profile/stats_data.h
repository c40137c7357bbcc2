#pragma once
#include "game/state/save/save_keys.h"
#include "game/state/save/saved_value.h"

/// What the player has done in all his life. Achievements go by it, and his profile shows it. All of it is in the save.
/// Main thread only.
namespace StatsData {

// ---- Fights ----

inline SavedValue<int> TotalNoOfFights(PlayerPrefData::Key_Stats_Total_No_Of_Fights);
inline SavedValue<int> TotalNoOfFightsWon(PlayerPrefData::Key_Stats_Total_No_Of_FightsWon);
/// In a row, up to now.
inline SavedValue<int> TotalNoOfSuccessiveFightsWon(PlayerPrefData::Key_Stats_Total_No_Of_SuccessiveFightsWon);
/// With a boost that he used in that fight, or in a lost one since the win before.
inline SavedValue<int> TotalNoOfFightsWonWithBuff(PlayerPrefData::Key_Stats_TotalNoOfFightsWonWithBuff);
/// Fights that ended with 100 or more points of health left, also lost ones.
inline SavedValue<int> PerfectKnockOut(PlayerPrefData::Key_Stats_Perfect_KnockOut);
inline SavedValue<int> TotalRipOffs(PlayerPrefData::Key_Stats_Total_RipOffs);
/// Seconds of the shortest won fight; 0: none yet.
float BestKnockOutTime();
// Against other players.
inline SavedValue<int> TotalNoOfFightsPlayedInMP(PlayerPrefData::Key_Stats_Total_No_Of_FightsPlayedInMP);
inline SavedValue<int> TotalNoOfFightsWonInMP(PlayerPrefData::Key_Stats_Total_No_Of_FightsWonInMP);

/// A fight of any mode is over.
void FightCompleted(bool fightWon, float fightTimeInSecs, float userHealth, bool ripOff);
/// One against another player, beside `FightCompleted`.
void MPFightCompleted(bool fightWon);

// ---- Money and goods ----

// All that ever came into the purse.
inline SavedValue<int> TotalGrindCurrencyEarnedCoin(PlayerPrefData::Key_Stats_Total_GrindCurrency_Earned);
inline SavedValue<int> TotalGrindCurrencyEarnedCash(PlayerPrefData::Key_Stats_Total_GrindCurrency_Earned_Cash);
/// Robots that he owns now, with those that he has built.
int TotalRobotBought();
/// Achievements.
inline SavedValue<int> TotalChampionshipBelts(PlayerPrefData::Key_Stats_Total_Championship_Belts);

// ---- What he has shown on the social network ----

inline SavedValue<int> TotalNoOfFbShareResultScreen(PlayerPrefData::Key_Stats_Total_No_Of_FBSHARE_RESULTSCREEN);
inline SavedValue<int> TotalNoOfbShareEnergyCore(PlayerPrefData::Key_Stats_Total_No_Of_FBSHARE_ENERGYCORE);
inline SavedValue<int> TotalNoOfbShareSnapShot(PlayerPrefData::Key_Stats_Total_No_Of_FBSHARE_ESNAP);

}  // namespace StatsData
