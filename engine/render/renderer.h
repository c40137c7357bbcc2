#pragma once
#include "engine/core/object.h"
#include "engine/render/bounds.h"
#include "engine/render/material.h"

class Camera;
class DrawList;

/// Base of all components that cameras see: meshes, particles, trails, sprites. It is switched on and off by
/// `SetEnabled`, apart from its object, and seen by the cameras that show its object's layer.
///
/// Its materials are shared until somebody asks for own ones: `Materials()` copies those that are still shared, so that
/// two robots of the same kind can be painted apart. Names of materials stay as they were written.
class Renderer : public Component {
 public:
  using MaterialList = std::vector<std::shared_ptr<Material>>;

  Renderer();
  ~Renderer() override;

  /// As they are, without a copy; a change is seen on all who share them.
  const MaterialList& SharedMaterials() const { return m_materials; }
  Material* SharedMaterial() const { return m_materials.empty() ? nullptr : m_materials.front().get(); }
  void SetSharedMaterials(MaterialList materials);
  void SetSharedMaterial(std::shared_ptr<Material> material);
  /// This renderer's own ones.
  const MaterialList& Materials();
  Material* OwnMaterial();
  /// It is copied before it is first changed through this renderer.
  void SetMaterial(std::shared_ptr<Material> material) { SetSharedMaterial(std::move(material)); }

  /// Lamps beside the studio light: kept for those who switch it, and without effect.
  bool usesLightProbes = false;
  bool castsShadow = true;

  /// In the world; an empty box is always drawn.
  virtual Bounds WorldBounds() const { return {}; }
  /// Hands over what this camera should draw now, see draw_list.h.
  virtual void Collect(const Camera& camera, DrawList& list) = 0;
  /// Hands over what keeps the key light off other things; by default nothing.
  virtual void CollectShadow(DrawList&) {}

  void Describe(Members& m) override;
  /// All renderers there are, also those that don't run.
  static const std::vector<Renderer*>& All();

 private:
  MaterialList m_materials;
  std::vector<bool> m_isOwn;
};
