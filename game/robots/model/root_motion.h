#pragma once
#include "engine/core/object.h"

/// Keeps a body over its root while clips move it, and moves its own object the same way instead: a simpler
/// `RootMotionComputer`, for those who play one clip at a time.
class RootMotion final : public Component {
 public:
  Ref<Object> rootNode;
  Ref<Object> pelvis;
  bool applyMotion = true;  ///< else it does nothing

  /// The way over the ground in the last frame, in the world.
  const glm::vec3& GetDeltaPosition() const { return deltaDiff; }
  /// Call it when another clip begins: that one starts from the root again.
  void StateChanged() { prevDiff = {}; }

  void Describe(Members& m) override;
  void LateUpdate() override;

 private:
  glm::vec3 deltaDiff{0};
  glm::vec3 prevDiff{0};
};
