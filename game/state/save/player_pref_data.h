#pragma once
#include <string>
#include <vector>

#include "game/state/game_enums.h"
#include "game/state/robot_stats.h"
#include "game/state/save/save_keys.h"

/// The session that a player left in the middle.
namespace ContinueSession {
inline int tier = 0;
inline eGameModes gameMode = eGameModes::NONE;
inline eFreeSparringDifficulty fsdifficulty = eFreeSparringDifficulty::EASY;
}  // namespace ContinueSession

/// Saves and loads what spans several values of the save; `save_keys.h` has the names. All of it goes to the server
/// too.
namespace PlayerPrefData {

// ---- Robots ----

void SaveRobotRank(const std::string& strRobotName, int iRank);
void SaveRobotTier(const std::string& strRobotName, int eRobotTier);
/// From the plain preferences, where only old versions wrote it.
eDamageLevel LoadPlayerDamageLevel(const std::string& strRobotName);
/// In any letter case, unlike the others.
RobotStats LoadRobotStatsInfo(const std::string& strRobotName);
/// Career and earnings, and rip-offs after one that succeeded.
void SaveRobotStatsInfo(const std::string& m_strRobotName, const RobotStats& robotStats, eGameModes eMode,
                        bool bIsRipOffSucessFul);
/// `iCount` is the new number of robots, of which this is the last.
void SavetOwnedRobotsList(const std::string& strRobotName, int iCount);
std::vector<std::string> LoadOwnedRobotList();

// ---- Tickets; counts as for robots ----

void SaveTicketinRecievedList(const std::string& urlpath, int iCount);
std::vector<std::string> LoadTicketList();
void DeleteTicketinRecievedList();
void SaveFreeRobotTicket(const std::string& ticket, int iCount);
std::vector<std::string> LoadFreeRobotTicketList();
/// The first ones.
void DeleteFreeRobotTicket(int count);

// ---- Progress ----

void SaveContinueSession(int tier, eGameModes gamemode, eFreeSparringDifficulty fsDifficulty);
/// Into `ContinueSession`.
void LoadContinueSession();
void SaveAchievementData(eAchievement eAchievementNo);
bool LoadAchievementData(eAchievement eAchievementNo);
void SetAchRewardColleted(eAchievement eAchievementNo);
bool IsAchRewardColleted(eAchievement eAchievementNo);
int MultiplayerFightsWon();
void SetMultiplayerFightsWon(int count);
void SavePVPFightNo(const std::string& leagueid, int fightNo);
int GetPVPFightNo(const std::string& leagueid);

/// The version whose update the player has put off.
void SaveCurrentGameVersion(const std::string& version);
std::string GetSavedGameVersion();

}  // namespace PlayerPrefData
