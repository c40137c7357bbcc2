#pragma once
#include <string>
#include <string_view>
#include <vector>

/// Which robots the player meets in each tier of the career, from robot_info/tierrobots.txt. The table's last list is
/// no tier, but can be read by its number. Names of robots are taken in any letter case. Main thread only.
class RobotsNameInfoInAllTiers {
 public:
  static const RobotsNameInfoInAllTiers& Instance();
  /// The last opponent of a tier's tournament. The tournament puts its own answer in this place; without it there is no
  /// boss.
  static inline std::string (*GetBossName)(int tier) = [](int) { return std::string(); };

  int GetTierCount() const { return static_cast<int>(m_RobotsNamesInTier.size()) - 1; }
  bool IsItLastTier(int tier) const { return GetTierCount() == tier + 1; }
  /// With the boxes' prize, the third tier begins with velkanor. Empty for a list that isn't there.
  std::vector<std::string> GetRobotsList(int tier, bool withGacha = false) const;
  int GetRobotCountInTier(int tier) const { return static_cast<int>(GetRobotsList(tier).size()); }
  /// Empty when there is none.
  std::string GetRobotName(int tier, int index) const;
  bool IsItLastFight(int tier, int fight) const { return GetRobotCountInTier(tier) == fight + 1; }
  /// Of all tiers, and velkanor.
  int GetAllRobotCount() const;

  static bool IsChampionRobot(std::string_view robotName);
  static bool IsChampionRobot(int tier, std::string_view robotName);
  /// A built robot's name tells its tier. For a name that is in no list it is the tier of the player's selected robot,
  /// if he built it, else -1.
  int GetTierofGivenRobot(std::string_view robotName) const;

 private:
  RobotsNameInfoInAllTiers();
  std::vector<std::vector<std::string>> m_RobotsNamesInTier;
};
