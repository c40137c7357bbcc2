#include "engine/animation/limb.h"

namespace {

glm::vec3 Square(const glm::vec3& direction) {
  return glm::normalize(std::abs(direction.x) < 0.7f ? glm::cross(direction, glm::vec3(1, 0, 0))
                                                     : glm::cross(direction, glm::vec3(0, 1, 0)));
}

}  // namespace

LimbBend BendLimb(const glm::vec3& root, const glm::vec3& target, float upper, float lower, const glm::vec3& pole) {
  const glm::vec3 way = target - root;
  const float wanted = glm::length(way);
  const glm::vec3 along = wanted > 1e-5f ? way / wanted : glm::vec3(0, -1, 0);
  // Never quite straight, or the joint would flip from one side to the other.
  const float distance = std::clamp(wanted, std::abs(upper - lower) + 0.02f, upper + lower - 0.004f);
  glm::vec3 side = pole - along * glm::dot(pole, along);
  side = glm::length(side) > 1e-5f ? glm::normalize(side) : Square(along);
  const float cosine = (upper * upper + distance * distance - lower * lower) / (2 * upper * distance);
  const float sine = std::sqrt(std::max(0.0f, 1 - cosine * cosine));
  return {root + upper * (along * cosine + side * sine), root + along * distance, along, side};
}

glm::quat TurnBetween(const glm::vec3& from, const glm::vec3& to) {
  const float lengths = std::sqrt(glm::dot(from, from) * glm::dot(to, to));
  if (lengths < 1e-10f) return glm::quat(1, 0, 0, 0);
  const float real = lengths + glm::dot(from, to);
  if (real < 1e-6f * lengths) return glm::angleAxis(glm::pi<float>(), Square(glm::normalize(from)));
  return glm::normalize(glm::quat(real, glm::cross(from, to)));
}
