#pragma once
#include <optional>
#include <string>
#include <vector>

/// How often each robot of the player's has won each fight of a tournament, and which rewards for that he has
/// collected. A robot has one record for all tiers: it counts by the place of the fight, and keeps the tier of its
/// first win. Tiers and fights count from 0. Main thread only.
namespace ReplaybilityInfo {

/// Fights in a record; those beyond it are not counted.
inline constexpr int kFights = 5;

/// The robot won a fight.
void ModifyRobotRecord(const std::string& aRobotName, int aTier, int aWonFIndex);
/// A new record, if there is none.
void AddNewRecord(const std::string& aRobotName, int aTier);

/// The first one it has not won; -1 when there is none.
int FightIndexNeedToWin(const std::string& aRobotName, int aTier);
int NoOfRobotsWon(const std::string& aRobotName, int aTier);
/// 0 if its first win was in another tier.
int TimesRobotWonThisFight(const std::string& aRobotName, int aTier, int aRobotIndex);
/// One of the tier's robots has won the fight.
bool HasAnybodyDefeated(int aRobotIndex, int aTier);
int NoOfFightsWonInTier(int aT);
/// With each robot of the tournament.
bool HasPlayerWonAllFightsInTier(int aTIndex);

// ---- Rewards for winning all fights of a tier with one robot, or with all of its robots ----

int NoOfRobotsNotCollectedReward();
bool HasPlayerCollectedReward(const std::string& aRobotName);
void PlayerCollectedReward(const std::string& aRobotName);
bool HasPlayerCollectedTierReward(int aTIndex);
void PlayerCollectedTierReward(int aTIndex);
// The columns of the table's line.
std::optional<std::vector<std::string>> RewardForRobot(int aTIndex, const std::string& aRobot);
std::optional<std::vector<std::string>> RewardForTier(int aTIndex);

/// For a type of robots; 0 without one.
float GetReplaybilityFactor(const std::string& robotType);

}  // namespace ReplaybilityInfo
