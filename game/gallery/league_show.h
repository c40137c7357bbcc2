#pragma once
#include <string>
#include <vector>

#include "engine/core/object.h"
#include "engine/core/routine.h"
#include "game/pvp/screens/pvp_screen_names.h"

/// Goes on from the list of leagues to the screens around a series, with the player's strongest robots and opponents
/// who cost nothing. To its result it comes without the fights.
class LeagueShow final : public Component {
 public:
  // ---- The steps ----
  /// In a running league with series of so many fights. False: there is none, or the player has too few robots. The
  /// choice among the opponents opens when some are found.
  static bool FindOpponents(int fights);
  /// Leaves for the result. The player gives up the fights that are missing here.
  static void EndSeries(const std::vector<bool>& results);

  void Describe(Members& m) override;
  void Created() override;
  void Start() override { StartRoutine(Prepare()); }

 private:
  Routine Prepare();

  int fights = 3, wins = 2;
  std::string screen = PVPScreenNames::PVP_OPPONENT_SELECTION_SCREEN;
};
