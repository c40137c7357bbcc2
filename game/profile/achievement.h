#pragma once
#include <array>
#include <string>
#include <vector>

#include "game/state/game_enums.h"

/// The achievements: what they ask for and pay, and which of them the player has earned. When he earns one is told in
/// achievement_rules.cpp, which answers `ShowNewAchievements`. Rewards wait until he collects them on his profile. Main
/// thread only.
class Achievement {
 public:
  struct AchivementData {
    bool isAchieved = false;
    int current_progress = 0;  ///< as `CalculateAchProgress` found it
    int max_progress = 0;
    int reward = 0;
    std::string reward_type;  ///< "Coins" or "Cash"
    bool reward_collected = false;
  };
  /// Achievements that are shown as one, from the first to the last.
  using Chain = std::vector<eAchievement>;

  static Achievement& Instance();
  /// Reads tables and save, again by itself when another save has come.
  void Init();

  static const std::vector<eAchievement>& All();
  /// Of the text with its name. With "_Disc" behind it, that of what it asks for.
  static std::string NameKey(eAchievement achievement);
  const AchivementData& Of(eAchievement achievement) const { return m_data.at(static_cast<size_t>(achievement)); }
  const std::vector<Chain>& Sequence() const { return m_sequence; }

  bool isAchieved(eAchievement eAchNo) const { return Of(eAchNo).isAchieved; }
  int NoOfAchievemntUnlocked() const;
  /// Earned, and the reward still waits.
  int NoOfUncollectedReward() const;

  /// The player has earned it. False: he had it already.
  bool UnlockLocalAchievement(eAchievement eCurrAchim);
  /// Pays the reward, unless there is none waiting. Answers whether it did.
  bool CollectReward(eAchievement achievement);
  /// How far the player has come with those that are still to be earned.
  void CalculateAchProgress();

 private:
  static constexpr auto kCount = static_cast<size_t>(eAchievement::NoOfAchievement);

  Achievement() { Init(); }
  void LoadAchData();
  void LoadAchSequence();
  void LoadAchDataFormPrefs();
  void PassFirstFights();

  std::array<AchivementData, kCount> m_data;
  std::vector<Chain> m_sequence;
};
