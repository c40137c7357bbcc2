/*
 * Draws a camera's picture by the look in a PostProcessSettings file. RefreshAssets loads the look
 * and builds the material, and Refresh sets its keywords. In each frame LateUpdate keeps the last
 * camera matrix, BeforeCamera draws the velocities, and Apply makes smaller pictures of the scene,
 * lets each step leave its result as a texture in m_PPMat, and joins them in the composite pass.
 * The steps share that one material, so the order in which they set its values matters.
 */
#include "game/picture/post_processing_scriptable.h"

#include "engine/core/clock.h"
#include "engine/render/drawing.h"
#include "engine/render/material.h"
#include "engine/render/picture.h"
#include "game/state/globals.h"

namespace {

const RegisterComponent<PostProcessingScriptable> s_class;

/// Of content/shaders/custom/scriptable_look.glsl.
enum Pass {
  // These are the pass indexes given to Drawing::FullScreen, so they must match the order of the
  // passes in the shader.
  kComposite = 0,
  kDownsample = 1,
  kBlur = 3,
  kOutOfFocus = 5,
  kUpBlur = 6,
  kLeftDownBlur = 7,
  kFinalBokeh = 8,
  kBrightPart = 9,
  kGodRays = 10,
  kGodRaysBlur = 11,
  kGodRaysMask = 12,
  kLuminance = 13,
  kAdaptLuminance = 14,
  kMotionBlur = 16,
};

// Textures that Apply takes out of the material at its end. A step that sets another temporary
// picture must add its name here, or the material keeps hold of it. "_AdaptLuminance" isn't
// listed, as its picture lives on into the next frame.
constexpr const char* kBuffers[] = {"_VelocityBuffer", "_Bloom",         "_LensBlur",   "_LensFlare",
                                    "_DofBlurTexture", "_GodRaysOutput", "_VertBlurRT", "_LastLuminance"};
constexpr float kGodRaysExposure = 0.6f;
constexpr float kSunDistance = 500;  // metres
constexpr float kLeastLight = 16;    // pixels on a side are left when the light is measured

}  // namespace

// ---- Life ----

void PostProcessingScriptable::Enabled() {
  // Made anew each time the component is enabled; Disabled destroys it.
  m_velocityCamera = Object::Make("Velocity Camera", object)->Add<Camera>();
  m_velocityCamera->SetEnabled(false);  // draws only when told to
}

void PostProcessingScriptable::Disabled() {
  if (m_velocityCamera) m_velocityCamera->object->Destroy();
  m_velocityBuffer = nullptr;
}

void PostProcessingScriptable::Start() { Globals::m_iQualityLevel < 2 ? SetEnabled(false) : RefreshAssets(); }

void PostProcessingScriptable::RefreshAssets() {
  // A path, if given, wins over the settings set directly.
  if (!m_PPSettingsPath.empty()) m_PPSettings = LoadAsset<PostProcessSettings>(m_PPSettingsPath);
  if (!m_PPSettings || !m_PPSettings->m_PPShader) return SetEnabled(false);
  // The new material has none of the keywords yet, so Refresh must follow.
  m_PPMat = std::make_shared<Material>(m_PPSettings->m_PPShader);
  Refresh();
}

// Call it after a change of the settings: the keywords and the sun are not looked up again in each
// frame.
void PostProcessingScriptable::Refresh() {
  m_tSun = FindObject("GodRaysDirection");
  if (m_PPMat) SetKeywords();
}

/// Also in frames that nobody sees, so that the next one knows how fast the camera is.
void PostProcessingScriptable::LateUpdate() {
  const auto* camera = object->Get<Camera>();
  if (!camera) return SetEnabled(false);
  prevViewProjMat = std::exchange(currentViewProjMat, camera->ProjectionMatrix() * camera->ViewMatrix());
}

