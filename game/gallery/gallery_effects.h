#pragma once
#include "engine/core/object.h"
#include "game/state/game_enums.h"

/// Plays all effects of a folder side by side, again and again; the log tells their names row by row.
class GalleryEffects final : public Component {
 public:
  std::string folder;
  int columns = 7;
  glm::vec2 spacing{1.5f, 1.6f};  ///< metres
  float period = 3;               ///< seconds

  void Describe(Members& m) override;
  void Start() override;

 private:
  void Play();
};

/// Gives the GalleryRobot beside it the look of an element.
class GalleryElement final : public Component {
 public:
  eElement element = eElement::FIRE;

  void Describe(Members& m) override;
  void Start() override;
};
