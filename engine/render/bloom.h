#pragma once
#include "engine/core/object.h"
#include "engine/render/camera_hooks.h"

/// Lets lamps, eyes and sparks glow in the picture of the camera on its object.
class Bloom final : public Component, public PictureEffect {
 public:
  float threshold = 1.1f;  // only brighter light glows
  float spread = 0.85f;    // nearer to 1 the glow gets wider
  float strength = 0.1f;

  void Apply(Camera& camera, const std::shared_ptr<RenderTexture>& source,
             const std::shared_ptr<RenderTexture>& destination) override;
  void Describe(Members& m) override;
};
