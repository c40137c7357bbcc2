/*
 * Turns the weighted clips of a player into one pose. States are sorted by layer, and each normal
 * clip adds its keys, times its share, to sums kept for nodes and limbs. Then the nodes are set
 * from the sums, the limbs are bent towards their targets, and additive clips change the result;
 * the last two read the pose left by the stage before, so the order matters. A state's binding
 * holds indexes into the mixer's lists, which therefore only grow, and corrections for a model of
 * another build.
 */
#include "engine/animation/clip_mixer.h"

#include "engine/animation/limb.h"

namespace {

// A quaternion and its negative are the same turn. The sign nearer to the sum is taken, or the two
// could cancel out.
void AddRotation(glm::quat& sum, const glm::quat& rotation, float weight) {
  sum += rotation * (glm::dot(sum, rotation) < 0 ? -weight : weight);
}

/// A looping clip's time grows, its frames start over.
double FrameOf(const Clip& clip, ClipWrap wrap, double frame) {
  // With 30 frames, frame 75 becomes 15, -5 becomes 25 and 30 becomes 0. A clip of no frames is
  // left out, as it would mean dividing by 0.
  if (wrap == ClipWrap::Once || clip.frames == 0) return frame;
  const double rest = std::fmod(frame, clip.frames);
  return rest < 0 ? rest + clip.frames : rest;
}

struct Place {
  glm::vec3 position{0};
  glm::quat rotation{1, 0, 0, 0};
};

/// The node's place as seen from an object above it. Models are scaled as a whole, if at all.
Place PlaceWithin(const Object* node, const Object& root) {
  Place place;
  for (; node && node != &root; node = node->Parent()) {
    place.position = node->LocalPosition() + node->LocalRotation() * place.position;
    place.rotation = node->LocalRotation() * place.rotation;
  }
  return place;
}

}  // namespace

void ClipMixer::Apply(const std::vector<std::unique_ptr<ClipState>>& states) {
  m_order.clear();
  for (const auto& state : states) {
    if (state->enabled && state->weight > 0) m_order.push_back(state.get());
  }
  // With nothing to play, the nodes are not touched and keep their last pose.
  if (m_order.empty()) return;
  std::stable_sort(m_order.begin(), m_order.end(),
                   [](const ClipState* a, const ClipState* b) { return a->layer > b->layer; });
  Clear();
  // A layer gets what the ones above it leave.
  float remaining = 1;
  // One turn for each layer. Say the top layer has one clip of weight 0.5: it gets 0.5 and leaves
  // 0.5. Two clips of weight 1 below have the sum 2, so each gets 0.5 / 2 = 0.25, and nothing
  // remains for lower layers.
  for (size_t first = 0, end; first < m_order.size() && remaining > 0; first = end) {
    float sum = 0;
    for (end = first; end < m_order.size() && m_order[end]->layer == m_order[first]->layer; ++end) {
      if (m_order[end]->blend == ClipBlend::Normal) sum += m_order[end]->weight;
    }
    const float share = remaining / std::max(1.0f, sum);
    for (size_t i = first; i < end; ++i) {
      ClipState& state = *m_order[i];
      if (state.blend != ClipBlend::Normal) continue;
      Add(state, FrameOf(*state.m_clip, state.wrap, state.Frame()), state.weight * share);
    }
    remaining -= std::min(1.0f, sum) * remaining;
  }
  MoveNodes();
  for (const Limb& limb : m_limbs) {
    if (limb.weight > 0) PlaceLimb(limb, 1 - remaining);
  }
  for (ClipState* state : m_order) {
    if (state->blend == ClipBlend::Additive) AddDifference(*state, state->Frame(), state->weight);
  }
}

void ClipMixer::Apply(ClipState& state, double frame) {
  Clear();
  Add(state, frame, 1);
  MoveNodes();
  for (const Limb& limb : m_limbs) {
    if (limb.weight > 0) PlaceLimb(limb, 1);
  }
}

