#pragma once
#include <glm/mat4x4.hpp>
#include <glm/vec3.hpp>

/// A box along the axes that holds a mesh or other things. A new one holds nothing.
struct Bounds {
  glm::vec3 low{1e30f};
  glm::vec3 high{-1e30f};

  bool IsEmpty() const { return low.x > high.x; }
  glm::vec3 Middle() const { return (low + high) * 0.5f; }
  glm::vec3 Size() const { return IsEmpty() ? glm::vec3(0) : high - low; }
  void Add(const glm::vec3& point) {
    low = glm::min(low, point);
    high = glm::max(high, point);
  }
  void Add(const Bounds& other) {
    low = glm::min(low, other.low);
    high = glm::max(high, other.high);
  }
  /// The box around this one after it was moved and turned.
  Bounds In(const glm::mat4& world) const;
};
