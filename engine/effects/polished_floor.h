#pragma once
#include "engine/core/object.h"
#include "engine/render/camera_hooks.h"
#include "engine/render/layer_mask.h"

class Camera;

/// Gives the floor on the same object what its shader needs: the scene mirrored upside down, for each camera that sees
/// it, and the places where things touch it, for a soft dark spot under each foot. The floor itself must be on a layer
/// that `mirrors` leaves out.
class PolishedFloor final : public Component, public SeenHook {
 public:
  LayerMask mirrors;
  float size = 0.5f;  // of the mirrored picture, as a share of the camera's

  void Describe(Members& m) override;
  void BeforeSeen(Camera& camera) override;

 private:
  void DrawMirrored(Camera& camera);
  void FindContacts();

  Ref<Camera> m_mirrorCamera;
  std::shared_ptr<RenderTexture> m_mirrored;
};
