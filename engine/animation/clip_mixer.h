#pragma once
#include <memory>
#include <vector>

#include "engine/animation/clip_state.h"
#include "engine/core/object.h"

/// Blends the clips of one player into a pose and puts it onto the nodes at and below the player's object. Then it sets
/// hands and feet where the clips want them, whatever the model's build.
class ClipMixer {
 public:
  explicit ClipMixer(Object& root) : m_root(root) {}

  void Apply(const std::vector<std::unique_ptr<ClipState>>& states);
  /// One clip alone, at that frame.
  void Apply(ClipState& state, double frame);
  /// The same for that node and those above it only: what it takes to learn where the clip carries it.
  void Apply(ClipState& state, double frame, const Object& node);

 private:
  struct Node {
    Ref<Object> object;
    glm::vec3 restPosition{0};  // when the player first saw it
    glm::quat restRotation{1, 0, 0, 0};
    // The sum of what the clips say, with its weight.
    glm::vec3 position{0};
    glm::quat rotation{0, 0, 0, 0};
    glm::vec3 scale{0};
    float positionWeight = 0;
    float rotationWeight = 0;
    float scaleWeight = 0;
  };
  struct Limb {
    Ref<Object> upper;
    Ref<Object> lower;
    Ref<Object> end;
    glm::vec3 position{0};
    glm::quat rotation{0, 0, 0, 0};
    float weight = 0;
    float rotationWeight = 0;
  };

  void Bind(ClipState& state);
  int FindNode(const std::string& path);
  int FindLimb(const std::string& end);
  void Clear();
  void Add(ClipState& state, double frame, float weight);
  void AddNode(const ClipState& state, size_t index, double frame, float weight);
  void AddDifference(ClipState& state, double frame, float weight);
  void MoveNodes();
  void PlaceLimb(const Limb& limb, float total);

  Object& m_root;
  std::vector<Node> m_nodes;
  std::vector<Limb> m_limbs;
  std::vector<ClipState*> m_order;  // kept for its memory
};