void PostProcessingScriptable::SetKeywords() const {
  const PostProcessSettings& look = *m_PPSettings;
  Material& own = *m_PPMat;
  // An effect without a single round, or below without strength, counts as off.
  own.SetKeyword("BLOOM_ON", look.m_bBloom && look.m_iBloomIterations > 0);
  own.SetKeyword("LENS_FLARES_ON", look.m_bLensFlares && look.m_iLensFlareInterations > 0);
  own.SetKeyword("LENS_DIRT_ON", look.m_bLensDirt && look.m_fLensDirtMultiplier > 0);
  own.SetKeyword("COLOR_GRADING_ON", look.m_LUT && look.m_fColorGradingMult > 0);
  own.SetKeyword("DOF_ON", look.m_bDOF);
  own.SetKeyword("SIMPLE_BLUR", !look.m_bSmartBlur);
  own.SetKeyword("GODRAYS_ON", look.m_bGodRays && m_tSun);
  own.SetKeyword("EYE_EXPOSURE_ON", m_bAutoEyeExposure);
}

// ---- Steps ----

PostProcessingScriptable::Buffer PostProcessingScriptable::Make(const Buffer& source, int divisor) {
  // At least one pixel is left on each side: 1280x720 by 4 gives 320x180, and a side of 3 gives 1.
  return RenderTexture::Temporary(std::max(source->Width() / divisor, 1), std::max(source->Height() / divisor, 1));
}

// Draws with the values the material has at this moment, so set them before the call. It returns
// the result so that passes can be nested.
PostProcessingScriptable::Buffer PostProcessingScriptable::Through(int pass, const Buffer& source,
                                                                   Buffer result) const {
  Drawing::FullScreen(source, result, *m_PPMat, pass);
  return result;
}

/// `reach`: upright and across.
PostProcessingScriptable::Buffer PostProcessingScriptable::Blur(const Buffer& source, int times,
                                                                const glm::vec2& reach) const {
  Buffer blurred = source;
  // Each round is two passes, each into a new picture because the previous one is being read. With
  // zero times the source itself comes back.
  for (int i = 0; i < times; ++i) {
    m_PPMat->SetVector("_Offsets", {0, reach.x, 0, 0});
    const Buffer upright = Through(kBlur, blurred, Make(source, 1));
    m_PPMat->SetVector("_Offsets", {reach.y, 0, 0, 0});
    blurred = Through(kBlur, upright, Make(source, 1));
  }
  return blurred;
}

void PostProcessingScriptable::SetBloomParams(const Buffer& source, float intensity, float threshold) const {
  // Makes the step equally long in pixels both ways: for 1920x1080 it is 0.0011 of the width and
  // 0.00195 of the height, about 2.1 pixels each.
  const float shape = static_cast<float>(source->Width()) / static_cast<float>(source->Height());
  m_PPMat->SetVector("_BloomParams", {1 / (shape * 512), 1.0f / 512, intensity, threshold});
}

void PostProcessingScriptable::BeforeCamera(Camera& camera) {
  if (!m_bMotionBlur || !m_PPMat || !m_velocityCamera) return;
  static const auto shader = Shader::Find("hidden/velocity");
  // Global, because the velocities are drawn with the replacement shader and not with m_PPMat.
  ShaderValues::Global().SetMatrix("_KineblurVPMatrix", prevViewProjMat);
  m_velocityBuffer =
      RenderTexture::Temporary(std::max(camera.PixelWidth() / 4, 1), std::max(camera.PixelHeight() / 4, 1), 24,
                               RenderTexture::Format::Light, Texture::Filter::Nearest);
  // Must come first, since the lines below replace some of the copied settings.
  m_velocityCamera->CopySettings(camera);
  m_velocityCamera->viewport = {0, 0, 1, 1};
  m_velocityCamera->background = Camera::Background::Color;
  m_velocityCamera->backgroundColor = {0, 0, 0, 1};
  m_velocityCamera->layers = Layers::Mask("Default") | Layers::Mask("Floor");  // robots stay sharp
  m_velocityCamera->replacementShader = shader;
  m_velocityCamera->DrawInto(m_velocityBuffer);
}

PostProcessingScriptable::Buffer PostProcessingScriptable::SmearByMotion(const Buffer& scene) const {
  // Short frames hold less movement, so it is scaled up: by 2 at 1/30 s and by 4 at 1/60 s. The
  // smear thus depends on speed and not on the frame rate.
  m_PPMat->SetFloat("_VelocityScale", 1 / (m_fSmoothFrame * 15));
  m_PPMat->SetTexture("_VelocityBuffer", Blur(m_velocityBuffer, 2, {10, 10}));
  return Through(kMotionBlur, scene, Make(scene, 1));
}