void ClipMixer::Apply(ClipState& state, double frame, const Object& node) {
  Clear();
  if (!state.m_binding.stands) Bind(state);
  const std::vector<int>& nodes = state.m_binding.nodes;
  for (size_t i = 0; i < nodes.size(); ++i) {
    if (nodes[i] >= 0 && node.IsBelow(m_nodes[static_cast<size_t>(nodes[i])].object)) AddNode(state, i, frame, 1);
  }
  MoveNodes();
}

void ClipMixer::Clear() {
  for (Node& node : m_nodes) {
    node.position = node.scale = glm::vec3(0);
    node.rotation = glm::quat(0, 0, 0, 0);
    node.positionWeight = node.rotationWeight = node.scaleWeight = 0;
  }
  for (Limb& limb : m_limbs) {
    limb.position = glm::vec3(0);
    limb.rotation = glm::quat(0, 0, 0, 0);
    limb.weight = limb.rotationWeight = 0;
  }
}

void ClipMixer::Add(ClipState& state, double frame, float weight) {
  if (!state.m_binding.stands) Bind(state);
  const ClipState::Binding& binding = state.m_binding;
  const Clip& clip = *state.m_clip;
  for (size_t i = 0; i < clip.nodes.size(); ++i) {
    if (binding.nodes[i] >= 0) AddNode(state, i, frame, weight);
  }
  const float middle = binding.hips < 0 ? 0 : clip.nodes[static_cast<size_t>(binding.hips)].positions.At(frame).x;
  for (size_t i = 0; i < clip.limbs.size(); ++i) {
    if (binding.limbs[i] < 0) continue;
    Limb& limb = m_limbs[static_cast<size_t>(binding.limbs[i])];
    glm::vec3 position = clip.limbs[i].positions.At(frame);
    // What is at the height of the shoulders goes up and down with them; a hand on the floor stays there.
    const float raised = position.y / (clip.hipHeight + clip.limbs[i].root.y);
    // For hands: if the clip's shoulders are at 1.5 at rest, a hand at 0.75 has `raised` 0.5 and
    // takes half of the offset's height. Feet have no height in their offset.
    position += binding.limbOffsets[i] * glm::vec3(1, std::clamp(raised, 0.0f, 1.0f), 1);
    position.x += (position.x - middle) * binding.limbWidths[i];
    limb.position += position * weight;
    limb.weight += weight;
    if (!clip.limbs[i].rotations.empty()) {
      AddRotation(limb.rotation, clip.limbs[i].rotations.At(frame), weight);
      limb.rotationWeight += weight;
    }
  }
}

void ClipMixer::AddNode(const ClipState& state, size_t index, double frame, float weight) {
  const ClipState::Binding& binding = state.m_binding;
  const Clip::Node& keys = state.m_clip->nodes[index];
  Node& node = m_nodes[static_cast<size_t>(binding.nodes[index])];
  if (!keys.rotations.empty()) {
    AddRotation(node.rotation, keys.rotations.At(frame), weight);
    node.rotationWeight += weight;
  }
  if (!keys.positions.empty() && !binding.still[index]) {
    glm::vec3 position = keys.positions.At(frame);
    // The keys were made for other legs: with `height` 1.2, hips at 1.0 go to 1.2, while feet stay
    // on the same floor.
    if (static_cast<int>(index) == binding.hips) position.y *= binding.height;
    node.position += position * weight;
    node.positionWeight += weight;
  }
  if (!keys.scales.empty()) {
    node.scale += keys.scales.At(frame) * weight;
    node.scaleWeight += weight;
  }
}

void ClipMixer::MoveNodes() {
  for (const Node& node : m_nodes) {
    Object* object = node.object;
    if (!object) continue;
    // `normalize` drops the weight from a rotation. Positions and scales are divided by the weight
    // that reached this node, not by the total: a clip at 0.5 that alone has keys here gives its
    // position in full.
    if (node.rotationWeight > 0) object->SetLocalRotation(glm::normalize(node.rotation));
    if (node.positionWeight > 0) object->SetLocalPosition(node.position / node.positionWeight);
    if (node.scaleWeight > 0) object->SetLocalScale(node.scale / node.scaleWeight);
  }
}

