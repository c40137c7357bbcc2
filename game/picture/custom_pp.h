#pragma once
#include "engine/core/object.h"
#include "engine/render/camera_hooks.h"
#include "engine/render/color.h"
#include "game/picture/distortion.h"

class Material;
class Picture;
class Shader;

/// A simpler look than `PostProcessing` for cameras that only need a glow: all of it on 1/16 of the screen.
class CustomPP final : public Component, public PictureEffect {
 public:
  float threshhold = 0.25f;  // only brighter light glows
  float intensity = 0.75f;
  float blurSize = 1;
  int blurIterations = 1;      // each reaches further
  bool bUseRadialBlur = true;  // the glow runs away from the middle
  float fBlurStart = 1;
  float fBlurWidth = 1.19f;
  std::shared_ptr<Shader> fastBloomShader;
  std::shared_ptr<Picture> DirtLensFlareTexture;
  float DirtTextureAlpha = 1;
  float FlareMultiplier = 2;
  float SceneSaturation = 1;
  Color SceneColorize;
  float fOutGamma = 1;

  void Distort(float percent, float seconds) { m_distortion.Start(*this, percent, seconds); }

  void Start() override;
  void Apply(Camera& camera, const std::shared_ptr<RenderTexture>& source,
             const std::shared_ptr<RenderTexture>& destination) override;
  void Describe(Members& m) override;

 private:
  std::shared_ptr<Material> fastBloomMaterial;
  Distortion m_distortion;
};
