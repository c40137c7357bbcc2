#include "engine/physics/collider.h"

#include "engine/core/members.h"
#include "engine/core/object.h"
#include "engine/physics/physics_world.h"

namespace {

constexpr float kThinnest = 0.001f;  // metres: flat and line-like shapes get this much, or nothing could touch them

const RegisterComponent<CapsuleCollider> s_capsule;
const RegisterComponent<BoxCollider> s_box;

}  // namespace

void Collider::Enabled() { PhysicsWorld::Get().Add(*this); }
void Collider::Disabled() { PhysicsWorld::Get().Remove(*this); }

void CapsuleCollider::Describe(Members& members) { members("center", center)("radius", radius)("height", height); }

Collider::Shape CapsuleCollider::ScaledShape(const glm::vec3& scale) const {
  const glm::vec3 size = glm::abs(scale);
  const float scaledRadius = std::max(radius * std::max(size.x, size.z), kThinnest);
  return {{0, std::max(height * size.y / 2 - scaledRadius, 0.0f), 0}, scaledRadius, true};
}

void BoxCollider::Describe(Members& members) { members("center", center)("size", size); }

void BoxCollider::FitTo(const glm::vec3& lowest, const glm::vec3& highest) {
  center = (lowest + highest) / 2.0f;
  size = highest - lowest;
}

Collider::Shape BoxCollider::ScaledShape(const glm::vec3& scale) const {
  const glm::vec3 half = glm::abs(size * scale) / 2.0f;
  return {glm::max(half, glm::vec3(kThinnest)), 0, half != glm::vec3(0)};
}
