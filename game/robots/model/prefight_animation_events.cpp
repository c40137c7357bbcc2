#include "game/robots/model/prefight_animation_events.h"

#include "engine/animation/clip_player.h"

namespace {

using Events = PrefightAnimationEvents;
const auto s_class = RegisterComponent<Events>()
                         .Operation("OnPrefightAnimationEnd", &Events::OnPrefightAnimationEnd)
                         .Operation("OnPrefightAnimationEnd_Flip", &Events::OnPrefightAnimationEnd_Flip)
                         .Operation("OnPrefightEntry2End", &Events::OnPrefightEntry2End)
                         .Operation("OnPrefightEntry2End_Flip", &Events::OnPrefightEntry2End_Flip)
                         .Operation("OnResultscreenWin1End", &Events::OnResultscreenWin1End)
                         .Operation("OnResultscreenWin1End_Flip", &Events::OnResultscreenWin1End_Flip)
                         .Operation("OnResultscreenWin2End", &Events::OnResultscreenWin2End)
                         .Operation("OnResultscreenWin2End_Flip", &Events::OnResultscreenWin2End_Flip)
                         .Operation("OnResultscreenLoseEnd", &Events::OnResultscreenLoseEnd)
                         .Operation("OnResultscreenLoseEnd_Flip", &Events::OnResultscreenLoseEnd_Flip);

}  // namespace

void PrefightAnimationEvents::Play(const char* clip) {
  if (auto* player = object->Get<ClipPlayer>()) player->Play(clip);
}
