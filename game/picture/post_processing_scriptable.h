#pragma once
#include <glm/mat4x4.hpp>

#include "engine/core/object.h"
#include "engine/render/camera.h"
#include "engine/render/camera_hooks.h"
#include "game/picture/post_process_settings.h"

class Material;

/// A camera's look that stands in a file of its own (`PostProcessSettings`), with two effects more than
/// `PostProcessing`: the picture smears while the camera moves, and eyes that get used to the light.
class PostProcessingScriptable final : public Component, public CameraHook, public PictureEffect {
 public:
  std::shared_ptr<PostProcessSettings> m_PPSettings;
  bool m_bAutoEyeExposure = false;
  bool m_bMotionBlur = false;
  bool m_bIsPaused = false;  // a menu covers the scene

  std::string m_PPSettingsPath;  // where the look stands, when it was not given itself

  void OnPause(bool paused) { m_bIsPaused = paused; }
  /// Takes the look from its file, at the start and whenever another path was set. Without one it ends.
  void RefreshAssets();
  /// After a change of the look's switches, or of the scene's sun.
  void Refresh();
  /// After a cut: the picture doesn't smear from where the camera was.
  void Remember() { prevViewProjMat = currentViewProjMat = glm::mat4(0); }

  void Enabled() override;
  void Start() override;
  void LateUpdate() override;
  void Disabled() override;
  void BeforeCamera(Camera& camera) override;
  void Apply(Camera& camera, const std::shared_ptr<RenderTexture>& source,
             const std::shared_ptr<RenderTexture>& destination) override;
  void Describe(Members& m) override;

 private:
  using Buffer = std::shared_ptr<RenderTexture>;
  static Buffer Make(const Buffer& source, int divisor);
  Buffer Through(int pass, const Buffer& source, Buffer result) const;
  Buffer Blur(const Buffer& source, int times, const glm::vec2& reach) const;

  void SetKeywords() const;
  void SetBloomParams(const Buffer& source, float intensity, float threshold) const;
  Buffer SmearByMotion(const Buffer& scene) const;
  void MeasureLight(const Buffer& quarter);
  void AddGlow(const Buffer& quarter) const;
  void AddBackground(const Buffer& half, const Buffer& quarter) const;
  void AddRays(const Camera& camera, const Buffer& scene, const Buffer& half, const Buffer& quarter) const;

  std::shared_ptr<Material> m_PPMat;
  Ref<Object> m_tSun;            // shines from 500 metres behind it along its direction
  Ref<Camera> m_velocityCamera;  // draws how far each pixel has moved
  Buffer m_velocityBuffer;
  Buffer m_AdaptLuminanceRT;  // one pixel: the light that the eyes are used to
  glm::mat4 prevViewProjMat{0};
  glm::mat4 currentViewProjMat{0};
  float m_fSmoothFrame = 0;  // seconds
};
