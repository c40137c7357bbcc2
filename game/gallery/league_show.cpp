#include "engine/core/log.h"
#include "engine/core/object.h"
#include "engine/core/routine.h"
#include "game/gallery/lone_start.h"
#include "game/online/qv_leagues.h"
#include "game/online/qv_player.h"
#include "game/pvp/online/async_controller.h"
#include "game/pvp/pvp_controller.h"
#include "game/pvp/screens/pvp_screen_names.h"
#include "game/pvp/screens/pvp_ui_controller.h"
#include "game/robots/player_robot_info.h"

using namespace PVPScreenNames;

namespace {

/// Goes on from the list of leagues to what comes before a series, with the player's strongest robots and opponents who
/// cost nothing.
class LeagueShow final : public Component {
 public:
  void Describe(Members& m) override { m("fights", fights)("screen", screen); }
  void Created() override { LoneStart::RunFor("PVPScene"); }
  void Start() override { StartRoutine(Prepare()); }

 private:
  static PVPUIController* Leagues() { return PVPUIController::Find(); }

  /// A running one with series of so many fights.
  PvPData::League FindLeague() const {
    for (const PvPData::League& league : QV_AsyncMultiplayer::CurrentPlayer->leagues->RunningLeagues()) {
      const auto terms = LeagueTerms::Read(*league);
      if (terms && static_cast<int>(terms->mode) == fights) return league;
    }
    return nullptr;
  }

  bool FindOpponents() const {
    const PvPData::League league = FindLeague();
    if (!league) return false;
    AsyncController::Instance()->SelectLeague(league);
    Leagues()->ShowScreen(PVP_ROBOT_SELECTION_SCREEN);
    return OpponentSearch::Instance().Begin(OpponentSearch::Kind::OthersForVideo) == OpponentSearch::Obstacle::None;
  }

  Routine Prepare() {
    co_await Until([] { return Leagues() && Leagues()->HasOpenScreen() && !QV_AsyncMultiplayer::IsBusy(); });
    if (!FindOpponents()) {
      LogError("there is no such league, or the player has too few robots: tools/make_player writes a save with more");
      co_return;
    }
    co_await Until([] { return Leagues()->CurrentScreenName() == PVP_OPPONENT_SELECTION_SCREEN; });
    if (screen != PVP_OPPONENT_SELECTION_SCREEN) Leagues()->ShowScreen(screen);
  }

  int fights = 3;
  std::string screen = PVP_OPPONENT_SELECTION_SCREEN;
};

const RegisterComponent<LeagueShow> s_class;

}  // namespace
