/*
 * Turns 27 numbers from the scene's text into six shader vectors. Created parses the text into
 * coeff, and Update packs and sends them each frame, so a change of coeff shows without another
 * call. Nothing is sent unless the scene has a FogController.
 */
#include "game/picture/irradiance_env_map.h"

#include <sstream>

#include "engine/render/renderer.h"
#include "game/picture/fog_controller.h"

static const RegisterComponent<IrradianceEnvMap> s_class;

std::array<glm::vec4, 6> IrradianceEnvMap::Pack(const Coefficients& coeff) {
  using B = SHBasis;
  std::array<glm::vec4, 6> packed;
  for (size_t channel = 0; channel < 3; ++channel) {
    // The colours are interleaved: green (channel 1) of the third coefficient (k = 2) is coeff[7].
    const auto c = [&](size_t k) { return coeff[3 * k + channel]; };
    // The term of c(6) has the form 3z² - 1. Its constant part is subtracted here in w, its z²
    // part is in the second vector.
    packed[channel] = {-B::fC1 * c(3), -B::fC1 * c(1), B::fC1 * c(2), B::fC0 * c(0) - B::fC3 * c(6)};
    packed[3 + channel] = {B::fC2 * c(4), -B::fC2 * c(5), 3 * B::fC3 * c(6), -B::fC2 * c(7)};
  }
  return packed;
}

void IrradianceEnvMap::Describe(Members& m) { m("coefficients", m_numbers); }

void IrradianceEnvMap::Created() {
  std::istringstream numbers(m_numbers);
  for (float& number : coeff) numbers >> number;  // 0 for those that are missing
}

void IrradianceEnvMap::Start() {
  if (auto* renderer = object->Get<Renderer>()) renderer->usesLightProbes = true;
}

void IrradianceEnvMap::SetTexture(std::shared_ptr<Texture> texture) {
  auto* renderer = object->Get<Renderer>();
  if (Material* material = renderer ? renderer->OwnMaterial() : nullptr) {
    material->SetTexture("_MainTex", std::move(texture));
  }
}

void IrradianceEnvMap::Update() {
  auto* renderer = object->Get<Renderer>();
  Material* material = renderer && FindComponent<FogController>() ? renderer->OwnMaterial() : nullptr;
  if (!material) return;
  constexpr std::array<const char*, 6> kNames = {"cAr", "cAg", "cAb", "cBr", "cBg", "cBb"};
  const auto packed = Pack(coeff);
  for (size_t i = 0; i < packed.size(); ++i) material->SetVector(kNames[i], packed[i]);
}
