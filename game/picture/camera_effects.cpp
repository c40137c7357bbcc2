#include "game/picture/camera_effects.h"

#include "engine/render/camera.h"
#include "engine/render/drawing.h"
#include "engine/render/material.h"
#include "engine/render/picture.h"
#include "engine/render/quality.h"
#include "game/picture/post_processing.h"
#include "game/picture/quality_level.h"

using namespace QualityLevel;

namespace {

/// Numbers of the shader's passes.
enum Pass {
  kCombine = 0,
  kDownsample = 1,
  kGodRay = 7,
  kGodRayBlur = 8,
  kGodRayMask = 10,
  kHorzBlur = 14,
  kVertBlur = 15,
  kPauseBlur = 16,
  kLeftDownBlur = 21,
  kFinalBokeh = 22,
  kUpBlur = 23,
  kSmallOutOfFocus = 24,
  kBrightPass = 25,
  kOutOfFocus = 26,
  kHeatHazeMask = 27,
  kLensLight = 28,
};

constexpr float kPauseScreenBlurSize = 1.2f;
constexpr float kCombinedBlur = 0.75f;
constexpr float kDirtByStreaks = 18, kDirtByGlow = 12;
constexpr int kSmallHeight = 128;  // where the tier does not allow more

bool Shows(bool look, bool tier) { return look && tier; }

glm::ivec2 SmallSize(const glm::ivec2& screen) {
  if (m_bVeryHighQuality) return glm::max(screen / 4, 1);
  const float shape = static_cast<float>(screen.x) / static_cast<float>(screen.y);
  return {std::max(static_cast<int>(kSmallHeight * shape), 1), kSmallHeight};
}

/// Textures for the last pass alone: they go back to the pool after it.
class ForNow {
 public:
  explicit ForNow(Material& material) : m_material(material) {}
  ~ForNow() {
    for (const char* name : m_names) m_material.Remove(name);
  }
  ForNow(const ForNow&) = delete;
  ForNow& operator=(const ForNow&) = delete;
  void Set(const char* name, std::shared_ptr<Texture> texture) {
    if (!texture) return;
    m_material.SetTexture(name, std::move(texture));
    m_names.push_back(name);
  }

 private:
  Material& m_material;
  std::vector<const char*> m_names;
};

}  // namespace

CameraEffects::CameraEffects(const PostProcessing& look, Material& material, const Camera& camera, Picture scene)
    : m_look(look),
      m_material(material),
      m_camera(camera),
      m_scene(std::move(scene)),
      m_screen(m_scene->Width(), m_scene->Height()),
      m_size(SmallSize(m_screen)) {}

void CameraEffects::SetParameter(float spread) {
  m_material.SetVector("_Parameter", {spread, m_look.FlareIntensity, m_look.BloomThreshold, m_look.BloomIntensity});
}

CameraEffects::Picture CameraEffects::Through(int pass, const Picture& source, const glm::ivec2& size) {
  auto result = RenderTexture::Temporary(size.x, size.y);
  Drawing::FullScreen(source, result, m_material, pass);
  return result;
}

CameraEffects::Picture CameraEffects::Blur(Picture source, int times, float spread) {
  SetParameter(spread);
  for (int i = 0; i < times; ++i) source = Through(kHorzBlur, Through(kVertBlur, source));
  return source;
}

void CameraEffects::DrawPaused(const Picture& destination) {
  ForNow textures(m_material);
  textures.Set("_BlurTexture", Blur(Through(kDownsample, m_scene), 2, kPauseScreenBlurSize));
  m_material.SetColor("_PauseScreenTint", m_look.PauseScreenTint);
  Drawing::FullScreen(m_scene, destination, m_material, kPauseBlur);
}

void CameraEffects::Draw(const Picture& destination, const Object* sun, bool hasTone) {
  const PostProcessing& look = m_look;
  const bool hasFlares = Shows(look.UseFlares, m_bUseLensFlares);
  const bool hasDirt = Shows(look.FlareMultiplier > 0, m_bUseDirtFlares);
  const bool hasDiscs = Shows(look.UseBokehDOF, m_bUseBokehDOF);
  m_material.SetVector("_BloomDOFParams", {look.DofFocusDistance, look.DofApature - (hasDiscs ? 0.0f : 1.0f),
                                           look.BloomIntensity, look.FlareIntensity});
  ForNow textures(m_material);
  const Picture small = Through(kDownsample, m_scene);

  SetParameter(0);
  if (look.m_bUseCombinedBloomDOF) {
    textures.Set("_BokehRT", Blur(Through(kSmallOutOfFocus, m_scene), look.BokehIterations, kCombinedBlur));
    if (hasFlares && m_bUseDirtFlares) {
      const Picture streaks = Streaks(Through(kBrightPass, small));
      textures.Set("_Flare", streaks);
      if (hasDirt) textures.Set("_DirtFlare", LightOnDirt(streaks, true));
    }
  } else {
    const Picture bright = Through(kBrightPass, small);
    if (look.UseBloom) {
      const float spread = m_bVeryHighQuality ? look.BloomBlurSize : look.BlurSizeLowQuality;
      const Picture glow = Blur(bright, look.m_iBloomIterations, spread);
      const Picture streaks = hasFlares ? Streaks(bright) : nullptr;
      textures.Set("_Bloom", glow);
      textures.Set("_Flare", streaks);
      if (hasDirt) textures.Set("_DirtFlare", LightOnDirt(streaks ? streaks : glow, hasFlares));
    }
    if (Shows(look.UseDOF, m_bUseDof)) textures.Set("_BokehRT", hasDiscs ? Discs() : Background());
    if (look.m_HeatHazeTransform && Shows(look.UseHeatHaze, m_bUseHeatHaze)) {
      textures.Set("_HeatHazeMaskedBuffer", HotAir(small));
      textures.Set("_HeatHazeTexture", look.HeatHazeTexture);
    }
  }
  if (sun && look.GodRaysExposure > 0 && Shows(look.UseGodRays, m_bUseGodRays)) {
    textures.Set("_GodRaysOutput", Rays(small, *sun));
  }

  m_material.SetColor("_FlareColor", look.m_cFlareColor);
  m_material.SetFloat("_FlareMultiplier", hasDirt ? look.FlareMultiplier : 0);
  textures.Set("_DirtLensFlare", look.DirtLensFlareTexture);
  textures.Set("_LensLight", Through(kLensLight, small));
  m_material.SetKeyword("SCENE_GAMMA", look.SceneGamma != 1);
  m_material.SetKeyword("COLOR_GRADING", look.UseColorGrading && look.ColorGradingLUT);
  if (look.UseColorGrading) textures.Set("_LUTexture", look.ColorGradingLUT);
  m_material.SetVector("_SceneParams", {look.SceneBrightness, look.SceneGamma, look.SceneSaturation, 0});
  m_material.SetColor("_SceneColorize", look.SceneColorize);
  m_material.SetVector("_ChromaticAberration", glm::vec4(look.ColorOffset(), 0, 0));
  m_material.SetKeyword("WITH_TONE", hasTone);
  m_material.SetFloat("uExposure", m_camera.exposure);
  Drawing::FullScreen(m_scene, destination, m_material, kCombine);
}

