#pragma once
#include "engine/core/component.h"
#include "engine/render/camera_hooks.h"

class Material;

/// Spreads the light of what is brighter than the screen can show: lamps, eyes, sparks. Stands on a camera's object.
class Bloom final : public Component, public PictureEffect {
 public:
  float threshold = 1.1f;
  float strength = 0.1f;
  float width = 0.85f;  // nearer to 1 the glow gets wider

  void Describe(Members& m) override;
  void Apply(Camera& camera, const std::shared_ptr<RenderTexture>& source,
             const std::shared_ptr<RenderTexture>& destination) override;

 private:
  std::shared_ptr<Material> m_material;
};
