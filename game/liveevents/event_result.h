#pragma once
#include <functional>
#include <optional>

#include "game/arena/fight_dues.h"
#include "game/state/purse/reward_box.h"
#include "game/state/purse/user_level.h"

/// What a fight of a live event brings when the player leaves the arena. Health, score, streak and the boxes of
/// milestones are settled at once, with one write to the save, so nothing is lost when the game ends then. The result
/// screen shows from here what has happened, and gives the experience. Main thread only.
class EventResult {
 public:
  static EventResult& Instance();

  /// The player leaves the arena. `FightAnalysisData` says who has won; the event and the robot are those that he has
  /// selected. With `isFightEnd` false he has given up.
  void FightEnded(bool isFightEnd = true);

  /// The last fight. The event itself knows the score that it has brought, and counts on already.
  struct Outcome {
    bool isWon = false;
    std::optional<RewardBox> box;  ///< what he got for the milestones that he has reached
    // Before the fight.
    int milestone = 0;  ///< the number of the one that was next, or -1
    int winStreak = 0;
    float multiplier = 1;
    int fightsPlayed = 0;
  };
  const Outcome& Last() const { return m_last; }

  /// The screen is shown for the first time after the fight.
  bool IsNew() { return m_dues.Amount(kExperience) > 0; }
  /// The menu's way to award experience also shows a new level. Only the first call after a fight does anything.
  void GiveExperience(const UserLevel::AwardXp& award);

 private:
  EventResult();

  static constexpr const char* kExperience = "experience";  ///< its category
  FightDues m_dues;
  Outcome m_last;
};
