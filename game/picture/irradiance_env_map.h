#pragma once
#include <array>
#include <string>

#include "engine/core/object.h"

class Texture;

/// The constants by which spherical harmonics become light.
struct SHBasis {
  static constexpr float s_fSqrtPI = 1.7724539f;
  static constexpr float fC0 = 0.28209478f;  // 1 / (2 sqrt(pi))
  static constexpr float fC1 = 0.32573497f;  // sqrt(3) / (3 sqrt(pi))
  static constexpr float fC2 = 0.2731371f;   // sqrt(15) / (8 sqrt(pi))
  static constexpr float fC3 = 0.07884789f;  // sqrt(5) / (16 sqrt(pi))
};

/// Lights its object's surface by the light that was measured at one place: nine numbers for each colour, which its
/// shader gets as the vectors "cAr" to "cBb". It needs a scene with light from all around, see FogController. No scene
/// has such measurements yet.
class IrradianceEnvMap final : public Component {
 public:
  using Coefficients = std::array<float, 27>;  ///< red, green and blue of the first one, then of the second
  Coefficients coeff{};

  /// Of the surface itself.
  void SetTexture(std::shared_ptr<Texture> texture);

  /// In the order cAr, cAg, cAb, cBr, cBg, cBb.
  static std::array<glm::vec4, 6> Pack(const Coefficients& coeff);

  /// The scene gives the numbers as "coefficients", with blanks between them.
  void Describe(Members& m) override;
  void Created() override;
  void Start() override;
  void Update() override;

 private:
  std::string m_numbers;
};
