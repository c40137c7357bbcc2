#pragma once
#include "engine/core/object.h"

/// The people on the stands around the object: upright cards in rising rows, drawn in one call. They sway, jump and
/// raise their arms by themselves; the shader crowd.glsl moves them. Needs a MeshRenderer beside it.
class Crowd final : public Component {
 public:
  int rows = 11;
  float firstRow = 9.8f;  // metres from the middle
  float rowDepth = 0.95f;
  float rise = 0.5f;  // metres from row to row
  float peoplePerMetre = 0.95f;
  glm::vec2 places{0, 360};  // degrees around the middle from one end of the stand to the other; 0 is +x, 90 is +z
  float cheer = 0.35f;       // 0: they sit still, 1: the whole hall jumps

  void Describe(Members& m) override;
  void Created() override;
  void Update() override;

 private:
  float m_shownCheer = -1;
};
