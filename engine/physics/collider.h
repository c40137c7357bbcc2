#pragma once
#include <glm/vec3.hpp>

#include "engine/core/component.h"

/// A solid shape on an object: a robot's body, the ring's ropes, the floor. It follows its object; below a `RigidBody`
/// it is a part of that body. Its members may change at any time.
class Collider : public Component {
 public:
  /// Relative to the object, which also scales it.
  glm::vec3 center{0};

  /// Half the extent of its straight core, and how far the surface lies outside of it.
  struct Shape {
    glm::vec3 core{0};
    float radius = 0;
    bool isSolid = true;
    bool operator==(const Shape&) const = default;
  };
  /// In metres of the world, for an object of this scale.
  virtual Shape ScaledShape(const glm::vec3& scale) const = 0;

  void Enabled() override;
  void Disabled() override;

 private:
  friend class PhysicsWorld;
  uint64_t m_turn = 0;  // in which it came
};

/// An upright capsule. With radius 0 it is a thin line, with height 0 a ball.
class CapsuleCollider : public Collider {
 public:
  float radius = 0.5f;
  float height = 2;  // with both round ends

  void Describe(Members& members) override;
  Shape ScaledShape(const glm::vec3& scale) const override;
};

/// A box. One of size 0 is not there at all.
class BoxCollider : public Collider {
 public:
  glm::vec3 size{1};

  /// Fits the box to the bounds of a mesh on the same object.
  void FitTo(const glm::vec3& lowest, const glm::vec3& highest);
  void Describe(Members& members) override;
  Shape ScaledShape(const glm::vec3& scale) const override;
};
