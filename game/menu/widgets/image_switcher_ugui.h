#pragma once
#include "engine/core/component.h"
#include "engine/core/routine.h"

class Image;

/// Shows several pictures in turn, each fading into the next one: offers and news that share a place.
class ImageSwitcher_ugui final : public Component {
 public:
  void Describe(Members& m) override;
  void Start() override;
  void Enabled() override;
  void LateUpdate() override;

 private:
  Routine SwitchImages();

  std::vector<Ref<Image>> images;
  float switchInterval = 10;  // seconds that a picture stands
  float fadeDuration = 1;     // seconds, whatever the game's speed
  float switchTimer = 0;
  size_t currentIndex = 0;
  size_t nextIndex = 0;
  bool isFading = false;
};
