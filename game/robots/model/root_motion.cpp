/*
 * Each late update measures how far the pelvis has left the root over the ground, puts it back and
 * moves the object by the change since the last frame.
 */
#include "game/robots/model/root_motion.h"

#include "engine/core/members.h"

namespace {

const RegisterComponent<RootMotion> s_class;

constexpr float kLeap = 0.5f;  // metres in one frame: no step, but another clip

}  // namespace

void RootMotion::Describe(Members& m) { m("rootNode", rootNode)("pelvis", pelvis)("applyMotion", applyMotion); }

void RootMotion::LateUpdate() {
  if (!applyMotion || !rootNode || !pelvis) return;
  glm::vec3 away = pelvis->Position() - rootNode->Position();
  away.y = 0;
  deltaDiff = away - prevDiff;
  prevDiff = away;
  // A loop from 1.2 m back to 0.1 m moves nothing.
  if (glm::length(deltaDiff) > kLeap) deltaDiff = prevDiff = {};
  pelvis->SetPosition(pelvis->Position() - away);
  object->SetPosition(object->Position() + deltaDiff);
}
