/*
 * Builds the names for values that belong together and passes them to `CustomPlayerPref`, nearly
 * all marked for the server. Values of a robot stand under its name and a suffix, those of a
 * league under a stem and its id. Lists are a count and numbered entries, which `SaveLast` extends
 * and `LoadList` reads back. Nothing is kept here between calls but the fields of
 * `ContinueSession`, which `LoadContinueSession` fills from the save.
 */
#include "game/state/save/player_pref_data.h"

#include "engine/core/text.h"
#include "engine/storage/preferences.h"
#include "game/state/save/custom_player_pref.h"
#include "game/state/save/saved_enum.h"

using namespace CustomPlayerPref;

namespace {

// "Atlas" and "Rank" give "Atlas_Rank". The robot's name goes in as it is, so another letter case
// makes another entry.
std::string Of(const std::string& robotName, const char* suffix) { return robotName + "_" + suffix; }

/// Statistics are saved under names in lower case.
std::string StatsRobot(const std::string& robotName) { return ToLower(robotName); }

// Lists: a count, and an entry for each number from 1 on.

constexpr int kLongestList = 1000;  // more is a damaged count

// Writes one entry and leaves those before it alone, so the caller must count up by one each time.
// With a count of 3 the entry goes to number 3, and a skipped number would read as an empty text.
void SaveLast(const char* countKey, const char* entryKey, const std::string& entry, int count) {
  SetInt(countKey, count, true);
  SetString(entryKey + std::to_string(count), entry, true);
}

std::vector<std::string> LoadList(const char* countKey, const char* entryKey) {
  std::vector<std::string> entries;
  // A count of 0 or below gives an empty list. An entry that is missing still takes its place as
  // an empty text, so the element at index i is always number i + 1.
  const int count = std::min(GetInt(countKey), kLongestList);
  for (int i = 1; i <= count; ++i) entries.push_back(GetString(entryKey + std::to_string(i)));
  return entries;
}

std::string RewardKey(eAchievement achievement) { return NameOf(achievement) + "RewardColledted"; }

}  // namespace

void PlayerPrefData::SaveRobotRank(const std::string& strRobotName, int iRank) {
  SetInt(Of(strRobotName, KeySuffix_Rank), iRank, true);
}
void PlayerPrefData::SaveRobotTier(const std::string& strRobotName, int eRobotTier) {
  SetInt(Of(strRobotName, KeySuffix_Tier), eRobotTier, true);
}
eDamageLevel PlayerPrefData::LoadPlayerDamageLevel(const std::string& strRobotName) {
  // Goes past `CustomPlayerPref`, with the name unencrypted: a value saved by `SetInt` would not
  // be found here.
  return SavedEnum(Preferences::Shared().GetInt(Of(strRobotName, KeySuffix_DamageLevel)), eDamageLevel::Level_0);
}

RobotStats PlayerPrefData::LoadRobotStatsInfo(const std::string& strRobotName) {
  // The name is put in lower case once, for all reads. `SaveRobotStatsInfo` does the same, and the
  // two must agree or the statistics would read as 0.
  const auto read = [robot = StatsRobot(strRobotName)](const char* suffix) { return GetInt(Of(robot, suffix)); };
  RobotStats stats;
  stats.setGlobalFightsData(read(KeySuffix_RobotStatsGlobal_TotalFight), read(KeySuffix_RobotStatsGlobal_WinFight));
  stats.setLocalFightsData(read(KeySuffix_RobotStatsLocal_TotalFight), read(KeySuffix_RobotStatsLocal_WinFight));
  stats.setCareerFightsData(read(KeySuffix_RobotStatsCareer_TotalFight), read(KeySuffix_RobotStatsCareer_WinFight));
  stats.setRipOffFightsData(read(KeySuffix_RobotStats_Ripoff_Total), read(KeySuffix_RobotStats_Ripoff_Sucess));
  stats.m_totalEarning = read(KeySuffix_RobotStats_TotalEarning);
  return stats;
}

void PlayerPrefData::SaveRobotStatsInfo(const std::string& m_strRobotName, const RobotStats& robotStats,
                                        eGameModes /*eMode*/, bool bIsRipOffSucessFul) {
  const auto write = [robot = StatsRobot(m_strRobotName)](const char* suffix, int count) {
    SetInt(Of(robot, suffix), count, true);
  };
  write(KeySuffix_RobotStatsCareer_TotalFight, robotStats.m_Career_TotalFightCnt);
  write(KeySuffix_RobotStatsCareer_WinFight, robotStats.m_Career_WinFightCnt);
  // After any other fight the stored rip-off counts stay as they are, even if `robotStats` holds
  // different ones. The global and local counts are never written here.
  if (bIsRipOffSucessFul) {
    write(KeySuffix_RobotStats_Ripoff_Total, robotStats.m_RipOff_TotalCnt);
    write(KeySuffix_RobotStats_Ripoff_Sucess, robotStats.m_RipOff_SucessCnt);
  }
  write(KeySuffix_RobotStats_TotalEarning, robotStats.m_totalEarning);
}

