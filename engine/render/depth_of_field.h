#pragma once
#include "engine/core/object.h"
#include "engine/render/camera_hooks.h"

/// Blurs what lies far behind the point that the camera on its object looks at, so that the crowd stays a background.
class DepthOfField final : public Component, public PictureEffect {
 public:
  Ref<Object> focus;         // stays sharp; without it, what lies `focusDistance` ahead
  float focusDistance = 6;   // metres
  float sharpBehind = 2.2f;  // metres behind the focus where the blur starts
  float blurredBehind = 8;   // and where it is full
  float radius = 1.1f;

  void Apply(Camera& camera, const std::shared_ptr<RenderTexture>& source,
             const std::shared_ptr<RenderTexture>& destination) override;
  void Describe(Members& m) override;
};
