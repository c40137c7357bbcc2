#include "game/fight/fight_states.h"

#include <array>
#include <string>

#include "engine/core/text.h"

CharacterState FightStates::GetReactionState(CharacterState action) {
  if (IsAction(action)) return static_cast<CharacterState>(static_cast<int>(action) + 20);
  switch (action) {
    case SpecialMove1:
      return SpecialMove1Reaction;
    case SpecialMove2:
      return SpecialMove2Reaction;
    case SpecialMove3:
      return SpecialMove3Reaction;
    case RipOff:
      return RipOffReaction;
    default:
      return None;
  }
}

std::string_view FightStates::CommonClipName(CharacterState state) {
  // Clips are called like their states, in lower case.
  static const auto names = [] {
    std::array<std::string, static_cast<size_t>(Intro)> all;
    for (size_t i = 1; i < all.size(); ++i) {
      all[i] = ToLower(NameOf(static_cast<CharacterState>(i)));
    }
    return all;
  }();
  const auto index = static_cast<size_t>(state);
  return index < names.size() ? std::string_view(names[index]) : std::string_view();
}
