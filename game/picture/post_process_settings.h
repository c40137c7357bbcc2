#pragma once
#include "engine/content/asset.h"
#include "engine/core/enum_names.h"
#include "engine/core/members.h"
#include "engine/render/color.h"

class Picture;
class Shader;

/// A whole look for cameras in one file, for `PostProcessingScriptable`: one value a line, "m_fBloomThreshold 1.1". The
/// ending is ".look".
class PostProcessSettings final : public Asset {
 public:
  /// Of the pictures in which rays are drawn.
  NAMED_ENUM_IN_CLASS(EQuality, Low, Medium, High)

  bool m_bBloom = false;
  float m_fBloomThreshold = 1;
  float m_fBloomIntensity = 1;
  int m_iBloomIterations = 1;
  float m_fBloomBlurSize = 0.5f;  // 1 is 1/512 of the picture's height

  bool m_bLensFlares = false;
  Color m_cLensFlareColor;
  float m_fLensFlareSize = 1;
  int m_iLensFlareInterations = 1;

  bool m_bLensDirt = false;
  std::shared_ptr<Picture> m_LensDirtTexture;
  float m_fLensDirtMultiplier = 1;
  float m_fLensDirtExtent = 1;

  float m_fBrightness = 1;
  float m_fContrast = 1;
  float m_fSaturation = 1;
  std::shared_ptr<Picture> m_LUT;  // see `gradedBy` in content/shaders/picture_parts.glsl
  float m_fColorGradingMult = 0;

  bool m_bDOF = false;
  bool m_bBokeh = false;     // by discs
  bool m_bSmartBlur = true;  // sharp robots don't bleed into the background
  float m_fBokehSize = 1.2f;
  float m_fFocusDistance = 0.5f;  // as `DofFocusDistance` and `DofApature` of PostProcessing
  float m_fApature = 1;

  bool m_bGodRays = false;
  float m_fDensity = 0.29f;
  float m_fWeight = 1.2f;
  EQuality m_GodRaysQuality = EQuality::Low;

  std::shared_ptr<Shader> m_PPShader;

  /// Names the values for the file.
  void NameValues(Members& m);
};
