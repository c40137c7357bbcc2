#pragma once
#include "engine/core/object.h"
#include "game/state/game_enums.h"

/// Plays all effects of a folder side by side in the order of their names, again and again, as if they hung on fists
/// that swing in circles.
class GalleryEffects final : public Component {
 public:
  std::string folder;
  int columns = 8;
  glm::vec2 spacing{1.5f, 1.6f};  ///< metres
  float period = 3;               ///< seconds

  void Describe(Members& m) override;
  void Start() override;
  void Update() override;

 private:
  void Play();

  std::vector<Ref<Object>> m_playing;
};

/// Gives the GalleryRobot beside it the look of an element.
class GalleryElement final : public Component {
 public:
  eElement element = eElement::FIRE;

  void Describe(Members& m) override;
  void Start() override;
};
