#pragma once
#include "engine/core/object.h"
#include "game/state/game_enums.h"

/// Comes from the player's next fight in the career, the challenges or the teams without fighting it, and goes on to
/// the screen of its result. To judge that screen and all that follows. Needs a save with a robot, see
/// tools/make_player.cpp.
class GalleryResult final : public Component {
 public:
  /// The player's next fight there, or that one on the ladder of the teams. False: he has no robot.
  static bool ChooseFight(eGameModes mode, int fight = -1);
  /// Fights the chosen fight in an instant: with a special move when it is won, unless that would lose it.
  static void EndFight(bool isWon);

  eGameModes mode = eGameModes::TOURNAMENT;
  bool isWon = true;
  int fight = -1;  ///< on the ladder of the teams, in place of the next one

  void Describe(Members& m) override;
  void Start() override;
};
