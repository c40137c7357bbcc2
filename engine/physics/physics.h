#pragma once
#include <cstdint>
#include <glm/vec3.hpp>
#include <string_view>

class Object;

/// Questions to the solid shapes of the scene, see engine/physics/collider.h. They answer for where everything stands
/// at this moment, also in the middle of a frame.
namespace Physics {

/// Moves a capsule, given by the centres of its round ends, `distance` far along `direction` and tells whether it runs
/// into a collider of these layers. The caster and what hangs below it are never in the way. What touches the capsule
/// already is only in the way of steps that go further into it, so nobody stays caught. A radius of 0 is allowed; a
/// zero direction or distance hits nothing.
bool CapsuleCast(const glm::vec3& end1, const glm::vec3& end2, float radius, const glm::vec3& direction, float distance,
                 uint32_t layers, const Object* caster = nullptr);

/// Falling bodies of one layer pass through the colliders of the other from now on. Casts are not concerned.
void LetPass(std::string_view layer, std::string_view otherLayer);

}  // namespace Physics
