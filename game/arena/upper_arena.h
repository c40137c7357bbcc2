#pragma once
#include <string>
#include <utility>
#include <vector>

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

}  // namespace UpperArena
