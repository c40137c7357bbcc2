#pragma once
#include <array>
#include <optional>
#include <string_view>

#include "game/fight/animation_info.h"
#include "game/robots/aps.h"
#include "game/robots/robot_enums.h"

/// Reads the fight's tables of moves. The same line means something else for each robot: long arms reach further, and
/// fast robots are ready sooner.
namespace MoveTables {

/// What each stock robot does in its own way. Its clips and records are named "vantor_intro".
inline constexpr const char* kOwnMoves[] = {
    "intro",
    "win",
    "specialmove1",
    "specialmove1fail",
    "specialmove1reaction",
    "specialmove1blockreaction",
    "specialmove2",
    "specialmove2fail",
    "specialmove2reaction",
    "specialmove2blockreaction",
    "specialmove3",
    "specialmove3fail",
    "specialmove3reaction",
    "specialmove3blockreaction",
    "ripoff",
    "ripofffail",
    "ripoffreaction",
};

/// By state; one without a clip's name has no record.
using Moves = std::array<AnimationInfo, static_cast<size_t>(CharacterState::Last)>;

struct Fighter {
  RobotHitReachType reach = RobotHitReachType::Short;
  float speed = 0;
  float maxSpeed = APS::MaxSpeed;
};

/// The moves that all robots share: a line for each state from `None` to `Intro`, in their order. A broken line leaves
/// the earlier record.
void ReadCommonMoves(std::string_view table, const Fighter& fighter, Moves& moves);

/// The move of one robot that has this clip, or nothing. The last line that has it counts.
std::optional<AnimationInfo> FindUniqueMove(std::string_view table, std::string_view clipName, const Fighter& fighter);
/// The same for a reaction to such a move, in which nobody reaches out.
std::optional<AnimationInfo> FindUniqueReaction(std::string_view table, std::string_view clipName, float speed);

}  // namespace MoveTables