void ClipMixer::AddDifference(ClipState& state, double frame, float weight) {
  if (!state.m_binding.stands) Bind(state);
  const ClipState::Binding& binding = state.m_binding;
  const Clip& clip = *state.m_clip;
  frame = FrameOf(clip, state.wrap, frame);
  for (size_t i = 0; i < clip.nodes.size(); ++i) {
    if (binding.nodes[i] < 0) continue;
    Node& node = m_nodes[static_cast<size_t>(binding.nodes[i])];
    Object* object = node.object;
    if (!object) continue;
    const Clip::Node& keys = clip.nodes[i];
    // Without a normal clip below, the difference is one from rest, not from what it gave in the last frame.
    if (!keys.rotations.empty()) {
      // The weight set to 1 marks the node as started in this frame, so a second additive clip
      // adds to the first instead of going back to rest.
      if (std::exchange(node.rotationWeight, 1.0f) == 0) object->SetLocalRotation(node.restRotation);
      // The turn since the clip's first frame, so an additive clip changes nothing at its
      // beginning.
      const glm::quat difference = glm::inverse(keys.rotations.front()) * keys.rotations.At(frame);
      object->SetLocalRotation(object->LocalRotation() * glm::slerp(glm::quat(1, 0, 0, 0), difference, weight));
    }
    if (!keys.positions.empty() && !binding.still[i]) {
      if (std::exchange(node.positionWeight, 1.0f) == 0) object->SetLocalPosition(node.restPosition);
      const glm::vec3 difference = keys.positions.At(frame) - keys.positions.front();
      object->SetLocalPosition(object->LocalPosition() + difference * weight);
    }
  }
}

// Bends two bones so that their end goes to the blended place, seen from `m_root`. `total` is the
// weight that normal clips used in all: with a limb weight of 0.25 out of 0.5, the target lies
// halfway between where the bones put the end and where the limb's keys want it.
void ClipMixer::PlaceLimb(const Limb& limb, float total) {
  Object* upper = limb.upper;
  Object* lower = limb.lower;
  Object* end = limb.end;
  if (!upper || !lower || !end) return;
  // The old places and turns are all worked out before a rotation is set, as the later steps start
  // from them.
  const Place parent = PlaceWithin(upper->Parent(), m_root);
  const glm::vec3 root = parent.position + parent.rotation * upper->LocalPosition();
  const glm::quat upperTurn = parent.rotation * upper->LocalRotation();
  const glm::vec3 joint = root + upperTurn * lower->LocalPosition();
  const glm::quat lowerTurn = upperTurn * lower->LocalRotation();
  const glm::vec3 endNow = joint + lowerTurn * end->LocalPosition();

  // Clips without limbs leave their share where the bones put it.
  const glm::vec3 target = glm::mix(endNow, limb.position / limb.weight, std::min(1.0f, limb.weight / total));
  // First the whole limb swings towards the target. This carries the knee or elbow along, so the
  // place handed to `BendLimb` for it keeps to the side where the clips had it.
  const glm::quat swing = TurnBetween(endNow - root, target - root);
  const LimbBend bend = BendLimb(root, target, glm::length(lower->LocalPosition()), glm::length(end->LocalPosition()),
                                 swing * (joint - root));
  const glm::quat newUpper = TurnBetween(swing * (joint - root), bend.joint - root) * swing * upperTurn;
  const glm::quat newLower = TurnBetween(swing * (endNow - joint), bend.end - bend.joint) * swing * lowerTurn;
  // The turns so far are seen from `m_root`; undoing the parent's turn makes them local. For
  // `lower` that parent is `upper` with its new turn.
  upper->SetLocalRotation(glm::normalize(glm::inverse(parent.rotation) * newUpper));
  lower->SetLocalRotation(glm::normalize(glm::inverse(newUpper) * newLower));
  if (limb.rotationWeight > 0) {
    const glm::quat endTurn = lowerTurn * end->LocalRotation();
    const glm::quat wanted =
        glm::slerp(endTurn, glm::normalize(limb.rotation), std::min(1.0f, limb.rotationWeight / total));
    end->SetLocalRotation(glm::normalize(glm::inverse(newLower) * wanted));
  }
}

// ---- Finding the nodes ----

