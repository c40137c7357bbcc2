#pragma once
#include <glm/gtc/quaternion.hpp>
#include <glm/vec3.hpp>

/// An arm or a leg: two bones from `root` over a joint that bends, to an end that shall be at `target`.
struct LimbBend {
  glm::vec3 joint;
  glm::vec3 end;    // the target, or the next point that the limb reaches
  glm::vec3 along;  // from root to end, length 1
  glm::vec3 side;   // where the joint points, square to it
};
/// `pole` is the side to which the joint points; it need not be square to the limb.
LimbBend BendLimb(const glm::vec3& root, const glm::vec3& target, float upper, float lower, const glm::vec3& pole);

/// The shortest turn that brings one direction to another; neither needs a length of 1.
glm::quat TurnBetween(const glm::vec3& from, const glm::vec3& to);
