#pragma once
#include <glm/vec3.hpp>
#include <memory>
#include <vector>

#include "engine/core/component.h"

/// A banner of the fight display: it slides to its place, rests there and fades. At its end it goes back, hides itself
/// and leaves the lane that it is in.
class TranslateAndFade final : public Component {
 public:
  using Lane = std::vector<Ref<TranslateAndFade>>;
  std::weak_ptr<Lane> holder;

  /// Begins at its own place. The factor is its alpha, which sinks by 2 a second once it is there: 3 rests for a second
  /// before it fades, 0.2 is soon gone.
  void SetTranslateEffect(const glm::vec3& targetOffset, float factor);
  void SetFadeFactor(float factor) { fadeFactor = factor; }

  void Created() override { RecordPlace(); }
  void Start() override;
  void Update() override;

 private:
  void RecordPlace();
  void FadeOut();
  void ShowFactor();

  glm::vec3 originalPos{0}, targetPoint{0};
  float fadeFactor = 1;
};
