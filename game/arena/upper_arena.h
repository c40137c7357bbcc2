#pragma once
#include <string>
#include <utility>
#include <vector>

#include "game/state/game_enums.h"

/// What a fight asks of the modes that stand above it. They put their own answers in place before `main`, as
/// game/state/upper_game.h tells; without them the answers are those that stand here. Main thread only.
namespace UpperArena {

/// How a fight of a challenge differs from others.
struct ChallengeFight {
  struct Modifier {
    int code = 0;  ///< `Ch_FtMod_Const`, see fight_modifiers.h
    std::string value;
  };
  // Of the damage that each side takes.
  std::string easeOfPlayer = "1";
  std::string easeOfOpponent = "1";
  std::vector<Modifier> modifiers;
};
/// The fight that the player has chosen, or null.
inline const ChallengeFight* (*GetChallengeFight)() = []() -> const ChallengeFight* { return nullptr; };

/// The boost with which the opponent comes into the current fight of the career, or of the tier's ladder.
inline eTappableBuff (*GetOpponentBoost)(eGameModes mode) = [](eGameModes) { return eTappableBuff::INVALID; };

/// What a watched advertisement adds to the damage that the opponent takes in the next fight. Asking uses it up.
inline float (*TakeBoughtDamage)() = [] { return 0.0f; };

/// In a fight against another player: the names of the player and of the opponent.
inline std::pair<std::string, std::string> (*GetNamesOfPlayers)() = [] {
  return std::pair<std::string, std::string>();
};

}  // namespace UpperArena
