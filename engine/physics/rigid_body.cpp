#include "engine/physics/rigid_body.h"

#include "engine/core/members.h"
#include "engine/core/object.h"
#include "engine/physics/physics_world.h"

namespace {

const RegisterComponent<RigidBody> s_body;
const RegisterComponent<CharacterJoint> s_joint;

}  // namespace

void RigidBody::Describe(Members& members) {
  members("mass", mass)("isKinematic", isKinematic)("useGravity", useGravity)("isContinuous", isContinuous);
}
void RigidBody::Enabled() { PhysicsWorld::Get().Add(*this); }
void RigidBody::Disabled() { PhysicsWorld::Get().Remove(*this); }

void CharacterJoint::Describe(Members& members) {
  members("connectedBody", connectedBody)("swingLimit", swingLimit)("twistLimit", twistLimit);
}
void CharacterJoint::Enabled() { PhysicsWorld::Get().Add(*this); }
void CharacterJoint::Disabled() { PhysicsWorld::Get().Remove(*this); }
