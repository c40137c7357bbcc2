#pragma once
#include <vector>

#include "engine/core/object.h"

/// Lets a robot's parts fly onto its bare skeleton when it enters the ring. The robot's model fills the lists, which
/// are in the same order, and hides nothing: until the parts fly, skeleton and robot stand in one place.
class AnimateParts final : public Component {
 public:
  std::vector<Ref<Object>> oldParts;  ///< the pieces of the skeleton
  std::vector<Ref<Object>> newParts;  ///< the robot's own, which take their places
  /// The holder of the flying copies, then these copies: one more than in the other lists.
  std::vector<Ref<Object>> tempParts;

  void AddPart(Object& skeletonPiece, Object& robotPiece);
  /// Out of sight. Call it when the robot is painted.
  void MakeFlyingParts();
};
