/*
 * Hands the parts of a mesh to a draw list with their materials and the object's matrix, the same
 * way for cameras and for shadows.
 */
#include "engine/render/mesh_renderer.h"

#include "engine/render/draw_list.h"

namespace {

const RegisterComponent<MeshRenderer> s_class;

}  // namespace

Bounds MeshRenderer::WorldBounds() const { return m_mesh ? m_mesh->GetBounds().In(object->WorldMatrix()) : Bounds(); }

void MeshRenderer::CollectShadow(DrawList& list) {
  const MaterialList& materials = SharedMaterials();
  if (!m_mesh || materials.empty()) return;
  for (int part = 0; part < m_mesh->PartCount(); ++part) {
    // With three parts and two materials, the parts take materials 0, 1 and 1. An empty list has
    // left above, or size() - 1 would wrap around.
    const auto& material = materials[std::min(static_cast<size_t>(part), materials.size() - 1)];
    if (material) list.Add(*m_mesh, part, *material, object->WorldMatrix());
  }
}

void MeshRenderer::Describe(Members& m) {
  Renderer::Describe(m);
  m("mesh", m_mesh);
}