// ---- Light on the lens ----

CameraEffects::Picture CameraEffects::Streaks(const Picture& bright) {
  Picture streaks = bright;
  for (int i = 0; i < m_look.m_iFlareIterations; ++i) {
    SetParameter(m_look.LensFlareSize * static_cast<float>(3 * i + 1));
    const Picture once = Through(kHorzBlur, streaks);
    SetParameter(m_look.LensFlareSize * 2 * static_cast<float>(2 * i + 1));
    streaks = Through(kHorzBlur, once);
  }
  return streaks;
}

CameraEffects::Picture CameraEffects::LightOnDirt(const Picture& glow, bool isStreaks) {
  const glm::ivec2 size = glm::max(m_screen / 16, 1);
  SetParameter(isStreaks ? kDirtByStreaks : kDirtByGlow);
  return isStreaks ? Through(kVertBlur, glow, size) : Through(kHorzBlur, Through(kVertBlur, glow), size);
}

// ---- The background ----

/// A bright point behind the robots becomes a hexagon.
CameraEffects::Picture CameraEffects::Discs() {
  const int share = Quality::IsThrifty() ? 3 : m_bUseHQBokeh ? 1 : 2;
  const glm::ivec2 size = glm::max(m_screen / share, 1);
  const float shape = static_cast<float>(m_screen.x) / static_cast<float>(m_screen.y);
  m_material.SetVector("_Parameter", {m_look.BokehSize / 512, m_look.BokehSize * shape / 512, 0, 1});
  const Picture outOfFocus = Through(kOutOfFocus, m_scene, size);
  ForNow textures(m_material);
  textures.Set("_VertBlurRT", Through(kUpBlur, outOfFocus, size));
  return Through(kFinalBokeh, Through(kLeftDownBlur, outOfFocus, size), size);
}

CameraEffects::Picture CameraEffects::Background() {
  const Picture outOfFocus = Through(kSmallOutOfFocus, m_scene, glm::max(m_screen / 4, 1));
  return Blur(outOfFocus, m_look.BokehIterations, m_look.DofBlurSize);
}

// ---- Sun and heat ----

CameraEffects::Picture CameraEffects::Rays(const Picture& small, const Object& sun) {
  const glm::vec3 toSun = sun.Position() - m_camera.object->Position();
  const float way = glm::length(toSun);
  const float turned =
      way < 1e-5f ? 0 : std::acos(std::clamp(glm::dot(toSun / way, m_camera.object->Forward()), -1.0f, 1.0f));
  const bool isAway = glm::degrees(turned) + m_camera.fieldOfView / 2 >= 150;
  m_material.SetVector("vScreenLightPos", glm::vec4(m_camera.WorldToViewport(sun.Position()), 0));
  m_material.SetFloat("fDensity", m_look.GodRaysLength);
  m_material.SetFloat("fWeight", 0.5f);
  m_material.SetFloat("fExposure", isAway ? 0 : m_look.GodRaysExposure);
  m_material.SetFloat("_SunSizeInvMult", 1.5f);
  ForNow textures(m_material);
  textures.Set("_SunTexture", m_look.vignetteTexture);
  return Through(kGodRayBlur, Through(kGodRayBlur, Through(kGodRay, Through(kGodRayMask, small))));
}

CameraEffects::Picture CameraEffects::HotAir(const Picture& small) {
  m_material.SetVector("_RobotProjSpacePos",
                       glm::vec4(m_camera.WorldToViewport(m_look.m_HeatHazeTransform->Position()), 0));
  m_material.SetFloat("_HeatHazeSizeInvMult", m_look.m_fHeatHazeInvMult);
  ForNow textures(m_material);
  textures.Set("_HeatHazeMaskTexture", m_look.HeatHazeMaskTexture);
  return Through(kHeatHazeMask, small);
}
