#pragma once
#include <span>

#include "engine/core/object.h"

class RigidBody;

/// Tears a limb off: a copy of it becomes a chain of bodies that hang together at their bones, and the robot's own limb
/// is gone. `bones` are the limb's, for `RobotBones`, the first one is its root; those without a mesh stay stiff. Toes
/// come loose. None if the robot lacks the limb.
RigidBody* TearOff(const Object& robot, std::span<const char* const> bones);
