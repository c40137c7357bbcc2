#pragma once
#include <string>
#include <utility>
#include <vector>

#include "engine/core/event.h"
#include "game/arena/fight_modifiers.h"

/// What a fight asks of the modes that stand above it. They put their own answers in place before `main`, as
/// game/state/upper_game.h tells; without them the answers are those that stand here. Main thread only.
namespace UpperArena {

/// How a fight of a challenge differs from others.
struct ChallengeFight {
  // Factors of the damage that each side takes.
  float easeOfPlayer = 1;
  float easeOfOpponent = 1;
  std::vector<std::pair<Ch_FtMod_Const, float>> modifiers;  ///< in their order: later ones win
};
/// The fight that the player has chosen, or null.
inline const ChallengeFight* (*GetChallengeFight)() = []() -> const ChallengeFight* { return nullptr; };

/// With which boost the opponent comes into the current fight of the career or of its ladder.
inline eTappableBuff (*GetOpponentBoost)() = [] { return eTappableBuff::INVALID; };

/// How much more damage the opponent takes in one fight because the player has watched an advertisement. Asking uses it
/// up.
inline float (*TakeBoughtDamage)() = [] { return 0.0f; };

/// In a fight against another player: the names of the player and of the opponent.
inline std::pair<std::string, std::string> (*GetNamesOfPlayers)() = [] {
  return std::pair<std::string, std::string>();
};

// ---- The end of a fight ----

/// Fights in a tier's tournament.
inline int (*GetTotalFights)(int tier) = [](int) { return 0; };
/// The arena in which the victory over a tier is celebrated when its last fight was in this one.
inline std::string (*GetVictoryArena)(const std::string& arena) = [](const std::string& arena) { return arena; };
/// Takes the fight into the reward's summary and the report that the result screen shows.
inline void (*RecordFight)(bool isWon) = [](bool) {};
/// Takes it into the statistics of the player's life. The won last fight of a tier is not among them.
inline void (*CountFight)(bool isWon) = [](bool) {};
/// The player goes on from a fight of the career to the screen of its rewards.
inline void (*LeaveForRewards)() = [] {};
/// After a lost fight the player wants to try it again, or not: "Rematch:2", "No_Thanks:1". For analytics.
inline void (*NoteRetryAnswer)(const std::string& answer) = [](const std::string&) {};
/// A fight of teams, live events or the league is over: the mode sees to what is its own.
inline void (*FightOfModeEnded)(eGameModes mode, bool isWon) = [](eGameModes, bool) {};
/// Once for each fight, when it is recorded.
constinit inline Event<> OnFightCompletion;

/// The health with which the player's robot goes into a fight of a live event.
inline float (*GetHealthInLiveEvent)(float maxHealth) = [](float maxHealth) { return maxHealth; };

}  // namespace UpperArena
