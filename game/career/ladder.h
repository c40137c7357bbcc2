#pragma once
#include <memory>
#include <string>
#include <vector>

#include "game/career/career_fight.h"

/// The timed fights of one tier, which the player knows as time attack. They are fought in their order; how far he has
/// come is in the save. Tiers and fights count from 0, fight numbers from 1. Main thread only.
class Ladder {
 public:
  explicit Ladder(int tier);

  // ---- The current fight ----

  /// A new one at each call.
  std::shared_ptr<RobotInfo> GetOpponentRobot() const;
  int GetFightRewards() const { return Current().m_fFightReward; }
  float GetTimeLimit() const { return Current().m_fTimeLimit; }
  const std::string& GetArenaName() const { return Current().m_strArenaName; }
  const std::string& GetCriticalDamageFileName() const { return Current().m_CriticalDamageFileName; }
  eRipOffLevel GetAIRipOffLevel() const { return Current().m_aiRipOffLevel; }
  eTappableBuff GetAITappableBuff() const { return Current().m_objAITappableBuff; }
  int GetLadderFightNo() const;

  int GetMaxLadderFights() const { return static_cast<int>(m_lstLadderData.size()); }
  /// Comes with the win of that fight; see `CareerFight`.
  const std::string& GetRewardBox(int fightIndex) const { return FightAt(fightIndex).m_fRewardBox; }
  int GetFightRewards(int fightIndex) const { return FightAt(fightIndex).m_fFightReward; }
  const std::string& GetOpponentName(int fightIndex) const { return FightAt(fightIndex).m_strRobotName; }

  // ---- The player's progress on a tier's ladder ----

  /// He won the current fight. After the last one the ladder is complete, and its last fight stays the current one.
  static void IncrementLadderFight(int tier);
  static bool IsLadderCompleted(int tier);
  /// Fights won, as long as the ladder is not complete.
  static int GetLadderFightNoFinished(int tier);

  /// Seconds that a fight against the clock had before the tables said so, by the level that the player has bought.
  static int GetLadderMatchTime(int level);

 private:
  struct LadderData : CareerFight {
    std::string m_CriticalDamageFileName = "no";
  };
  /// The last one when there is no such fight.
  const LadderData& FightAt(int index) const;
  const LadderData& Current() const { return FightAt(GetLadderFightNoFinished(m_eTier)); }

  int m_eTier;
  std::vector<LadderData> m_lstLadderData;
};

/// The ladders of all tiers.
class LadderHandler {
 public:
  static const LadderHandler& Instance();

  const Ladder& Of(int tier) const;
  /// Comes with the win of that fight; see `CareerFight`.
  const std::string& GetRewardBox(int tier, int fightIndex) const { return Of(tier).GetRewardBox(fightIndex); }

 private:
  LadderHandler();
  std::vector<Ladder> m_arrLadderData;
};
