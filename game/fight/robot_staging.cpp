#include "game/fight/robot_staging.h"

#include "engine/scene/scenes.h"
#include "game/fight/fight_states.h"
#include "game/state/globals.h"

namespace {

using RobotStaging::Pose;

/// A place on the floor of the ring, or a step from where the robot stood at its intro.
struct Spot {
  bool isStep;
  float x;
  float z;
  void Apply(glm::vec3& position) const {
    position.x = isStep ? position.x + x : x;
    position.z = isStep ? position.z + z : z;
  }
};
constexpr Spot Step(float x, float z) { return {true, x, z}; }
constexpr Spot At(float x, float z) { return {false, x, z}; }

struct SpecialSpot {
  std::string_view robot;
  CharacterState move;
  Spot player;
  Spot opponent;
};
constexpr SpecialSpot kSpecialSpots[] = {
    {"morvath", CharacterState::SpecialMove2, Step(-2.3f, 1), Step(2.3f, -1)},
    {"morvath", CharacterState::SpecialMove3, Step(-2.3f, 1.4f), Step(2.3f, -1.4f)},
    {"chiller", CharacterState::SpecialMove2, Step(-6, 1), Step(2.7f, -1)},
    {"grenholm", CharacterState::SpecialMove3, At(0, -1.5f), At(0, -1.5f)},
    {"highvoltage", CharacterState::SpecialMove1, Step(-2.7f, -1), Step(2.7f, -1)},
    {"gemstone", CharacterState::SpecialMove3, Step(-2.7f, 1), Step(2.7f, -1)},
    {"ironchord", CharacterState::SpecialMove1, Step(-2, 2), At(-2, -0.5f)},
    {"ironchord", CharacterState::SpecialMove2, Step(-2, 2), At(-2, -0.5f)},
    {"ironchord", CharacterState::SpecialMove3, Step(-2, 2), At(-2, 1)},
};

bool IsPlayer(ePlayerType side) { return side == ePlayerType::USER_ROBOT; }

Spot GrenholmRipOffSpot() {
  static constexpr std::string_view kWideArenas[] = {"abandon_factory", "arena_jungle", "port_ellery"};
  const bool inWideArena = std::ranges::find(kWideArenas, Scenes::CurrentName()) != std::end(kWideArenas);
  return At(Globals::isTagMode ? 2.6f : -3.5f, inWideArena ? 0.5f : Globals::isTagMode ? -2.5f : -0.09f);
}

constexpr float kRoom = 4;  // metres from the middle of every ring to a robot that leans against the ropes

}  // namespace

Pose RobotStaging::ForSpecialMove(std::string_view robot, CharacterState move, ePlayerType side, const Pose& own,
                                  const Pose& other) {
  Pose pose = own;
  if (robot == "grenholm" && !IsPlayer(side)) {
    pose = {{other.position.x, own.position.y, other.position.z}, other.rotation};
  }
  for (const SpecialSpot& spot : kSpecialSpots) {
    if (spot.robot == robot && spot.move == move) (IsPlayer(side) ? spot.player : spot.opponent).Apply(pose.position);
  }
  return pose;
}

RobotStaging::Finisher RobotStaging::ForRipOff(std::string_view robot, ePlayerType side, const Pose& own,
                                               const Pose& other) {
  Finisher finisher{own};
  glm::vec3& position = finisher.pose.position;
  if (FightStates::IsOneOf(robot, "zozav", "ashkegold", "sting")) At(1.2f, -0.5f).Apply(position);
  if (robot == "grenholm") GrenholmRipOffSpot().Apply(position);
  if (FightStates::IsOneOf(robot, "sting", "grenholm") && !IsPlayer(side)) finisher.pose.rotation = other.rotation;
  if (robot == "morvath") {
    (IsPlayer(side) ? Step(-3, 2) : Step(3, -2)).Apply(position);
    finisher.distance = 0.45f;
  }
  return finisher;
}

glm::vec3 RobotStaging::WayIntoRing(const glm::vec3& one, const glm::vec3& other) {
  glm::vec2 way(0);
  for (int i = 0; i < 8; ++i) {  // moving one inside may push the other out
    for (const glm::vec3& robot : {one, other}) {
      const glm::vec2 place = glm::vec2(robot.x, robot.z) + way;
      const float away = glm::length(place);
      if (away > kRoom) way -= place * (1 - kRoom / away);
    }
  }
  return {way.x, 0, way.y};
}

bool RobotStaging::IsThinInRipOff(std::string_view robot) {
  return FightStates::IsOneOf(robot, "zozav", "daraz", "morvath", "sting", "ashkegold");
}

bool RobotStaging::HidesLoser(std::string_view robot) {
  return FightStates::IsOneOf(robot, "anubis", "grenholm", "gemstone", "sting");
}

bool RobotStaging::HasOwnWays(std::string_view robot) { return FightStates::IsOneOf(robot, "grenholm", "ironchord"); }
