#include "game/robots/model/root_motion_computer.h"

#include "engine/animation/clip_player.h"
#include "engine/core/log.h"
#include "engine/scene/scenes.h"
#include "game/state/globals.h"

namespace {

const RegisterComponent<RootMotionComputer> s_class;

}  // namespace

void RootMotionComputer::Describe(Members& m) {
  m("root", rootNode)("player", anim)("pelvis", pelvis)("mode", computationMode)("applyMotion", applyMotion)(
      "isManagedExternally", isManagedExternally);
}

void RootMotionComputer::LateUpdate() {
  const bool waits = Globals::isTagMode && Scenes::CurrentName() != "Menu3Dscene" && !IsTagTeamLoaded();
  if (!isManagedExternally && !waits) ComputeRootMotion();
}

bool RootMotionComputer::FindNodes() {
  if (!rootNode) rootNode = object;
  if (!anim) anim = object->GetBelow<ClipPlayer>(true);
  if (!pelvis && anim) pelvis = anim->object->ChildAt(0);
  if (anim && pelvis) return true;
  LogError("{} can't tell how far it moves: {}", object->Name(),
           anim ? "No pelvis transform has been specified." : "No animation component has been specified.");
  SetEnabled(false);
  return false;
}

void RootMotionComputer::ComputeRootMotion() {
  if (!FindNodes()) return;
  // As the player blends them: a layer gets what the ones above it leave.
  std::vector<ClipState*> states = anim->States();
  std::erase_if(states, [](const ClipState* state) { return !state->enabled || state->blend == ClipBlend::Additive; });
  std::map<int, float, std::greater<>> layers;
  for (const ClipState* state : states) layers[state->layer] += state->weight;
  m_dPosition = glm::vec3(0);
  float remaining = 1;
  for (const auto& [layer, sum] : layers) {
    for (const ClipState* state : states) {
      const float share = state->layer == layer ? remaining * state->weight / std::max(1.0f, sum) : 0;
      if (share > 0) m_dPosition += share * Travel(*state);
    }
    remaining *= 1 - std::min(1.0f, sum);
  }
  anim->Sample();

  if (std::exchange(m_isFirstFrame, false)) m_dPosition = PelvisOnGround();
  glm::vec3 place = pelvis->LocalPosition();
  place.z = 0;
  if (computationMode == RootMotionComputationMode::ZTranslation) {
    m_dPosition.x = 0;
  } else {
    place.x = 0;
  }
  pelvis->SetLocalPosition(place);
  if (applyMotion) rootNode->SetPosition(rootNode->ToWorld(m_dPosition));
}

glm::vec3 RootMotionComputer::PelvisOnGround() const {
  const glm::vec3 place = rootNode->ToLocal(pelvis->Position());
  return {place.x, 0, place.z};
}

/// How far the clip alone took the pelvis in this frame: nothing once it has ended.
glm::vec3 RootMotionComputer::Travel(const ClipState& state) const {
  if (state.Step() == 0) return glm::vec3(0);
  const auto at = [&](float seconds) {
    anim->ShowPose(state.name, seconds);
    return PelvisOnGround();
  };
  const float now = state.Time();
  const float before = now - state.Step();
  if (state.wrap == ClipWrap::Once) return at(now) - at(before);
  const float length = state.Length();
  const float rounds = std::floor(now / length);
  const float roundsBefore = std::floor(before / length);
  const glm::vec3 travel = at(now - rounds * length) - at(before - roundsBefore * length);
  return rounds == roundsBefore ? travel : travel + (rounds - roundsBefore) * (at(length) - at(0));
}
