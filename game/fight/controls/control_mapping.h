#pragma once
#include <map>
#include <string>

#include "game/state/game_enums.h"

/// Which move of the robot something means that the player did, like "Right+LeftPunch".
class ControlMapping {
 public:
  /// A row is "label - state - key". One with an unknown state or an earlier row's key is left out.
  void Read(const std::string& path);
  /// `None` for a key that has no move.
  CharacterState Find(const std::string& key) const;

 private:
  std::map<std::string, CharacterState> m_moves;
};
