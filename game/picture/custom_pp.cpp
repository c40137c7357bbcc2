#include "game/picture/custom_pp.h"

#include "engine/render/drawing.h"
#include "engine/render/material.h"
#include "engine/render/picture.h"
#include "engine/render/render_texture.h"
#include "game/state/globals.h"

namespace {

const RegisterComponent<CustomPP> s_class;

enum Pass { kCombine = 0, kBrightPart = 1, kBlurUpright = 2, kBlurAcross = 3, kRadialBlur = 6 };

}  // namespace

void CustomPP::Start() {
  ShaderValues::Global().Choose("WITH_LENS_FLARE", "WITHOUT_LENS_FLARE", FlareMultiplier > 0);
  if (fastBloomShader) fastBloomMaterial = std::make_shared<Material>(fastBloomShader);
}

void CustomPP::Apply(Camera&, const std::shared_ptr<RenderTexture>& source,
                     const std::shared_ptr<RenderTexture>& destination) {
  if (!fastBloomMaterial || Globals::m_iQualityLevel < 2) {
    Drawing::Copy(source, destination);
    return SetEnabled(false);
  }
  Material& material = *fastBloomMaterial;
  const auto through = [&](int pass, const std::shared_ptr<RenderTexture>& from) {
    auto result = RenderTexture::Temporary(std::max(source->Width() / 16, 1), std::max(source->Height() / 16, 1));
    Drawing::FullScreen(from, result, material, pass);
    return result;
  };
  material.SetVector("_Parameter", {blurSize, 0, threshhold, intensity});
  auto glow = through(kBrightPart, source);
  for (int i = 0; i < blurIterations; ++i) {
    material.SetVector("_Parameter", {blurSize + static_cast<float>(i), 0, threshhold, intensity});
    glow = through(kBlurAcross, through(kBlurUpright, glow));
  }
  if (bUseRadialBlur) {
    material.SetFloat("BlurStart", fBlurStart);
    material.SetFloat("BlurWidth", fBlurWidth);
    glow = through(kRadialBlur, glow);
  }
  material.SetTexture("_Bloom", glow);
  material.SetTexture("_DirtLensFlare", DirtLensFlareTexture);
  material.SetFloat("_DirtLensTextureAlpha", DirtTextureAlpha);
  material.SetFloat("_FlareMultiplier", FlareMultiplier);
  material.SetVector("_ChromaticAberration", glm::vec4(m_distortion.Offset(), 0, 0));
  material.SetFloat("_SceneSaturation", SceneSaturation);
  material.SetColor("_SceneColorize", SceneColorize);
  material.SetFloat("_OutGamma", fOutGamma);
  Drawing::FullScreen(source, destination, material, kCombine);
  material.Remove("_Bloom");
}

void CustomPP::Describe(Members& m) {
  m("threshhold", threshhold)("intensity", intensity)("blurSize", blurSize)("blurIterations", blurIterations);
  m("bUseRadialBlur", bUseRadialBlur)("fBlurStart", fBlurStart)("fBlurWidth", fBlurWidth);
  m("fastBloomShader", fastBloomShader)("DirtLensFlareTexture", DirtLensFlareTexture);
  m("DirtTextureAlpha", DirtTextureAlpha)("FlareMultiplier", FlareMultiplier);
  m("SceneSaturation", SceneSaturation)("SceneColorize", SceneColorize)("fOutGamma", fOutGamma);
}
