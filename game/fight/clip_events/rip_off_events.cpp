#include "game/fight/clip_events/rip_off_events.h"

#include "engine/physics/rigid_body.h"
#include "game/fight/clip_events/animation_events.h"
#include "game/fight/clip_events/torn_part.h"
#include "game/robots/model/robot_bones.h"
#include "game/robots/model/robot_config.h"
#include "game/robots/robots_name_info_in_all_tiers.h"

namespace {

const auto s_class = RegisterComponent<RipOffEvents>()
                         .Operation("RipOffHead", &RipOffEvents::RipOff<eRipOff::Head>)
                         .Operation("RipOffLeftArm", &RipOffEvents::RipOff<eRipOff::LeftHand>)
                         .Operation("RipOffRightArm", &RipOffEvents::RipOff<eRipOff::RightHand>)
                         .Operation("RipOffLeftLeg", &RipOffEvents::RipOff<eRipOff::LeftLeg>)
                         .Operation("RipOffRightLeg", &RipOffEvents::RipOff<eRipOff::RightLeg>);

struct Limb {
  const char* name;
  float push;  // away from the robot's front
  std::vector<const char*> bones;
};

// By eRipOff.
const Limb kLimbs[] = {
    {"Ripped Neck", 5, {"Neck", "Head"}},
    {"Ripped Left Arm", 10, {"L Clavicle", "L UpperArm", "L Forearm", "L Hand"}},
    {"Ripped Right Arm", 10, {"R Clavicle", "R UpperArm", "R Forearm", "R Hand"}},
    {"Ripped Left Leg", 20, {"L Thigh", "L Calf", "L Foot", "L Toe0"}},
    {"Ripped Right Leg", 20, {"R Thigh", "R Calf", "R Foot", "R Toe0"}},
};

}  // namespace

void RipOffEvents::Created() { m_events = object->Get<AnimationEvents>(); }

void RipOffEvents::TestRipOff(eRipOff part) {
  const std::string& robot = m_events->Robot().robotConfiguration->Robot_Name;
  if (RobotsNameInfoInAllTiers::IsChampionRobot(robot)) return;
  if (part == eRipOff::Head && robot.find("sting") != robot.npos) return;
  const Limb& limb = kLimbs[static_cast<size_t>(part)];
  const Object* own = RobotBones::Find(*object, limb.bones.front());
  RigidBody* torn = TearOff(*object, limb.bones);
  if (!torn) return;
  torn->object->SetName(limb.name);
  ShortCircuit(torn->object, torn->object->Position());
  ShortCircuit(own->Parent(), own->Position());
  // Seen from the part, not from the world: each one flies its own way.
  torn->AddImpulse(glm::inverse(torn->object->Rotation()) * object->Forward() * -limb.push);
}

void RipOffEvents::ShortCircuit(Object* parent, const glm::vec3& place) const {
  if (Object* sparks = m_events->Spawn("effects/impacts/ripoff_short_circuit", place)) sparks->SetParent(parent);
  m_events->PlaySound(SoundEffect::RipOff_Short_Circuit);
}
