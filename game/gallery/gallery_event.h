#pragma once
#include "engine/core/object.h"

/// Begins a fight of the first live event with the player's strongest robot, without the menu; or comes from it without
/// having fought, and goes on to its result. Needs a save with a robot, see tools/make_player.cpp, and the services,
/// since events go by their clock.
class GalleryEvent final : public Component {
 public:
  bool isFought = true;
  bool isWon = true;  ///< if it isn't

  /// The first event, and in it the player's strongest robot. False when one of them isn't there, or not yet.
  static bool ChooseFirst();

  void Describe(Members& m) override;
  void Start() override;
  void Update() override;

 private:
  bool Begin() const;
  bool m_isOver = false;
  double m_end = 0;  // of waiting for the services
};
