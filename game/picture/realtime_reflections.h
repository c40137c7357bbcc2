#pragma once
#include "engine/core/object.h"
#include "engine/render/camera.h"
#include "engine/render/camera_hooks.h"

/// Makes the floor on its object a mirror: each camera that sees it first draws the scene upside down, and the floor's
/// material gets that as "_ReflectionTexture". The mirror shows robots, posts and crowd, which lie on the layer
/// "Reflection"; the floor must not.
class RealtimeReflections final : public Component, public SeenHook {
 public:
  Ref<Camera> reflectionCam;  // made when missing
  LayerMask layers = Layers::Mask("Reflection");
  Color clearColor{0, 0, 0, 0};
  float clipPlaneOffset = -0.07f;                  // metres above the floor from which on things are mirrored
  glm::vec3 m_vOffset{0};                          // from the object to the mirror's plane
  std::shared_ptr<Shader> SimpleReflectionShader;  // for all that is mirrored, in place of its own

  void Start() override { PrepareCamForReflection(); }
  std::function<void()> BeforeSeen(Camera& camera) override;
  void Describe(Members& m) override;

 private:
  void PrepareCamForReflection();
};
