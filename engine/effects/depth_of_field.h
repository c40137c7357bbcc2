#pragma once
#include "engine/core/object.h"
#include "engine/render/camera_hooks.h"

class Material;

/// Blurs what lies far behind the place in focus: the stands behind the ring. Stands on a camera's object, before bloom.
class DepthOfField final : public Component, public PictureEffect {
 public:
  Ref<Object> focus;           // the middle of the scene if there is none
  float sharpBehind = 2.2f;    // metres behind the focus that stay sharp
  float blurredBehind = 8;     // from here on all is blurred

  void Describe(Members& m) override;
  void Apply(Camera& camera, const std::shared_ptr<RenderTexture>& source,
             const std::shared_ptr<RenderTexture>& destination) override;

 private:
  std::shared_ptr<Material> m_material;
};