void PlayerPrefData::SavetOwnedRobotsList(const std::string& strRobotName, int iCount) {
  SaveLast(Key_OwnedRobotsListCount, Key_OwnedRobot, strRobotName, iCount);
}
std::vector<std::string> PlayerPrefData::LoadOwnedRobotList() {
  return LoadList(Key_OwnedRobotsListCount, Key_OwnedRobot);
}

void PlayerPrefData::SaveTicketinRecievedList(const std::string& urlpath, int iCount) {
  SaveLast(key_ticketRecievedList_count, key_ticketRecievedList, urlpath, iCount);
}
std::vector<std::string> PlayerPrefData::LoadTicketList() {
  return LoadList(key_ticketRecievedList_count, key_ticketRecievedList);
}
// Only the count goes to 0. The old entries stay in the save, out of reach of `LoadList`, until
// `SaveLast` writes over their numbers again.
void PlayerPrefData::DeleteTicketinRecievedList() { SetInt(key_ticketRecievedList_count, 0, true); }

void PlayerPrefData::SaveFreeRobotTicket(const std::string& ticket, int iCount) {
  SaveLast(key_FreeRobotTicketCount, key_FreeRobotTicketList, ticket, iCount);
}
std::vector<std::string> PlayerPrefData::LoadFreeRobotTicketList() {
  return LoadList(key_FreeRobotTicketCount, key_FreeRobotTicketList);
}
void PlayerPrefData::DeleteFreeRobotTicket(int count) {
  // Read in full before the rest moves down, since the loop writes over the same numbered entries.
  const std::vector<std::string> tickets = LoadFreeRobotTicketList();
  count = std::max(0, count);
  // With five tickets and a `count` of 2, `left` is 3, and numbers 1 to 3 take the tickets at
  // index 2 to 4. A `count` beyond the end leaves 0 and the loop does nothing.
  const int left = std::max(0, static_cast<int>(tickets.size()) - count);
  for (int i = 1; i <= left; ++i) {
    SetString(key_FreeRobotTicketList + std::to_string(i), tickets[static_cast<size_t>(count + i - 1)], true);
  }
  // Numbers behind the new count keep their old texts, but are no longer read.
  SetInt(key_FreeRobotTicketCount, left, true);
}

void PlayerPrefData::SaveContinueSession(int tier, eGameModes gamemode, eFreeSparringDifficulty fsDifficulty) {
  // The modes are saved as the numbers of their enumerators, so renumbering these would change
  // what existing saves mean.
  SetInt(Key_ContinueSessionTier, tier, true);
  SetInt(Key_ContinueSessionGameMode, static_cast<int>(gamemode), true);
  SetInt(Key_ContinueSessionFSdifficulty, static_cast<int>(fsDifficulty), true);
}
void PlayerPrefData::LoadContinueSession() {
  ContinueSession::tier = GetInt(Key_ContinueSessionTier);
  ContinueSession::gameMode = SavedEnum(GetInt(Key_ContinueSessionGameMode), eGameModes::NONE);
  ContinueSession::fsdifficulty = SavedEnum(GetInt(Key_ContinueSessionFSdifficulty), eFreeSparringDifficulty::EASY);
}

// The enumerator's name is itself the name of the entry, so renaming one would lose the
// achievement for players who have it. The same holds for `RewardKey`.
void PlayerPrefData::SaveAchievementData(eAchievement eAchievementNo) { SetInt(NameOf(eAchievementNo), 1, true); }
bool PlayerPrefData::LoadAchievementData(eAchievement eAchievementNo) { return GetInt(NameOf(eAchievementNo)) != 0; }
void PlayerPrefData::SetAchRewardColleted(eAchievement eAchievementNo) { SetInt(RewardKey(eAchievementNo), 1, true); }
bool PlayerPrefData::IsAchRewardColleted(eAchievement eAchievementNo) { return GetInt(RewardKey(eAchievementNo)) != 0; }

int PlayerPrefData::MultiplayerFightsWon() { return GetInt(MULTIPLAYER_FIGHTS_WON_KEY); }
void PlayerPrefData::SetMultiplayerFightsWon(int count) { SetInt(MULTIPLAYER_FIGHTS_WON_KEY, count, true); }

void PlayerPrefData::SavePVPFightNo(const std::string& leagueid, int fightNo) {
  // One number for each league: id "12" gives "PVPFightNo_12".
  SetInt(Key_PVPFightNo + leagueid, fightNo, true);
}
int PlayerPrefData::GetPVPFightNo(const std::string& leagueid) { return GetInt(Key_PVPFightNo + leagueid); }

void PlayerPrefData::SaveCurrentGameVersion(const std::string& version) {
  SetString(KeySuffix_NormalUpdate_Version_Key, version, true);
}
std::string PlayerPrefData::GetSavedGameVersion() { return GetString(KeySuffix_NormalUpdate_Version_Key); }
