#pragma once
#include <glm/vec3.hpp>
#include <string>

#include "engine/core/component.h"
#include "engine/core/event.h"

/// Moves a chosen part of a robot to its place on the screen, in real time.
class AnimateMe final : public Component {
 public:
  /// One of them all has arrived: the name of its object.
  static inline Event<const std::string&> AnimationOver;

  /// Local places. With `start` false it stays where it is.
  void InitAnimation(const glm::vec3& startPos, const glm::vec3& endPos, bool start);

  void Describe(Members& m) override;
  void Update() override;

 private:
  glm::vec3 m_vStartPos{0}, m_vEndPos{0};
  float m_fSpeed = 50;  // units a second
  float m_fSpeedMutiplier = 1;
  double m_fStartTime = 0;
  bool bIsStarAnimate = false;
};
