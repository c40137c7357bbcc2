/*
 * Loads the scene of the leagues, looks for opponents in a league with the wanted number of
 * fights, and books an invented series there. Play runs across that change of scene, which is why
 * Created makes the object persistent. The search that FindOpponents begins must have ended before
 * EndSeries begins the fight.
 */
#include "game/gallery/gallery_league.h"

#include "engine/core/log.h"
#include "engine/scene/scenes.h"
#include "game/arena/fight_mode.h"
#include "game/gallery/lone_start.h"
#include "game/online/qv_leagues.h"
#include "game/online/qv_player.h"
#include "game/pvp/online/async_controller.h"
#include "game/pvp/opponent_search.h"
#include "game/pvp/pvp_controller.h"
#include "game/pvp/pvp_fight.h"
#include "game/pvp/screens/pvp_ui_controller.h"

static const RegisterComponent<GalleryLeague> s_class;

void GalleryLeague::Describe(Members& m) { m("fights", fights)("wins", wins); }

void GalleryLeague::Created() {
  LoneStart::RunFor("PVPScene");
  object->MakePersistent();
}

bool GalleryLeague::FindOpponents(size_t fights) {
  PvPController& rules = PvPController::Instance();
  for (const PvPData::League& league : QV_AsyncMultiplayer::CurrentPlayer->leagues->RunningLeagues()) {
    // The order counts: FightCount is read only after the parameters of this very league have been
    // loaded.
    if (!rules.LoadLeaguePrams(*league) || rules.currentFightData.FightCount() != fights) continue;
    AsyncController::Instance()->SelectLeague(league);
    rules.LoadOwnedRobotData();
    if (rules.m_lstOwnedRobots.empty()) return false;
    auto& chosen = rules.currentFightData.selectedRobots;
    chosen = rules.m_lstOwnedRobots;
    // Leaves one robot for each fight, the last one repeated if need be: robots A and B in 3
    // fights become A, B, B. The check for an empty list above is what allows back().
    chosen.resize(fights, chosen.back());
    rules.UpdatePlayerTotalRank();
    return OpponentSearch::Instance().Begin(OpponentSearch::Kind::First) == OpponentSearch::Obstacle::None;
  }
  return false;
}

void GalleryLeague::EndSeries(const std::vector<bool>& results) {
  PvPFight::Begin();
  FightMode& mode = FightMode::Current();
  for (const bool isWon : results) mode.FightEnded(isWon);
  // Only a series that is over gets settled here; otherwise GiveUp supplies the way out.
  if (!mode.Series()->IsOver()) return LeaveArena(mode.GiveUp());
  mode.Settle();
  LeaveArena(mode.ResultScreen());
}

Routine GalleryLeague::Play() {
  Scenes::Load("PVPScene");
  co_await Until([] { return PVPUIController::Find() && PVPUIController::Find()->HasOpenScreen(); });
  const bool canFight = FindOpponents(static_cast<size_t>(fights));
  co_await Until([] { return !OpponentSearch::Instance().IsOpen(); });
  // canFight says no more than that a search began. An empty first slot afterwards means that it
  // brought no opponent.
  if (!canFight || PvPController::Instance().oppSlots[0].empty()) {
    LogError("the player has no robot, money or energy for a league: tools/make_player writes a save with all");
    co_return;
  }
  std::vector<bool> results(static_cast<size_t>(fights), false);
  // The wins come first: 2 of 3 give true, true, false. The minimum keeps the filling inside the
  // vector when wins is greater than fights.
  std::fill_n(results.begin(), std::min(wins, fights), true);
  EndSeries(results);
}
