#include "game/effects/blows/destroy_this_timed.h"

#include "engine/core/clock.h"
#include "engine/core/members.h"
#include "engine/core/object.h"

static const RegisterComponent<DestroyThisTimed> s_class;

void DestroyThisTimed::Describe(Members& m) {
  m("destroyTime", destroyTime)("doDeactivate", doDeactivate)("isRealTime", isRealTime);
}

void DestroyThisTimed::Update() {
  lifeTime += isRealTime ? Time::RealFrame() : Time::Frame();
  if (lifeTime < destroyTime) return;
  if (doDeactivate) {
    object->SetActive(false);
  } else {
    object->Destroy();
  }
}

/// An effect on a robot that is hidden ends with that, else it would play again when the robot comes back.
void DestroyThisTimed::Disabled() {
  if (doDeactivate) object->SetActive(false);
}
