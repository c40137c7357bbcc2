#pragma once
#include <memory>

#include "engine/core/object.h"
#include "engine/render/camera_hooks.h"
#include "engine/render/color.h"
#include "game/picture/distortion.h"

class Material;
class Picture;

/// What the cameras of special moves take over from the game camera.
struct CameraLook {
  bool UseBloom = false;
  float BloomThreshold = 0.25f;  // only brighter light glows
  float BloomIntensity = 0.75f;
  int m_iBloomIterations = 1;
  float BloomBlurSize = 0.623f;      // how far each of them spreads, where the tier's pictures are large
  float BlurSizeLowQuality = 0.17f;  // and where they are small

  bool UseFlares = false;  // streaks of light across the picture; only developers switch them on
  int m_iFlareIterations = 1;
  Color m_cFlareColor;
  float FlareIntensity = 1;
  float LensFlareSize = 0.623f;
  float FlareMultiplier = 2;  // how much light shows the dirt on the lens

  bool UseGodRays = true;  // from the object "GodRaysSource", if there is one
  float GodRaysExposure = 2.2f;
  float GodRaysLength = 0.35f;

  float SceneBrightness = 1;
  float SceneGamma = 1;
  float SceneSaturation = 1;
  Color SceneColorize;
};

/// Hot air around a robot, and a table that changes colours. Of these some cameras keep their own.
struct CameraExtras {
  bool UseColorGrading = false;
  bool UseHeatHaze = false;
  float m_fHeatHazeInvMult = 0;
};

/// The look of a camera: glow, a blurred background, rays of the sun, colours; or the blurred scene behind an open
/// menu. It stands on the menu's "ArenaCamera", the arenas' "Game Camera" and the cameras of special moves. What it may
/// use depends on the phone, see quality_level.h. What camera_effects.h draws follows keywords that hold for all
/// cameras: so call `OnEnableSPCam` on the one that takes over.
class PostProcessing final : public Component, public PictureEffect, public CameraLook, public CameraExtras {
 public:
  bool IsGameCam = false;    // sets the keywords
  bool IsMenuLevel = false;  // some phones show effects only in the menus
  std::string GameCamName = "Game Camera";

  bool UseDOF = false;  // the background is out of focus
  float DofBlurSize = 0;
  float DofFocusDistance = 0.5f;  // sharp up to -80 times as many metres
  float DofApature = 1;           // 32 / DofApature metres behind that all is blurred
  bool UseBokehDOF = false;       // by discs; needs a strong phone
  float BokehSize = 0.3f;
  int BokehIterations = 1;

  std::shared_ptr<Picture> vignetteTexture;  // the sun
  std::shared_ptr<Picture> DirtLensFlareTexture;
  std::shared_ptr<Picture> ColorGradingLUT;
  std::shared_ptr<Picture> HeatHazeTexture;
  std::shared_ptr<Picture> HeatHazeMaskTexture;
  Ref<Object> m_HeatHazeTransform;  // the robot around which the air is hot

  Color PauseScreenTint;
  bool m_bIsPaused = false;  // a menu covers the scene
  bool m_bUseCombinedBloomDOF = false;

  void SetShaderKeywords();
  void OnEnableSPCam() { SetShaderKeywords(); }
  void OnDisableSPCam() { SetShaderKeywords(); }
  void OnPause() { m_bIsPaused = true; }
  void OnResume() { m_bIsPaused = false; }

  /// Takes over another camera's look. The background is blurred when there are no rays of the sun.
  void CopyValuesFromCam(const PostProcessing* other);
  /// The same from the scene's game camera, without its haze and colour table.
  void CopyValuesFromGameCam();
  /// The picture trembles, by so many percent of its size at first.
  void Distort(float percent, float seconds) { m_distortion.Start(*this, percent, seconds); }
  glm::vec2 ColorOffset() const { return m_distortion.Offset(); }

  void Start() override;
  void Apply(Camera& camera, const std::shared_ptr<RenderTexture>& source,
             const std::shared_ptr<RenderTexture>& destination) override;
  bool ApplyWithTone(Camera& camera, const std::shared_ptr<RenderTexture>& source,
                     const std::shared_ptr<RenderTexture>& destination) override;
  void Describe(Members& m) override;

 private:
  bool IsAllowed() const;
  void TakeLook(const PostProcessing& other);

  std::shared_ptr<Material> ppMat;
  Ref<Object> sunObj;
  Distortion m_distortion;
};
