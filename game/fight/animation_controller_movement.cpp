// Where the robot stands, and how far ropes and opponent let it go.
#include "engine/animation/clip_player.h"
#include "engine/core/clock.h"
#include "engine/core/layers.h"
#include "engine/physics/collider.h"
#include "engine/physics/physics.h"
#include "game/fight/animation_controller.h"
#include "game/fight/animation_controller_observer.h"
#include "game/fight/game_camera.h"
#include "game/fight/robot_staging.h"
#include "game/robots/model/root_motion_computer.h"
#include "game/state/labels/globals_text.h"
#include "game/state/table_lines.h"
#include "game/state/utility_scene.h"

using namespace FightStates;

namespace {

constexpr float kCapsuleHeight = 2.4f;
constexpr float kDashBackTime = 1.0f / 6;  // seconds
constexpr float kLookBehind = 0.5f;        // metres, for robots that walk or are driven backwards

bool ContainsIgnoringCase(std::string_view text, std::string_view piece) {
  return Globals::ToLower(text).find(Globals::ToLower(piece)) != std::string::npos;
}

}  // namespace

// ---- Steps. They are in the robot's own axes. ----

void AnimationController::LateUpdate() {
  if (!rootMotionComputer) return;
  glm::vec3 step = TakeDashBack();
  if (rootMotionComputer->IsEnabled()) step += rootMotionComputer->deltaPosition();
  const bool isFree = Is(Win) && PassesThroughRopes();
  if (!isFree && IsStopped(step)) {
    if (observer) observer->Collided();
    return;
  }
  if (step != glm::vec3(0) && MayStepTo(object->ToWorld(step))) object->SetPosition(object->ToWorld(step));
}

/// The push at the start of some states, or the one that the other robot could not take.
glm::vec3 AnimationController::TakeDashBack() {
  const float time = ClipTime();
  if (dashBackRate > 0 && time > 0 && time < kDashBackTime) dashBackValue = {0, 0, -Time::Frame() * dashBackRate};
  return std::exchange(dashBackValue, glm::vec3(0));
}

/// On this way, or in this direction within so many metres.
bool AnimationController::RunsInto(std::string_view layer, float radius, const glm::vec3& way, float least) const {
  const glm::vec3 toEnd(0, kCapsuleHeight / 2, 0);
  return Physics::CapsuleCast(object->Position() - toEnd, object->Position() + toEnd, radius, way,
                              std::max(least, glm::length(way)), Layers::Mask(layer), object);
}

/// Takes the way forward or back out of a step that would run into something. True: the rest would, too.
bool AnimationController::IsStopped(glm::vec3& step) {
  const auto meets = [this, &step](std::string_view layer, float radius, float least) {
    return RunsInto(layer, radius, object->ToWorld(step) - object->Position(), least);
  };
  bool isStopped = false;
  const auto meetsOpponent = [&] { return meets("CharacterCapsule", CapsuleRadius(), 0); };
  if (!IsWayBackIntoReach(object->ToWorld(step)) && meetsOpponent()) {
    step.z = 0;
    isStopped = meetsOpponent();
  }
  const bool goesBackwards = Is(Backward, DashBackward, BackwardBlock) || IsInBlockReaction();
  const auto meetsRopes = [&] { return meets("Ring", defaultCapsuleRadius, goesBackwards ? kLookBehind : 0); };
  if (meetsRopes()) {
    const bool isDriven = IsInBlockReaction() || IsInReaction() || IsInSpecialMoveReaction();
    if (isDriven && opponentAnimController) opponentAnimController->dashBackValue = {0, 0, step.z};
    step.z = 0;
    isStopped |= meetsRopes();
  }
  return isStopped;
}

bool AnimationController::MayStepTo(const glm::vec3& place) const {
  if (!opponent) return true;
  const float distance = glm::distance(place, opponent->Position());
  return (distance > LeastDistance() && distance < MAX_DISTANCE_BETWEEN_ROBOTS) || IsWayBackIntoReach(place);
}

/// Robots that stand too near to each other or too far apart, like after an exchange, must be able to change that.
bool AnimationController::IsWayBackIntoReach(const glm::vec3& place) const {
  if (!opponent) return false;
  const float now = DistanceToOpponent();
  const float then = glm::distance(place, opponent->Position());
  return (now <= LeastDistance() && then > now) || (now >= MAX_DISTANCE_BETWEEN_ROBOTS && then < now);
}

float AnimationController::LeastDistance() const { return CapsuleRadius() + opponentAnimController->CapsuleRadius(); }

float AnimationController::CapsuleRadius() const {
  const auto* capsule = object->Get<CapsuleCollider>();
  return capsule ? capsule->radius : 0;
}

bool AnimationController::PassesThroughRopes() const { return object->Name().find("zerog") != std::string::npos; }

// ---- Places ----

void AnimationController::TakePose(const glm::vec3& position, const glm::quat& rotation) {
  object->SetPosition(position);
  object->SetRotation(rotation);
}

void AnimationController::PlaceOpponentAhead(float distance) {
  const glm::vec3 place = object->Position() + object->Forward() * distance;
  const glm::vec3 inwards = RobotStaging::WayIntoRing(object->Position(), place);
  object->SetPosition(object->Position() + inwards);
  opponent->SetPosition({place.x + inwards.x, opponent->Position().y, place.z + inwards.z});
}

void AnimationController::ResetPosition() {
  for (AnimationController* robot : {this, opponentAnimController.Get()}) {
    if (!robot || !robot->InitialTransform) continue;
    const glm::vec3 start = robot->InitialTransform->Position();
    robot->TakePose({start.x, robot->object->Position().y, start.z}, robot->InitialTransform->Rotation());
  }
  if (!m_objGameCamera) return;
  m_objGameCamera->Init();
  m_objGameCamera->Snap();
}

void AnimationController::InitRobotVerticalPosition(Object* robot) {
  const std::string& name = robot->Name();
  const std::string key =
      name.find("custom_robot") != std::string::npos ? "CustomRobot" : name.substr(name.rfind('_') + 1);
  bool isPlaced = false;
  ReadTable("robot_info/RobotsPosRot.txt", [&](const TableLine& line) {
    const std::string& what = line.Text(0);
    if (isPlaced || !ContainsIgnoringCase(what, key) || !ContainsIgnoringCase(what, "Vpos")) return;
    robot->SetLocalPosition(robot->LocalPosition() + glm::vec3(line.Float(1), line.Float(2), line.Float(3)));
    isPlaced = true;
  });
}

void AnimationController::ClearPositionCurves(Object* robot) {
  const ClipPlayer* player = robot->Get<ClipPlayer>();
  if (!player) return;
  // Two robots carry themselves in their own moves.
  const bool keepsOwn =
      ContainsIgnoringCase(robot->Name(), "zozav") || ContainsIgnoringCase(robot->Name(), "ashkegold");
  for (const ClipState* clip : player->States()) {
    if (keepsOwn && clip->name.find("reaction") == std::string::npos) continue;
    Utility::ClearPositionCurveRecursively(robot, "", *clip->GetClip());
  }
}
