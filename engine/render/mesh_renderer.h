#pragma once
#include "engine/render/mesh.h"
#include "engine/render/renderer.h"

/// Draws a mesh at its object's place: the first material for the mesh's first part, and so on; parts beyond the last
/// material take the last one.
class MeshRenderer final : public Renderer {
 public:
  const std::shared_ptr<Mesh>& GetMesh() const { return m_mesh; }
  void SetMesh(std::shared_ptr<Mesh> mesh) { m_mesh = std::move(mesh); }

  Bounds WorldBounds() const override;
  void Collect(const Camera&, DrawList& list) override { CollectShadow(list); }
  void CollectShadow(DrawList& list) override;
  void Describe(Members& m) override;

 private:
  std::shared_ptr<Mesh> m_mesh;
};