/// The mean light of the picture, by halving it again and again, and how far the eyes have followed it.
void PostProcessingScriptable::MeasureLight(const Buffer& quarter) {
  Buffer light = Through(kLuminance, quarter, Make(quarter, 4));
  // Each step divides the sides by four: 480x270 becomes 120x67 above, then 30x16 and 7x4, where
  // the loop ends.
  while (static_cast<float>(std::max(light->Width(), light->Height())) > kLeastLight) {
    light = Through(kDownsample, light, Make(light, 4));
  }
  const Buffer one = Through(kDownsample, light, RenderTexture::Temporary(1, 1));
  // The first time there is no earlier value, so the eyes start out adapted to the present light.
  m_PPMat->SetTexture("_LastLuminance", m_AdaptLuminanceRT ? m_AdaptLuminanceRT : one);
  m_PPMat->SetFloat("_fDT", Time::Frame());
  // Not a temporary picture, because the next frame reads it. A new one is needed each time, as
  // this pass still reads the old one.
  m_AdaptLuminanceRT = Through(kAdaptLuminance, one, RenderTexture::Make({1, 1}));
  m_PPMat->SetTexture("_AdaptLuminance", m_AdaptLuminanceRT);
}

void PostProcessingScriptable::AddGlow(const Buffer& quarter) const {
  const PostProcessSettings& look = *m_PPSettings;
  // Both glow and streaks start from this picture, an eighth of the scene's size.
  const Buffer bright = Through(kBrightPart, quarter, Make(quarter, 2));
  if (look.m_bBloom) {
    const Buffer glow = Blur(bright, look.m_iBloomIterations, glm::vec2(look.m_fBloomBlurSize));
    m_PPMat->SetTexture("_Bloom", glow);
    // Stands inside the bloom branch because it blurs the finished glow further.
    if (look.m_bLensDirt) {
      m_PPMat->SetTexture("_LensBlur", Blur(glow, 1, glm::vec2(look.m_fLensDirtExtent)));
      m_PPMat->SetTexture("_LensDirt", look.m_LensDirtTexture);
      m_PPMat->SetFloat("_LensDirtIntensity", look.m_fLensDirtMultiplier);
    }
  }
  if (look.m_bLensFlares) {
    Buffer streaks = bright;
    for (int i = 0; i < look.m_iLensFlareInterations; ++i) {
      // Each round reaches further: 5, 7.5, 10 for a size of 1. The offset goes across only, which
      // draws the light out into streaks.
      const float reach = (0.5f * static_cast<float>(i) + 1) * look.m_fLensFlareSize * 5;
      m_PPMat->SetVector("_Offsets", {reach, 0, 0, 0});
      for (int twice = 0; twice < 2; ++twice) streaks = Through(kBlur, streaks, Make(bright, 1));
    }
    m_PPMat->SetTexture("_LensFlare", streaks);
    m_PPMat->SetColor("_LensFlareColor", look.m_cLensFlareColor);
  }
}

void PostProcessingScriptable::AddBackground(const Buffer& half, const Buffer& quarter) const {
  const PostProcessSettings& look = *m_PPSettings;
  if (!look.m_bDOF) return;
  const glm::vec4 focus(look.m_fFocusDistance, look.m_fApature, 0, 0);
  m_PPMat->SetVector("_DOFParameter", focus);
  // Discs are made from the half-size picture, the plain blur from the quarter.
  Buffer background = Through(kOutOfFocus, look.m_bBokeh ? half : quarter, Make(look.m_bBokeh ? half : quarter, 1));
  if (look.m_bBokeh) {
    const float shape = static_cast<float>(half->Width()) / static_cast<float>(half->Height());
    // The same vector now carries the disc's size. For a half picture of 960x540 and a size of 1.2
    // that is 0.0023 across and 0.0042 upright, 2.25 pixels each.
    m_PPMat->SetVector("_DOFParameter", {look.m_fBokehSize / 512, look.m_fBokehSize * shape / 512, 0, 1});
    m_PPMat->SetTexture("_VertBlurRT", Through(kUpBlur, background, Make(half, 1)));
    // The last pass needs both blurs: this one as its source, the other from "_VertBlurRT", which
    // therefore has to be set before.
    background = Through(kFinalBokeh, Through(kLeftDownBlur, background, Make(half, 1)), Make(half, 1));
    // Puts the focus back for the passes that follow.
    m_PPMat->SetVector("_DOFParameter", focus);
  } else {
    background = Blur(background, 2, glm::vec2(look.m_fBokehSize));
  }
  m_PPMat->SetTexture("_DofBlurTexture", background);
}

