#pragma once
#include <glm/vec2.hpp>

#include "engine/core/object.h"

/// Lets a part of a screen slide and fade to its place each time the screen opens.
class SlideIn final : public Component {
 public:
  void Describe(Members& m) override;
  void Enabled() override;

 private:
  glm::vec2 m_from{-24, 0};  // points, seen from its place
};
