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
/// at once. The amounts and textures hold for all robots alike, only the keywords are the part's own.
class TransformPart final : public Component {
 public:
  Ref<DynamicVFX> dynamicVFX;  ///< the element's particles; without them the change stops half-way
  Ref<Object> robotObject;     ///< all meshes of this tree change

  /// `onFinished` is called when the whole change has been seen; not in fights of teams.
  void StartEffect(std::function<void()> onFinished, eElement element, bool withParticles);
  /// Takes the fire off. The other elements stay.
  void StopEffect();
  /// The whole look at once.
  void ConvertToElemental(eElement element);

 private:
  using Renderers = std::vector<Ref<MeshRenderer>>;
  Routine Transform(std::function<void()> onFinished, eElement element, bool withParticles);
  Routine TransformBackToNormal();

  Renderers robotMeshRenderers;
  std::array<float, static_cast<size_t>(eElement::MAX)> m_amounts = {};  // how far each element has grown
};
