/*
 * Holds one camera's look and decides which effects are drawn. Start builds the material and finds
 * the sun, SetShaderKeywords turns the look and the phone's tier into global keywords, and Apply
 * or ApplyWithTone gives each frame to a CameraEffects. The CopyValues methods change fields
 * alone, so the keywords have to be set after them.
 */
#include "game/picture/post_processing.h"

#include "engine/render/drawing.h"
#include "engine/render/material.h"
#include "engine/render/picture.h"
#include "game/picture/camera_effects.h"
#include "game/picture/quality_level.h"
#include "game/state/globals.h"

namespace {

const RegisterComponent<PostProcessing> s_class;

constexpr float kSpecialFocus = -0.08f, kSpecialAperture = 4.55f;

void TakeIfThere(std::shared_ptr<Picture>& own, const std::shared_ptr<Picture>& other) {
  if (other) own = other;
}

}  // namespace

// With m_bUsePPOnlyInMenu set, a camera in an arena gets no effects even at level 2 or above.
bool PostProcessing::IsAllowed() const {
  return Globals::m_iQualityLevel >= 2 && (IsMenuLevel || !QualityLevel::m_bUsePPOnlyInMenu);
}

void PostProcessing::Start() {
  // Overrides what the scene file says.
  UseFlares = false;
  const auto shader = LoadAsset<Shader>("Shaders/Custom/New_Shaders/MobileBloomDOF");
  // ppMat stays null on this way out, which Apply and ApplyWithTone check for.
  if (!IsAllowed() || !shader) return SetEnabled(false);
  ppMat = std::make_shared<Material>(shader);
  sunObj = FindObject("GodRaysSource");
  SetShaderKeywords();
}

void PostProcessing::SetShaderKeywords() {
  using namespace QualityLevel;
  if (!IsGameCam) return;
  ShaderValues& all = ShaderValues::Global();
  all.Choose("WITH_LENS_FLARE", "WITHOUT_LENS_FLARE", FlareMultiplier > 0 || !m_bUseDirtFlares);
  const bool hasBlur = UseDOF && m_bUseDof;
  // Writes the field itself, so UseBloom stays true after the blur is switched off.
  if (hasBlur) UseBloom = true;
  all.Choose("WITH_DOF", "NO_DOF", hasBlur);
  all.SetKeyword("WITH_BLOOM", UseBloom && m_bUseBloom);
  all.SetKeyword("WITH_GOD_RAYS", UseGodRays && GodRaysExposure > 0 && m_bUseGodRays);
  all.Choose("WITH_FLARES", "NO_FLARES", UseFlares && m_bUseLensFlares);
  // The namespace has to be spelled out: the bare name would find this class's own member, which
  // is being set here.
  m_bUseCombinedBloomDOF = hasBlur && QualityLevel::m_bUseCombinedBloomDOF;
  all.Choose("DOF_WITH_BLOOM", "DOF_WITHOUT_BLOOM", m_bUseCombinedBloomDOF);
  all.Choose("HEAT_HAZE_ON", "HEAT_HAZE_OFF", UseHeatHaze && m_bUseHeatHaze);
}

// ---- One camera's look for another ----

void PostProcessing::TakeLook(const PostProcessing& other) {
  // Assigns just the CameraLook part; pictures, blur and CameraExtras are outside it. It must come
  // before the line that sets UseDOF, which depends on the UseGodRays taken over here.
  static_cast<CameraLook&>(*this) = other;
  TakeIfThere(DirtLensFlareTexture, other.DirtLensFlareTexture);
  TakeIfThere(vignetteTexture, other.vignetteTexture);  // each arena has its own sun
  // Without this SetShaderKeywords would return at once for the camera that takes over.
  IsGameCam = true;
  UseDOF = UseBokehDOF = !UseGodRays;
  DofFocusDistance = kSpecialFocus;
  DofApature = kSpecialAperture;
}

void PostProcessing::CopyValuesFromCam(const PostProcessing* other) {
  if (!other) return;
  TakeLook(*other);
  static_cast<CameraExtras&>(*this) = *other;
  TakeIfThere(HeatHazeTexture, other->HeatHazeTexture);
  TakeIfThere(HeatHazeMaskTexture, other->HeatHazeMaskTexture);
  if (other->m_HeatHazeTransform) m_HeatHazeTransform = other->m_HeatHazeTransform;
}

void PostProcessing::CopyValuesFromGameCam() {
  const Object* camera = FindObject(GameCamName);
  const auto* look = camera ? camera->Get<PostProcessing>() : nullptr;
  if (look) TakeLook(*look);
}

// ---- Each frame ----

void PostProcessing::Apply(Camera& camera, const std::shared_ptr<RenderTexture>& source,
                           const std::shared_ptr<RenderTexture>& destination) {
  if (!ppMat || !IsAllowed()) {
    Drawing::Copy(source, destination);
    // The scene is copied first, so that this frame still has its picture.
    return SetEnabled(false);
  }
  CameraEffects effects(*this, *ppMat, camera, source);
  m_bIsPaused ? effects.DrawPaused(destination) : effects.Draw(destination, sunObj, false);
}

bool PostProcessing::ApplyWithTone(Camera& camera, const std::shared_ptr<RenderTexture>& source,
                                   const std::shared_ptr<RenderTexture>& destination) {
  // False means that nothing was drawn into the destination. A paused camera also ends here,
  // because the picture behind a menu is drawn by Apply alone.
  if (!ppMat || !IsAllowed() || m_bIsPaused) return false;
  CameraEffects(*this, *ppMat, camera, source).Draw(destination, sunObj, true);
  return true;
}

void PostProcessing::Describe(Members& m) {
  m("IsGameCam", IsGameCam)("IsMenuLevel", IsMenuLevel)("GameCamName", GameCamName);
  m("UseBloom", UseBloom)("BloomThreshold", BloomThreshold)("BloomIntensity", BloomIntensity);
  m("m_iBloomIterations", m_iBloomIterations)("BloomBlurSize", BloomBlurSize)("BlurSizeLowQuality", BlurSizeLowQuality);
  m("UseFlares", UseFlares)("m_iFlareIterations", m_iFlareIterations)("m_cFlareColor", m_cFlareColor);
  m("FlareIntensity", FlareIntensity)("LensFlareSize", LensFlareSize)("FlareMultiplier", FlareMultiplier);
  m("DirtLensFlareTexture", DirtLensFlareTexture);
  m("UseDOF", UseDOF)("DofBlurSize", DofBlurSize)("DofFocusDistance", DofFocusDistance)("DofApature", DofApature);
  m("UseBokehDOF", UseBokehDOF)("BokehSize", BokehSize)("BokehIterations", BokehIterations);
  m("UseGodRays", UseGodRays)("GodRaysExposure", GodRaysExposure)("GodRaysLength", GodRaysLength);
  m("vignetteTexture", vignetteTexture);
  m("UseColorGrading", UseColorGrading)("ColorGradingLUT", ColorGradingLUT);
  m("UseHeatHaze", UseHeatHaze)("HeatHazeTexture", HeatHazeTexture)("HeatHazeMaskTexture", HeatHazeMaskTexture);
  m("m_fHeatHazeInvMult", m_fHeatHazeInvMult)("m_HeatHazeTransform", m_HeatHazeTransform);
  m("SceneBrightness", SceneBrightness)("SceneGamma", SceneGamma)("SceneSaturation", SceneSaturation);
  m("SceneColorize", SceneColorize)("PauseScreenTint", PauseScreenTint)("m_bIsPaused", m_bIsPaused);
}
