#include "engine/render/bounds.h"

Bounds Bounds::In(const glm::mat4& world) const {
  if (IsEmpty()) return {};
  const glm::vec3 middle = glm::vec3(world * glm::vec4(Middle(), 1));
  const glm::vec3 half = Size() * 0.5f;
  const glm::vec3 reach = glm::abs(glm::vec3(world[0])) * half.x + glm::abs(glm::vec3(world[1])) * half.y +
                          glm::abs(glm::vec3(world[2])) * half.z;
  return {middle - reach, middle + reach};
}