void PostProcessingScriptable::AddRays(const Camera& camera, const Buffer& scene, const Buffer& half,
                                       const Buffer& quarter) const {
  const PostProcessSettings& look = *m_PPSettings;
  if (!look.m_bGodRays || !m_tSun) return;
  using enum PostProcessSettings::EQuality;
  const Buffer& source = look.m_GodRaysQuality == High ? scene : look.m_GodRaysQuality == Medium ? half : quarter;
  // The sun is taken as a point 500 metres against its forward direction.
  m_PPMat->SetVector("_ScreenLightPos", glm::vec4(camera.WorldToViewport(m_tSun->Forward() * -kSunDistance), 0));
  const Buffer mask = Through(kGodRaysMask, source, Make(source, 1));
  m_PPMat->SetVector("_GodRaysParams", {kGodRaysExposure, 0, look.m_fWeight, look.m_fDensity});
  const Buffer rays = Through(kGodRays, mask, Make(source, 1));
  m_PPMat->SetTexture("_GodRaysOutput",
                      Through(kGodRaysBlur, Through(kGodRaysBlur, rays, Make(source, 1)), Make(source, 1)));
}

// ---- Each frame ----

void PostProcessingScriptable::Apply(Camera& camera, const Buffer& source, const Buffer& destination) {
  if (!m_PPMat) {
    Drawing::Copy(source, destination);
    return SetEnabled(false);
  }
  const PostProcessSettings& look = *m_PPSettings;
  SetBloomParams(source, look.m_fBloomIntensity, look.m_fBloomThreshold);
  // A fifth of the new frame time and four fifths of the old mean: 0.03 s after a mean of 0.02 s
  // gives 0.022 s. SmearByMotion divides by it, so it is updated first.
  m_fSmoothFrame = glm::mix(Time::Frame(), m_fSmoothFrame, 0.8f);
  // Nothing moves while the game stands still.
  const bool isMoving = m_bMotionBlur && m_velocityBuffer && Time::Frame() > 0 && prevViewProjMat != glm::mat4(0);
  const Buffer scene = isMoving ? SmearByMotion(source) : source;

  // Made from the smeared scene, so glow, blur and rays show the motion too.
  const Buffer half = Through(kDownsample, scene, Make(source, 2));
  const Buffer quarter = Through(kDownsample, half, Make(source, 4));
  if (m_bAutoEyeExposure) MeasureLight(quarter);
  AddGlow(quarter);
  AddBackground(half, quarter);
  AddRays(camera, scene, half, quarter);
  m_PPMat->SetTexture("_LUTexture", look.m_LUT);
  m_PPMat->SetFloat("_ColorGradingMult", look.m_fColorGradingMult);
  m_PPMat->SetFloat("_Brightness", look.m_fBrightness);
  m_PPMat->SetFloat("_Contrast", look.m_fContrast);
  m_PPMat->SetFloat("_Saturation", look.m_fSaturation);
  if (m_bIsPaused) {
    // Behind a menu the composite goes into a small square, 240x240 for a width of 1920, and is
    // stretched over the destination after the blur.
    const int side = std::max(source->Width() / 8, 1);
    const Buffer small = Through(kComposite, scene, RenderTexture::Temporary(side, side));
    // Replaces the look's values after the composite has used them; the next Apply sets them
    // again.
    SetBloomParams(source, 1, 0);
    Drawing::Copy(Blur(small, 2, {6, 6}), destination);
  } else {
    Drawing::FullScreen(scene, destination, *m_PPMat, kComposite);
  }
  for (const char* name : kBuffers) m_PPMat->Remove(name);  // they go back to the pool
}

void PostProcessingScriptable::Describe(Members& m) {
  m("m_PPSettings", m_PPSettings)("m_PPSettingsPath", m_PPSettingsPath)("m_bAutoEyeExposure", m_bAutoEyeExposure)(
      "m_bMotionBlur", m_bMotionBlur);
  m("m_bIsPaused", m_bIsPaused);
}
