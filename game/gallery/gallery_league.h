#pragma once
#include <vector>

#include "engine/core/object.h"
#include "engine/core/routine.h"

/// Enters a league with the player's strongest robots, finds opponents, and comes from the series without having fought
/// it: to its result. Needs a save with a robot and some money, see tools/make_player.cpp, and the services.
class GalleryLeague final : public Component {
 public:
  int fights = 3;  ///< of a series; there is a league for each number up to 3
  int wins = 2;

  // ---- The steps, in the scene of the leagues ----
  /// The search that it begins has an end when `OpponentSearch` is not open any more. False: the player can't take part.
  static bool FindOpponents(size_t fights);
  /// Leaves for the result. Fights that are missing here the player gives up.
  static void EndSeries(const std::vector<bool>& results);

  void Describe(Members& m) override;
  void Created() override;
  void Start() override { StartRoutine(Play()); }

 private:
  Routine Play();
};
