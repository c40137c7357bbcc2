#pragma once
#include <array>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "game/career/career_fight.h"

/// Fights that can be repeated at will: one tier's opponents at three difficulties, its arenas, and how often the
/// player fought there. Practice has no settings: who starts it asks for those of EASY and pays nothing. Tiers count
/// from 0. Main thread only.
class FreeSparring {
 public:
  explicit FreeSparring(int tier);

  /// A new one at each call. The name is one of `GetFreesparringRobotlist`.
  std::shared_ptr<RobotInfo> GetOpponentRobot(int tier, std::string_view robotName,
                                              eFreeSparringDifficulty difficulty) const;
  int GetFightRewards(eFreeSparringDifficulty difficulty) const;
  eRipOffLevel GetAIRipOffLevel(eFreeSparringDifficulty difficulty) const;
  /// "no" for practice: it has no critical hits.
  std::string GetCriticalDamageFileName(eFreeSparringDifficulty difficulty) const;
  /// One of two, by chance.
  const std::string& GetArenaName() const;
  const std::vector<std::string>& GetFreesparringRobotlist() const { return m_RobotsNamesInThisTier; }
  int GetFightNo() const;

  static void IncrementFreeSparringFight(int tier);
  static void IncrementFreeSparringWonFight(int tier);

 private:
  struct FreeSparringData : OpponentSettings {
    int m_fFightReward = 0;  ///< coins
    eRipOffLevel m_aiRipOffLevel = eRipOffLevel::Low;
    std::string m_CriticalDamageFileName = "no";
  };
  /// Null for practice.
  const FreeSparringData* Settings(eFreeSparringDifficulty difficulty) const;

  int m_eTier;
  std::array<FreeSparringData, 3> m_settings;  // by difficulty
  std::array<std::string, 2> m_arrArena = {"abandon_factory", "abandon_factory"};
  std::vector<std::string> m_RobotsNamesInThisTier;
  std::vector<std::string> m_RobotsTypeInThisTier;  // codes of built robots by difficulty, or robots by name
};
