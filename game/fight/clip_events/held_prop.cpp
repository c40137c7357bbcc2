/*
 * Draws a prop from its present pose towards bones of the robot, as far as the grip of each hold
 * says. `Follow` starts from the pose that the prop has, so the prop's clip must have moved it for
 * this frame before.
 */
#include "game/fight/clip_events/held_prop.h"

#include "engine/core/angles.h"
#include "engine/core/members.h"

static const RegisterComponent<HeldProp> s_class;

void HeldProp::Describe(Members& m) { m("holds", holds); }
void HeldProp::Hold::Describe(Members& m) {
  m("bone", bone)("position", position)("angles", angles)("from", from)("to", to)("fade", fade);
}

/// From 0 to 1. What is held at the first frame is held from the start.
float HeldProp::Hold::GripAt(float frame) const {
  if (frame < from || frame > to) return 0;
  if (fade <= 0) return 1;
  const float taken = from > 0 ? (frame - from) / fade : 1;
  // The nearer end decides. With `from` 10, `to` 50 and `fade` 10, frames 15 and 45 both give 0.5.
  return glm::smoothstep(0.0f, 1.0f, std::min(taken, (to - frame) / fade));
}

void HeldProp::Follow(const Object& robot, float frame) {
  // Each hold starts from the result of the one before, so of two with full grip the last wins.
  for (const Hold& hold : holds) {
    const float grip = hold.GripAt(frame);
    const Object* bone = grip > 0 ? robot.FindDescendant(hold.bone) : nullptr;
    if (!bone) continue;
    object->SetPosition(glm::mix(object->Position(), bone->ToWorld(hold.position), grip));
    object->SetRotation(glm::slerp(object->Rotation(), bone->Rotation() * FromAngles(hold.angles), grip));
  }
}
