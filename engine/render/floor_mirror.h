#pragma once
#include "engine/core/object.h"
#include "engine/render/camera_hooks.h"
#include "engine/render/layer_mask.h"

class RenderTexture;

/// Makes the floor on its object a mirror: each camera that sees it first draws the scene upside down, at half size,
/// and the floor's material gets that as "_ReflectionTexture".
class FloorMirror final : public Component, public SeenHook {
 public:
  LayerMask layers;  // what is mirrored

  void BeforeSeen(Camera& camera) override;
  void Describe(Members& m) override;

 private:
  Ref<Camera> m_camera;
  std::shared_ptr<RenderTexture> m_picture;
};
