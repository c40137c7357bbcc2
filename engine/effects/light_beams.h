#pragma once
#include "engine/core/object.h"
#include "engine/render/color.h"

/// Beams of light in the haze of the hall, all drawn in one call by the MeshRenderer beside it.
class LightBeams final : public Component {
 public:
  struct Beam {
    glm::vec3 from{0};
    glm::vec3 to{0};
    float width = 3;  // metres at its far end
    Color color;
    float strength = 0.16f;
    void Describe(Members& m);
  };
  std::vector<Beam> beams;

  void Describe(Members& m) override;
  void Created() override;
};
