#pragma once
#include <glm/vec2.hpp>

#include "engine/core/component.h"
#include "engine/core/routine.h"

/// A camera's picture trembles, and its colours part, less and less until the time is over.
class Distortion {
 public:
  /// By so many percent of the picture's size at first. `camera` runs the routine, and has this as a member.
  void Start(Component& camera, float percent, float seconds);
  /// Of the red picture in this frame, as a share of the size; the blue one goes the other way.
  const glm::vec2& Offset() const { return m_vAbbAmt; }

 private:
  class PartedColors;
  Routine Tremble();

  float m_fDistortTime = 0;
  float m_fDistortAmt = 0;
  float m_fSubAmt = 0;  // lost each second
  glm::vec2 m_vAbbAmt{0};
};
