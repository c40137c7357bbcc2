/*
 * Moves the camera from wherever it is to one of two marks, as a routine that goes on by one step
 * a frame. It switches the swipe control off on the way and gives it back at the end only if the
 * caller asks for it.
 */
#include "game/effects/showroom/animate_camera.h"

#include "engine/core/clock.h"
#include "engine/core/members.h"
#include "engine/core/object.h"
#include "game/effects/showroom/dealer_camera_controller.h"

static const RegisterComponent<AnimateCamera> s_class;

void AnimateCamera::Describe(Members& m) {
  m("startTrans", startTrans)("endTrans", endTrans)("animationDuration", animationDuration);
  m("m_objCamController", m_objCamController);
}

void AnimateCamera::Start() {
  const Object* showroom = m_objCamController ? nullptr : FindObject("ArenaCamera");
  if (showroom) m_objCamController = showroom->Get<DealerCameraController>();
}

Routine AnimateCamera::StartAnim(bool forwardDir, bool enableSwipeAfter) {
  const Ref<Object> target = forwardDir ? endTrans : startTrans;
  const glm::vec3 position = object->Position();
  const glm::quat rotation = object->Rotation();
  for (float time = 0; time <= animationDuration;) {
    // Repeated in each step, so that a swipe control which is started during the move is stopped
    // again.
    if (m_objCamController) m_objCamController->StopSwipeController();
    time += Time::Frame();
    // The last step goes past the duration and is cut to 1, so the camera ends exactly on the
    // mark: 0.5 seconds in frames of 0.2 give 0.4, 0.8 and 1.
    const float share = animationDuration > 0 ? std::min(time / animationDuration, 1.0f) : 1;
    object->SetPosition(glm::mix(position, target->Position(), share));
    object->SetRotation(glm::slerp(rotation, target->Rotation(), share));
    co_await NextFrame();
  }
  if (enableSwipeAfter && m_objCamController) m_objCamController->StartSwipeController();
}
