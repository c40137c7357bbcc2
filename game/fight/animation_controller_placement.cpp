// Robots that are placed anew: not too near to each other, nor in the ropes.
#include "game/fight/animation_controller.h"
#include "game/fight/game_camera.h"
#include "game/fight/tag_team_controller.h"

using namespace FightStates;

namespace {

constexpr float kApart = 1.5f;  // metres, at least

glm::vec3 AtHeightOf(const Object& robot, const glm::vec3& place) { return {place.x, robot.Position().y, place.z}; }

}  // namespace

bool AnimationController::InDistance(glm::vec3& way) const {
  way = object->Position() - opponent->Position();
  way.y = 0;
  return glm::length(way) < kApart;
}

void AnimationController::EnsureMPDistance(const glm::vec3& place) {
  glm::vec3 way{0};
  if (m_ePlayerType != ePlayerType::USER_ROBOT || !opponent || !InDistance(way)) return;
  const glm::vec3 step = kApart * (glm::length(way) > 0 ? glm::normalize(way) : -object->Forward());
  const bool isOtherStanding = opponentAnimController->GetState() == Stance;
  const bool comesNearer = Is(Forward, DashForward, ForwardBlock);
  if (isOtherStanding && (comesNearer || (Is(Stance) && lastState != Stance))) {
    object->SetPosition(AtHeightOf(*object, opponent->Position() + step));
  } else if (comesNearer) {
    object->SetPosition(place);
    opponent->SetPosition(AtHeightOf(*opponent, place - step));
  } else {
    return;
  }
  lastState = state;
}

bool AnimationController::WillCollideRing() const {
  return RunsInto("Ring", defaultCapsuleRadius, object->Forward() * -1.5f * TagTeamController::MinimunSafeDistance);
}

void AnimationController::RePositionForRingCollision() {
  constexpr float kSafe = TagTeamController::MinimunSafeDistance;
  TakePose(AtHeightOf(*object, opponent->Position() + kSafe * opponent->Forward()), myRot);
  if (!WillCollideRing()) return;
  object->SetPosition(object->Position() + kSafe * object->Forward());
  PlaceOpponentAhead(kSafe);
  opponent->SetRotation(opponentAnimController->myRot);
  if (m_objGameCamera) m_objGameCamera->Snap();
}
