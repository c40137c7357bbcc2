#pragma once
#include "game/arena/result/mode_standing.h"

/// How the player stands in the league that he has entered.
class LeagueStanding final : public ModeStanding {
 public:
  void Show();
};
