#pragma once
#include "engine/core/component.h"
#include "engine/core/routine.h"
#include "engine/render/renderer.h"
#include "game/state/game_enums.h"

/// The look of an element on one mesh of a robot: surface and particles. The robot's model puts it on each mesh whose
/// part has an element. The upgrade screens use it for the light that runs over what was just upgraded.
class ElementalEffects final : public Component {
 public:
  /// In place of an earlier element. Some heads are so wide that they need the particles twice.
  void AttachEffect(eElement element, bool isWideHead, bool enableParticle);
  void StopEffect();

  /// A sweep of light over a part and all below it.
  void TransformEffect();
  /// A stock robot glows up along its outline.
  void LegendTransformEffect();

 private:
  using Materials = Renderer::MaterialList;
  Routine Sweep(Materials materials);
  static Routine Glow(Materials materials);

  float m_fAlpha = 0;  // of the sweep: all its meshes lower it, so that many are done sooner
};