int ClipMixer::FindNode(const std::string& path) {
  Object* object = path.empty() ? &m_root : m_root.FindChild(path);
  if (!object) return -1;
  // One entry for each object, so that clips which name the same node add to one sum.
  for (size_t i = 0; i < m_nodes.size(); ++i) {
    if (m_nodes[i].object == object) return static_cast<int>(i);
  }
  Node& node = m_nodes.emplace_back();
  node.object = object;
  node.restPosition = object->LocalPosition();
  node.restRotation = object->LocalRotation();
  return static_cast<int>(m_nodes.size()) - 1;
}

int ClipMixer::FindLimb(const std::string& path) {
  Object* end = m_root.FindChild(path);
  // Two bones must stand between the end and the player's object: "thigh/shin/foot" fits, but for
  // "shin/foot" there is no upper one.
  if (!end || end->Parent() == &m_root || end->Parent()->Parent() == &m_root) return -1;
  for (size_t i = 0; i < m_limbs.size(); ++i) {
    if (m_limbs[i].end == end) return static_cast<int>(i);
  }
  Limb& limb = m_limbs.emplace_back();
  limb.end = end;
  limb.lower = end->Parent();
  limb.upper = end->Parent()->Parent();
  return static_cast<int>(m_limbs.size()) - 1;
}

void ClipMixer::Bind(ClipState& state) {
  const Clip& clip = *state.m_clip;
  // Drops what an earlier binding found. `nodes` and `still` then run parallel to the clip's
  // nodes, and `hips` is an index into those, not into `m_nodes`.
  ClipState::Binding& binding = state.m_binding = {};
  binding.stands = true;
  for (const Clip::Node& node : clip.nodes) {
    binding.nodes.push_back(FindNode(node.path));
    binding.still.push_back(std::find(state.m_still.begin(), state.m_still.end(), node.path) != state.m_still.end());
    if (node.path == clip.hips && !node.positions.empty()) binding.hips = static_cast<int>(binding.nodes.size()) - 1;
  }
  for (const Clip::Limb& limb : clip.limbs) binding.limbs.push_back(FindLimb(limb.end));
  binding.limbOffsets.resize(clip.limbs.size());
  binding.limbWidths.resize(clip.limbs.size());

  // Long legs carry the hips higher.
  float length = 0;
  float usualLength = 0;
  for (size_t i = 0; i < clip.limbs.size(); ++i) {
    if (!clip.limbs[i].onFloor || binding.limbs[i] < 0) continue;
    const Limb& limb = m_limbs[static_cast<size_t>(binding.limbs[i])];
    length += glm::length(limb.lower->LocalPosition()) + glm::length(limb.end->LocalPosition());
    usualLength += clip.limbs[i].length;
  }
  // Two model legs of 0.9 against 0.75 in the clip give 1.8 / 1.5 = 1.2. Without limbs on the
  // floor there is nothing to compare, and `height` keeps its default.
  if (usualLength > 0) binding.height = length / usualLength;

  const Object* hips = clip.hips.empty() ? nullptr : m_root.FindChild(clip.hips);
  for (size_t i = 0; i < clip.limbs.size(); ++i) {
    if (binding.limbs[i] < 0) continue;
    // Joints keep their places below the hips, so this holds in any pose.
    glm::vec3 root{0};
    const Object* node = m_limbs[static_cast<size_t>(binding.limbs[i])].upper;
    for (; node && node != &m_root && node != hips; node = node->Parent()) root += node->LocalPosition();
    const glm::vec3 difference = root - clip.limbs[i].root;
    if (clip.limbs[i].onFloor) {
      // Feet stand under wider hips, but on the same floor.
      binding.limbOffsets[i] = {difference.x, 0, difference.z};
    } else {
      // Hands go up and apart with the shoulders, see `Add`.
      binding.limbOffsets[i].y = difference.y + clip.hipHeight * (binding.height - 1);
      // Shoulders at 0.25 where the clip has 0.2 give 0.05 / 0.2 = 0.25, so `Add` moves a hand
      // from 0.4 beside the middle to 0.5. A limb that starts in the middle has no side to widen
      // to.
      if (clip.limbs[i].root.x != 0) binding.limbWidths[i] = difference.x / clip.limbs[i].root.x;
    }
  }
}
