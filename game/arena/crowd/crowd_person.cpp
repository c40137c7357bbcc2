#include "game/arena/crowd/crowd_person.h"

#include "engine/animation/clip_player.h"
#include "engine/core/random.h"
#include "engine/effects/crowd.h"

namespace {

const RegisterComponent<CrowdPerson2D> s_2d;
const RegisterComponent<CrowdPerson3D> s_3d;

}  // namespace

void CrowdPerson2D::SetState(CrowdState state) {
  constexpr float kCheer[] = {0.3f, 0.65f, 0.95f, 0.05f};
  if (auto* people = object->Get<Crowd>()) {
    people->cheer = kCheer[static_cast<size_t>(state)] + Random::Range(-0.05f, 0.05f);
  }
}

void CrowdPerson3D::SetState(CrowdState state) {
  constexpr const char* kClips[] = {"idle", "cheering", "hypercheering", "disappointed"};
  auto* clips = object->Get<ClipPlayer>();
  if (!clips) return;
  clips->CrossFade(kClips[static_cast<size_t>(state)] + std::to_string(Random::Range(1, 3)), Random::Range(0.0f, 0.2f));
}
