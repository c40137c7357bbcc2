#pragma once
#include <glm/vec3.hpp>

#include "engine/core/component.h"

/// A hint that shows a swipe again and again: it appears, slides along and hides. The object's name, or its parent's,
/// says how far.
class Translate final : public Component {
 public:
  void Start() override;
  void Update() override;

 private:
  void HideForAWhile();
  void SetTranslate();

  glm::vec3 originalPoint{0}, targetPoint{0};
};
