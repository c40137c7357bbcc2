#pragma once
#include <glm/gtc/quaternion.hpp>
#include <glm/vec3.hpp>
#include <optional>

#include "engine/core/component.h"

/// Makes an object fall, roll and be pushed, together with the colliders on it and below it: torn-off arms, loose
/// bolts. A kinematic one stays where its object is put and pushes the others: robots that fight.
class RigidBody : public Component {
 public:
  float mass = 1;
  bool isKinematic = false;
  bool useGravity = true;
  /// Also stops at thin things when it is fast.
  bool isContinuous = false;
  // Metres and radians per second, in world axes. Setting them takes effect with the next fixed step.
  glm::vec3 velocity{0};
  glm::vec3 angularVelocity{0};

  /// A blow at the centre of mass, in kilograms times metres per second and world axes.
  void AddImpulse(const glm::vec3& impulse) { velocity += impulse / mass; }

  void Describe(Members& members) override;
  void Enabled() override;
  void Disabled() override;

 private:
  friend class PhysicsWorld;
  uint64_t m_turn = 0;  // in which it came
};

/// Hangs the rigid body of its object on another one, like a limb in its socket: the object's origin stays where it is
/// on the other body, and the object may swing and twist about it.
class CharacterJoint : public Component {
 public:
  Ref<RigidBody> connectedBody;
  // Degrees to each side of how both bodies stood when they were joined.
  float swingLimit = 40;
  float twistLimit = 20;

  void Describe(Members& members) override;
  void Enabled() override;
  void Disabled() override;

 private:
  friend class PhysicsWorld;
  struct Socket {
    glm::vec3 position;  // of the joint in the connected body's axes
    glm::quat rotation;
  };
  std::optional<Socket> m_socket;
  uint64_t m_turn = 0;  // in which it came
};
