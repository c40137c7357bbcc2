// The leagues that run for some time.
#include "services/backend/backend.h"

namespace {

BackendJson Details(const BackendCall& call) {
  Rows league = call.database.Query("SELECT league FROM leagues WHERE id = ?", call.places[0]);
  if (!league.Next()) throw BackendError(-70001, "E_NO_LEAGUE", "There is no such league");
  return {{"league", BackendJson::parse(league.Text(0))}};
}

const BackendService s_leagues(
    [](Database& database) {
      // A league is JSON, as game/backend/leagues/fn_league.cpp reads it.
      database.Run("CREATE TABLE IF NOT EXISTS leagues (id TEXT PRIMARY KEY, league TEXT)");
    },
    {{"GET leagues/{id}", &Details}});

}  // namespace
