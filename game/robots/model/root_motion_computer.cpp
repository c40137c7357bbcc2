/*
 * Adds up how far the playing clips carried the pelvis in this frame, weighted as they are
 * blended, and keeps the result in m_way. ComputeRootMotion first asks Travel about each clip with
 * a share, which poses the pelvis at other times, then samples the blended pose again and only
 * then puts the pelvis back. Ways are in the root's own coordinates, so the root itself moves
 * last.
 */
#include "game/robots/model/root_motion_computer.h"

#include "engine/animation/clip_player.h"
#include "engine/core/log.h"
#include "engine/render/debug_lines.h"
#include "engine/scene/scenes.h"
#include "game/state/globals.h"

namespace {

const RegisterComponent<RootMotionComputer> s_class;

glm::vec3 Turned(const glm::vec3& way, float turn) { return glm::angleAxis(turn, glm::vec3(0, 1, 0)) * way; }

}  // namespace

// The way is seen from this stand's own direction. The remainder takes the short way round: from 3
// to -3 radians it is about 0.28, not -6.
RootMotionComputer::Stand RootMotionComputer::Stand::WayTo(const Stand& other) const {
  return {Turned(other.place - place, -turn), std::remainder(other.turn - turn, 2 * glm::pi<float>())};
}

// Undoes WayTo: a.Then(a.WayTo(b)) is b again, but for full turns.
RootMotionComputer::Stand RootMotionComputer::Stand::Then(const Stand& way) const {
  return {place + Turned(way.place, turn), turn + way.turn};
}

void RootMotionComputer::Describe(Members& m) {
  m("root", rootNode)("player", anim)("pelvis", pelvis)("pelvisRightAxis", pelvisRightAxis)("mode", computationMode);
  m("applyMotion", applyMotion)("isManagedExternally", isManagedExternally)("isDebugMode", isDebugMode);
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
  // Stops the late updates, so that the error doesn't come every frame.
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
  m_way = {};
  float remaining = 1;
  for (const auto& [layer, sum] : layers) {
    for (const ClipState* state : states) {
      // A top layer with weight 0.3 takes 0.3 and leaves 0.7; two clips of weight 1 below it then
      // get 0.35 each. Sums under 1 aren't stretched, so the rest goes down to the next layer.
      const float share = state->layer == layer ? remaining * state->weight / std::max(1.0f, sum) : 0;
      if (share <= 0) continue;
      const Stand way = Travel(*state);
      m_way.place += share * way.place;
      m_way.turn += share * way.turn;
    }
    remaining *= 1 - std::min(1.0f, sum);
  }
  // Travel leaves the pelvis in the pose of a single clip; what follows needs the blended one.
  anim->Sample();

  if (std::exchange(m_isFirstFrame, false)) m_way = PelvisOnGround();
  if (computationMode == RootMotionComputationMode::ZTranslation) m_way.place.x = 0;
  PutPelvisBack();
  if (isDebugMode) DrawDebug();
  if (!applyMotion) return;
  // The place comes before the turn, as ToWorld must still use the old direction.
  rootNode->SetPosition(rootNode->ToWorld(m_way.place));
  rootNode->SetLocalRotation(rootNode->LocalRotation() * deltaRotation());
}

// Turns the pelvis about the root's upright axis, not its own, and then clears its local place.
// Height is kept, and with ZTranslation the sway to the sides too.
void RootMotionComputer::PutPelvisBack() {
  if (const float turn = PelvisOnGround().turn; turn != 0) {
    const glm::quat root = rootNode->Rotation();
    const glm::quat back = glm::angleAxis(-turn, glm::vec3(0, 1, 0));
    pelvis->SetRotation(root * back * glm::inverse(root) * pelvis->Rotation());
  }
  glm::vec3 place = pelvis->LocalPosition();
  place.z = 0;
  if (computationMode != RootMotionComputationMode::ZTranslation) place.x = 0;
  pelvis->SetLocalPosition(place);
}

RootMotionComputer::Stand RootMotionComputer::PelvisOnGround() const {
  const glm::vec3 place = rootNode->ToLocal(pelvis->Position());
  Stand stand{{place.x, 0, place.z}};
  if (computationMode == RootMotionComputationMode::TranslationAndRotation) {
    const glm::vec3 right = glm::inverse(rootNode->Rotation()) * (pelvis->Rotation() * pelvisRightAxis);
    // 0 while the pelvis' right is the root's right; a right that points to -z is a quarter turn
    // to the left.
    stand.turn = std::atan2(-right.z, right.x);
  }
  return stand;
}

/// How far the clip alone took the pelvis in this frame: nothing once it has ended.
RootMotionComputer::Stand RootMotionComputer::Travel(const ClipState& state) const {
  if (state.Step() == 0) return {};
  const auto at = [&](float seconds) {
    anim->ShowPoseOf(*pelvis, state.name, seconds);
    return PelvisOnGround();
  };
  const float now = state.Time();
  const float before = now - state.Step();
  if (state.wrap == ClipWrap::Once) return at(before).WayTo(at(now));
  // From one end of the clip the way goes on at the other.
  const float length = state.Length();
  // A clip of 2 seconds that steps from 1.9 to 2.2 goes from 1.9 to 2 and then, one round later,
  // from 0 to 0.2. Played backwards, `end` is 0 and each new round starts at the full length.
  const float rounds = std::floor(now / length), roundsBefore = std::floor(before / length);
  const float end = rounds > roundsBefore ? length : 0;
  Stand way, from = at(before - roundsBefore * length);
  for (float left = std::abs(rounds - roundsBefore); left > 0; --left) {
    way = way.Then(from.WayTo(at(end)));
    from = at(length - end);
  }
  return way.Then(from.WayTo(at(now - rounds * length)));
}

void RootMotionComputer::DrawDebug() const {
  constexpr float kLength = 0.25f;
  const auto draw = [](const Object& from, const glm::vec3& way, const Color& color) {
    DrawDebugLine(from.Position(), from.Position() + way * kLength, color);
  };
  draw(*pelvis, pelvis->Rotation() * pelvisRightAxis, {1, 0, 0, 1});
  draw(*rootNode, rootNode->Right(), {1, 0, 0, 1});
  draw(*rootNode, rootNode->Up(), {0, 1, 0, 1});
  draw(*rootNode, rootNode->Forward(), {0, 0, 1, 1});
}
