#pragma once
#include "engine/core/component.h"
#include "engine/render/cube_map.h"

/// What all metal of the scene mirrors and is lit by from all around, unless its material has a cube map of its own.
class StudioLight final : public Component {
 public:
  std::shared_ptr<CubeMap> cube;

  void Describe(Members& m) override;
  void Enabled() override;
};
