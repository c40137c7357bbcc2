#pragma once
#include "engine/core/object.h"
#include "engine/render/color.h"

/// The air of a scene: fog, and the light that falls on everything from all around. It holds until another scene's
/// controller says something else.
class FogController final : public Component {
 public:
  float m_fFogStart = 0;          // metres from the camera
  float m_fFogEnd = 0;            // 0: no fog
  Color m_cFogColor{0, 0, 0, 0};  // alpha: how dense it gets
  Color lightprobeColorMult;
  float lightprobeMult = 0.4f;

  void Start() override { Publish(); }
  /// Once more after a change.
  void Publish() const;
  void Describe(Members& m) override;
};
