#pragma once
#include "engine/core/object.h"

/// Begins the player's next fight on his ladder of the teams, without the menu. Needs a save with robots, see
/// tools/make_player.cpp; who has chosen no roster yet gets one of his strongest.
class GalleryLadder final : public Component {
 public:
  int fight = -1;  ///< in place of the next one

  /// Answers whether the player has robots.
  static bool PrepareFight(int fight = -1);

  void Describe(Members& m) override;
  void Start() override;
};
