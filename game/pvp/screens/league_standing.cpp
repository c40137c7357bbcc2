#include "game/pvp/screens/league_standing.h"

#include "game/pvp/pvp_controller.h"

static const RegisterComponent<LeagueStanding> s_class;

void LeagueStanding::Show() {
  const PvPController& rules = PvPController::Instance();
  ShowNumbers({.winStreak = rules.GetWinSteak(),
               .multiplier = rules.GetMultiplier(),
               .score = rules.GetScore(),
               .milestone = rules.GetCurrentMileStoneNumber(),
               .milestoneScore = rules.GetCurrentAchivableMileStonePoints()});
}
