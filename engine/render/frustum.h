#pragma once
#include <array>
#include <glm/mat4x4.hpp>

#include "engine/render/bounds.h"

/// The part of the world that a camera or lamp can see.
class Frustum {
 public:
  explicit Frustum(const glm::mat4& clipFromWorld) {
    const glm::mat4 rows = glm::transpose(clipFromWorld);
    for (int axis = 0; axis < 3; ++axis) {
      m_planes[static_cast<size_t>(axis) * 2] = rows[3] + rows[axis];
      m_planes[static_cast<size_t>(axis) * 2 + 1] = rows[3] - rows[axis];
    }
  }
  /// False: nothing of the box is seen. An empty box counts as seen, since it says nothing.
  bool Touches(const Bounds& box) const {
    if (box.IsEmpty()) return true;
    for (const glm::vec4& plane : m_planes) {
      const glm::vec3 normal(plane);
      const glm::vec3 farthest = glm::mix(box.low, box.high, glm::greaterThan(normal, glm::vec3(0)));
      if (glm::dot(normal, farthest) + plane.w < 0) return false;
    }
    return true;
  }

 private:
  std::array<glm::vec4, 6> m_planes;
};
