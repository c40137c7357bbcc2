#pragma once
#include <glm/gtc/quaternion.hpp>

// Angles are in degrees, about the axes x, y and z. They are applied in the order z, x, y.
glm::quat FromAngles(const glm::vec3& degrees);
/// Each angle lies in 0 to 360.
glm::vec3 ToAngles(const glm::quat& rotation);
/// The rotation that turns +z to `forward` and +y as near to `up` as it can.
glm::quat LookRotation(const glm::vec3& forward, const glm::vec3& up = {0, 1, 0});
