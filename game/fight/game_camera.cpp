#include "game/fight/game_camera.h"

#include "engine/core/clock.h"
#include "engine/render/camera.h"

namespace {

const auto s_class = RegisterComponent<GameCamera>();

constexpr float kNearPlane = 3;
constexpr float kLeastNearPlane = 0.1f;

/// One frame of a damped spring that pulls towards something `way` off. Answers the new velocity.
glm::vec3 Pull(const glm::vec3& way, const glm::vec3& velocity, float rigidity, float damping, float maxSpeed,
               float seconds) {
  const glm::vec3 faster = seconds * (way * rigidity + velocity * (1 - damping));
  const float speed = glm::length(faster);
  return speed > maxSpeed ? faster * (maxSpeed / speed) : faster;
}

}  // namespace

void GameCamera::Describe(Members& m) {
  m("Robot1", Robot1)("Robot2", Robot2)("Theta_Deg", Theta_Deg)("Phi_Deg", Phi_Deg)("distFactor", distFactor);
  m("yOffset", yOffset)("bIsSpecificRadius", bIsSpecificRadius)("m_fSpecificRadius", m_fSpecificRadius);
  m("dMin", dMin)("dMax", dMax)("rMin", rMin)("rMax", rMax)("Rigidity", Rigidity)("Damping", Damping);
  m("OffsetRigidity", OffsetRigidity)("OffsetDamping", OffsetDamping);
  m("MaxCamSpeed", MaxCamSpeed)("MaxOffsetSpeed", MaxOffsetSpeed);
}

void GameCamera::Created() {
  Init();
  Snap();
}

void GameCamera::Init() {
  if (auto* camera = object->Get<Camera>()) camera->nearPlane = kNearPlane;
}

void GameCamera::Snap() {
  if (!Robot1 || !Robot2) return;
  LookAtPoint = Target();
  LookFrom(PlaceAround(LookAtPoint));
}

void GameCamera::LateUpdate() {
  if (!Robot1 || !Robot2) return;
  const float seconds = std::min(Time::Frame(), 1.0f);
  offVel = Pull(Target() - LookAtPoint, offVel, OffsetRigidity, OffsetDamping, MaxOffsetSpeed, seconds);
  LookAtPoint += offVel * seconds;
  const glm::vec3 place = object->Position();
  if (auto* camera = object->Get<Camera>()) {
    // What stands between the camera and the ring isn't drawn, but never the robots.
    const float room = glm::distance(place, LookAtPoint) - kNearPlane;
    camera->nearPlane = std::clamp(room, kLeastNearPlane, kNearPlane);
  }
  vel = Pull(PlaceAround(LookAtPoint) - place, vel, Rigidity, Damping, MaxCamSpeed, seconds);
  LookFrom(place + vel * seconds);
}

glm::vec3 GameCamera::Target() const {
  return glm::mix(Robot1->Position(), Robot2->Position(), distFactor) + glm::vec3(0, yOffset, 0);
}

float GameCamera::Radius(float distance) const {
  if (distance < dMin) return rMin;
  if (distance > dMax) return rMax;
  if (bIsSpecificRadius) return m_fSpecificRadius;
  return rMin + (distance - dMin) * (rMax - rMin) / (dMax - dMin);
}

glm::vec3 GameCamera::PlaceAround(const glm::vec3& point) const {
  const glm::vec3 way = Robot2->Position() - Robot1->Position();
  const float radius = Radius(glm::length(way));
  const float azimuth = std::atan2(way.z, way.x) + glm::radians(Theta_Deg);
  const float elevation = glm::radians(Phi_Deg);
  const float onFloor = radius * std::cos(elevation);
  return point + glm::vec3(onFloor * std::cos(azimuth), radius * std::sin(elevation), onFloor * std::sin(azimuth));
}

void GameCamera::LookFrom(const glm::vec3& place) {
  object->SetPosition(place);
  object->LookAt(LookAtPoint);
}
