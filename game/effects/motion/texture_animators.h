#pragma once
#include <glm/vec2.hpp>

#include "engine/core/component.h"

/// Shows the tiles of a picture one after the other, a second each, from left to right and row by row.
class uvScroll final : public Component {
 public:
  int m_nTattosX = 2;  ///< tiles side by side
  int m_nTattosY = 2;  ///< rows

  void Describe(Members& m) override;
  void Update() override;

 private:
  int m_iIterator = 0;
  float m_fElpasedTime = 0;
};

/// Moves the picture over its object's surface.
class ScrollTexture final : public Component {
 public:
  glm::vec2 scrollDir{0};
  bool smoothTrans = false;  ///< else in steps of `scrollDir` * `offset`, `snapTime` seconds apart
  float snapTime = 1;
  float offset = 0.5f;

  void Describe(Members& m) override;
  void Start() override;
  void Update() override;

 private:
  double tempTime = 0;  // of the next step
};
