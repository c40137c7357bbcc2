#pragma once
#include <functional>

#include "game/arena/fight_dues.h"
#include "game/state/purse/user_level.h"
#include "game/tagteam/tag_ladder_info.h"

/// What a fight of the teams brings when the player leaves the arena. Coins, reward boxes and the way on the ladder are
/// settled at once; the result screen shows from here what has happened, and gives the experience. Main thread only.
class TagResult {
 public:
  static TagResult& Instance();

  /// The player leaves the arena. `FightAnalysisData` says who has won.
  void FightEnded();

  /// The last fight. The ladder's current one is already the next.
  struct Outcome {
    TagFightInfo fight;
    bool isWon = false;
    eTagReplaybilityDifficulty replay = eTagReplaybilityDifficulty::NONE;
    int coins = 0;
    bool isBoxWon = false;         ///< waits for the next checkpoint
    bool areBoxesLost = false;     ///< that waited
    bool areBoxesClaimed = false;  ///< a checkpoint is reached
    bool isLadderWon = false;      ///< with its last fight
    bool isHealthRestored = false;
    std::vector<eAchievement> achievements;  ///< that this victory has earned

    /// Of a checkpoint that was reached before: it pays nothing.
    bool IsReplay() const { return replay != eTagReplaybilityDifficulty::NONE; }
  };
  const Outcome& Last() const { return m_last; }

  /// The screen is shown for the first time after the fight.
  bool IsNew() { return m_dues.Amount(kExperience) > 0; }
  /// The menu's way to award experience also shows a new level. Only the first call after a fight does anything.
  void GiveExperience(const UserLevel::AwardXp& award);

 private:
  TagResult();
  void Lose();
  void Win();
  void ReachCheckpoint();

  static constexpr const char* kExperience = "experience";  ///< its category
  FightDues m_dues;
  Outcome m_last;
};
