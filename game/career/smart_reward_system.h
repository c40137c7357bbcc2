#pragma once
#include <array>
#include <string>
#include <vector>

/// Chooses the robot when a reward brings a robot's cores: the longer somebody has played, and the longer he was away,
/// the better his chances for a strong one. Crafting lists all robots that it can choose. Main thread only.
class SmartRewardSystem {
 public:
  static constexpr int MAX_GROUPS = 6;
  static const SmartRewardSystem& Instance();

  std::string GetRobotCoreName() const;

  // The two parts of the score.
  int GetTotalDurationGamePlayWeightedScore() const;
  int GetDurationSinceLastLoginWeightedScore() const;

  struct RewardProbInfo {
    int m_iScore = 0;                            ///< the row is for scores above it
    std::array<int, MAX_GROUPS> m_arrGrpProb{};  ///< percent; each contains those before it
  };
  std::vector<RewardProbInfo> m_listSRSInfo;  ///< from the highest score on
  /// The first row below the score, else the first of all.
  const RewardProbInfo& GetRewardProbInfo(int iScore) const;

  std::vector<std::string> m_listRobots;  ///< all of them, from the weakest group on

 private:
  SmartRewardSystem();

  // Points for each hour.
  int m_iTotalGamplayDurFactor = 4;
  int m_iDurSinceLastLoginFactor = 5;
  std::array<std::vector<std::string>, MAX_GROUPS> m_listGrpRobots;
};
