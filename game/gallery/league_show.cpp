#include "game/gallery/league_show.h"

#include "engine/core/log.h"
#include "game/arena/fight_mode.h"
#include "game/gallery/lone_start.h"
#include "game/online/qv_leagues.h"
#include "game/online/qv_player.h"
#include "game/pvp/online/async_controller.h"
#include "game/pvp/pvp_controller.h"
#include "game/pvp/pvp_fight.h"
#include "game/pvp/screens/pvp_ui_controller.h"

using namespace PVPScreenNames;

namespace {

const RegisterComponent<LeagueShow> s_class;

PVPUIController* Leagues() { return PVPUIController::Find(); }

PvPData::League FindLeague(int fights) {
  for (const PvPData::League& league : QV_AsyncMultiplayer::CurrentPlayer->leagues->RunningLeagues()) {
    const auto terms = LeagueTerms::Read(*league);
    if (terms && static_cast<int>(terms->mode) == fights) return league;
  }
  return nullptr;
}

}  // namespace

void LeagueShow::Describe(Members& m) { m("fights", fights)("wins", wins)("screen", screen); }
void LeagueShow::Created() { LoneStart::RunFor("PVPScene"); }

bool LeagueShow::FindOpponents(int fights) {
  const PvPData::League league = FindLeague(fights);
  if (!league) return false;
  AsyncController::Instance()->SelectLeague(league);
  Leagues()->ShowScreen(PVP_ROBOT_SELECTION_SCREEN);
  return OpponentSearch::Instance().Begin(OpponentSearch::Kind::OthersForVideo) == OpponentSearch::Obstacle::None;
}

void LeagueShow::EndSeries(const std::vector<bool>& results) {
  PvPFight::Begin();
  FightMode& mode = FightMode::Current();
  for (const bool isWon : results) mode.FightEnded(isWon);
  if (!mode.Series()->IsOver()) return LeaveArena(mode.GiveUp());
  mode.Settle();
  LeaveArena(mode.ResultScreen());
}

Routine LeagueShow::Prepare() {
  co_await Until([] { return Leagues() && Leagues()->HasOpenScreen() && !QV_AsyncMultiplayer::IsBusy(); });
  if (!FindOpponents(fights)) {
    LogError("there is no such league, or the player has too few robots: tools/make_player writes a save with more");
    co_return;
  }
  co_await Until([] { return Leagues()->CurrentScreenName() == PVP_OPPONENT_SELECTION_SCREEN; });
  if (screen == PVP_RESULT_SCREEN) {
    std::vector<bool> results(static_cast<size_t>(fights));
    std::fill_n(results.begin(), std::min(wins, fights), true);
    EndSeries(results);
  } else if (screen != PVP_OPPONENT_SELECTION_SCREEN) {
    Leagues()->ShowScreen(screen);
  }
}
