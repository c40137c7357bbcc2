#pragma once
#include <array>
#include <functional>
#include <vector>

#include "engine/core/object.h"
#include "engine/core/routine.h"
#include "game/state/game_enums.h"

class DynamicVFX;
class MeshRenderer;

/// Changes the surface of a robot's part into that of an element, within a second or so. In fights of teams it does so
/// at once, and so does the rest of a change when the part is hidden. Amounts and textures hold for all robots
/// alike, only the keywords are the part's own.
class TransformPart final : public Component {
 public:
  Ref<DynamicVFX> dynamicVFX;  ///< the element's particles
  Ref<Object> robotObject;     ///< all meshes of this tree change

  /// `onFinished` is called when the part has its whole look; not in fights of teams.
  void StartEffect(std::function<void()> onFinished, eElement element, bool withParticles);
  /// Takes the fire off. The other elements stay.
  void StopEffect();
  /// The whole look at once.
  void ConvertToElemental(eElement element);
  /// Brings a change to its end now: before a photo, or when nobody sees it any more.
  void Finish();

  void Disabled() override { Finish(); }

 private:
  using Renderers = std::vector<Ref<MeshRenderer>>;
  /// Runs while the part is seen. `rest` does at once what is left of it when it is cut off.
  void StartChange(Routine change, std::function<void()> rest);
  Routine Transform(std::function<void()> onFinished, eElement element, bool withParticles);
  Routine TransformBackToNormal();

  Renderers robotMeshRenderers;
  std::function<void()> m_rest;
  std::array<float, static_cast<size_t>(eElement::MAX)> m_amounts = {};  // how far each element has grown
};
