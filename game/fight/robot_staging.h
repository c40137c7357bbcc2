#pragma once
#include <glm/gtc/quaternion.hpp>
#include <string_view>

#include "game/state/game_enums.h"

/// What single robots need in their big moves, where the usual staging would put them through ropes or opponent. Robots
/// are known by the names of their models.
namespace RobotStaging {

struct Pose {
  glm::vec3 position{0};
  glm::quat rotation{1, 0, 0, 0};
};

/// Where the attacker stands, from the poses of both robots at their intros.
Pose ForSpecialMove(std::string_view robot, CharacterState move, ePlayerType side, const Pose& own, const Pose& other);

struct Finisher {
  Pose pose;
  /// How far away the other robot stands, as a part of the distance at which the move hits.
  float distance = 0.95f;
};
Finisher ForRipOff(std::string_view robot, ePlayerType side, const Pose& own, const Pose& other);

/// How two robots that stand so must move together for both to be inside the ropes. Attacker and victim of a move that
/// was made for a larger ring keep their distance.
glm::vec3 WayIntoRing(const glm::vec3& one, const glm::vec3& other);

/// Its body passes through the one that it tears apart.
bool IsThinInRipOff(std::string_view robot);
/// It has the ring for itself when it wins.
bool HidesLoser(std::string_view robot);
/// Some of its long clips carry it on their own.
bool HasOwnWays(std::string_view robot);

}  // namespace RobotStaging
