#pragma once
#include <memory>
#include <vector>

#include "engine/core/object.h"
#include "engine/render/material.h"

/// Wraps a robot in a glow that follows every piece of its body, while an ability works.
class MeshEffectReplicator final : public Component {
 public:
  /// Puts a copy of the effect on each mesh of the body, in place of earlier ones. They are off at first.
  void ReplicateMeshEffect(const Object& body);
  void EnableDisableMeshEffect(bool isOn);

  std::shared_ptr<Material> meshEffectToReplicate;  ///< a golden one if there is none

  void Describe(Members& m) override;

 private:
  std::vector<Ref<Object>> m_meshEffectDuplicates;
};
