#include "engine/core/angles.h"

#include <algorithm>
#include <cmath>

glm::quat FromAngles(const glm::vec3& degrees) {
  const glm::vec3 radians = glm::radians(degrees);
  return glm::angleAxis(radians.y, glm::vec3(0, 1, 0)) * glm::angleAxis(radians.x, glm::vec3(1, 0, 0)) *
         glm::angleAxis(radians.z, glm::vec3(0, 0, 1));
}

glm::vec3 ToAngles(const glm::quat& rotation) {
  const glm::mat3 m = glm::mat3_cast(rotation);
  const float sinX = std::clamp(-m[2][1], -1.0f, 1.0f);
  glm::vec3 radians(std::asin(sinX), 0, 0);
  if (std::abs(sinX) < 0.99999f) {
    radians.y = std::atan2(m[2][0], m[2][2]);
    radians.z = std::atan2(m[0][1], m[1][1]);
  } else {
    radians.y = std::atan2(-m[0][2], m[0][0]);  // looking straight up or down: y and z turn the same way
  }
  glm::vec3 degrees = glm::degrees(radians);
  for (int i = 0; i < 3; ++i) {
    if (degrees[i] < 0) degrees[i] += 360;
    if (degrees[i] >= 360) degrees[i] -= 360;
  }
  return degrees;
}

glm::quat LookRotation(const glm::vec3& forward, const glm::vec3& up) {
  if (glm::dot(forward, forward) < 1e-12f) return glm::quat(1, 0, 0, 0);
  const glm::vec3 z = glm::normalize(forward);
  glm::vec3 x = glm::cross(up, z);
  if (glm::dot(x, x) < 1e-10f) x = glm::cross(std::abs(z.x) < 0.9f ? glm::vec3(1, 0, 0) : glm::vec3(0, 0, 1), z);
  x = glm::normalize(x);
  return glm::normalize(glm::quat_cast(glm::mat3(x, glm::cross(z, x), z)));
}
