#pragma once
#include <vector>

#include "engine/core/object.h"
#include "engine/render/renderer.h"

class Mesh;
class MeshRenderer;

/// Draws several meshes of one material as a single one, in which each still follows its own node: fewer calls for
/// robots with many pieces. `MeshCombiner` makes them.
class MeshMerger final : public Component {
 public:
  std::vector<Ref<MeshRenderer>> meshFilters;  ///< all below its object if there are none
  Renderer::MaterialList materials;            ///< those of the first mesh if there are none

  void merge();
  /// Each mesh draws itself again.
  void seperate();

  void LateUpdate() override;

 private:
  Ref<MeshRenderer> smr;
  std::vector<std::byte> m_vertices;  // of all meshes, each in the space of its node
  std::vector<size_t> m_ends;         // where each mesh's vertices end among them, in bytes
};

namespace MeshCombiner {

/// Merges a robot's meshes by material. Those with several materials stay as they are.
void CombineMesh(Object& node);
/// Before parts come off.
void BreakMesh(const Object& node);

}  // namespace MeshCombiner
