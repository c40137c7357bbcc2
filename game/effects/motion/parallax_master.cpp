/*
 * Gathers the movement of the pointer or the phone into one turn, from which each layer derives
 * its own rotation and shift. Update adds to the turn, limits it and moves the layers part of the
 * way towards it; LateUpdate lets it fade back to zero. Init records how the layers lie at rest,
 * and all later places are measured from there.
 */
#include "game/effects/motion/parallax_master.h"

#include "engine/core/angles.h"
#include "engine/core/clock.h"
#include "engine/core/members.h"
#include "engine/core/object.h"
#include "engine/input/input.h"

namespace {

const RegisterComponent<ParallaxMaster> s_class;

constexpr float kTurnPerPixel = 0.1f;

}  // namespace

void ParallaxObj::Describe(Members& m) {
  m("objectTransform", objectTransform)("rotMult", rotMult)("posMult", posMult)("rotDir", rotDir)("posDir", posDir);
}

void ParallaxMaster::Describe(Members& m) {
  m("parallaxObjs", parallaxObjs)("maxXY", maxXY)("gyroMult", gyroMult)("touchMult", touchMult);
  m("mouseSensitivity", mouseSensitivity)("gyroSensitivity", gyroSensitivity)("lerpMult", lerpMult);
  m("returnRate", returnRate);
}

void ParallaxMaster::Start() { In<&ParallaxMaster::Init>(0.1); }  // once more, when the layers are laid out

void ParallaxMaster::Init() {
  m_turn = glm::vec2(0);
  for (ParallaxObj& layer : parallaxObjs) {
    if (!layer.objectTransform) continue;
    layer.startPos = layer.objectTransform->LocalPosition();
    layer.startRot = layer.objectTransform->LocalRotation();
  }
}

// Puts the layers back at rest, since Init reads their places anew when this is enabled again and
// would otherwise take a tilted layer for one at rest.
void ParallaxMaster::Disabled() {
  for (const ParallaxObj& layer : parallaxObjs) {
    if (!layer.objectTransform) continue;
    layer.objectTransform->SetLocalPosition(layer.startPos);
    layer.objectTransform->SetLocalRotation(layer.startRot);
  }
}

void ParallaxMaster::Update() {
  const glm::vec2 pointer = Input::PointerMovement() * kTurnPerPixel;
  const glm::vec2 phone = Input::RotationRate();
  // The pointer goes before the phone. Its axes are swapped because moving sideways turns about y,
  // and moving up or down turns about x.
  const glm::vec2 turn = pointer != glm::vec2(0) ? glm::vec2(pointer.y, pointer.x) * mouseSensitivity * touchMult
                                                 : phone * gyroSensitivity * gyroMult;
  m_turn += glm::vec2(-turn.x, turn.y) * Time::Frame();
  // A limit of 0, the default, allows no turn about that axis. Limits must not be negative.
  m_turn = glm::clamp(m_turn, -maxXY, maxXY);
  for (const ParallaxObj& layer : parallaxObjs) {
    if (layer.objectTransform) MoveLayer(layer);
  }
}

void ParallaxMaster::MoveLayer(const ParallaxObj& layer) const {
  Object& object = *layer.objectTransform;
  // The part of the remaining way that is covered in this frame: 0.1 for 0.05 seconds at a
  // lerpMult of 2. The cap keeps a long frame from overshooting.
  const float share = std::min(Time::Frame() * lerpMult, 1.0f);
  const glm::quat rotation = layer.startRot * FromAngles({m_turn * layer.rotMult * layer.rotDir, 0});
  // A turn of (3, 10) with a posMult of 2 and a posDir of (1, 1) shifts the layer by (-20, 6).
  const glm::vec2 shift = glm::vec2(-m_turn.y, m_turn.x) * layer.posMult * layer.posDir;
  object.SetLocalRotation(glm::slerp(object.LocalRotation(), rotation, share));
  object.SetLocalPosition(glm::mix(object.LocalPosition(), layer.startPos + glm::vec3(shift, 0), share));
}

void ParallaxMaster::LateUpdate() { m_turn -= m_turn * std::min(Time::Frame() * returnRate, 1.0f); }
