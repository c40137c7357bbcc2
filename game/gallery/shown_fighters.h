#pragma once
#include <string>

#include "game/state/game_enums.h"

class AnimationController;
class Object;

/// The two robots of a scene that shows a fight or parts of one without an arena's rules.
namespace ShownFighters {

/// In the words of `DescribeRobot`. It stands where the mark does, and staged moves bring it back there. None without a
/// mark or model.
AnimationController* Make(const std::string& words, ePlayerType side, Object* mark);
/// Turns them against each other, and the scene's "Game Camera" to both.
void Pair(AnimationController& player, AnimationController& opponent);

}  // namespace ShownFighters
