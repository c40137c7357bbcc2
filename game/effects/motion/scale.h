#pragma once
#include <glm/vec3.hpp>

#include "engine/core/component.h"

/// Lets an object grow to 1.25 and shrink again for ever, in real time.
class Scale : public Component {
 public:
  void Start() override;
  void Update() override;

 protected:
  void Begin(const glm::vec3& start, const glm::vec3& end, float speed);
  bool m_isBackAndForth = true;

 private:
  glm::vec3 from{1}, to{1};
  float m_fSpeed = 1;  // of the scale, a second
  double m_fStartTime = 0;
};

/// Lets an object pop up from nothing again and again, in real time.
class ScaleUp final : public Scale {
 public:
  void Start() override;
};
