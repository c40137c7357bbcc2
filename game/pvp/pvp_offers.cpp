// What the offers of robots ask of the leagues.
#include "game/pvp/pvp_controller.h"
#include "game/state/fight_analysis_data.h"
#include "game/store/upper_store.h"

static const bool s_answers = [] {
  // Live events answer too.
  static const auto otherRobots = UpperStore::GetRobots;
  UpperStore::GetRobots = [](eGameModes mode) {
    return mode == eGameModes::PVP ? PvPController::Instance().m_lstOwnedRobots : otherRobots(mode);
  };
  static const auto otherPlace = UpperStore::GetPlaceOfRobotOffer;
  UpperStore::GetPlaceOfRobotOffer = [] {
    const bool isHere = FightAnalysisData::Instance().m_eFightModePlayed == eGameModes::PVP;
    return isHere ? PvPData::Instance().CurrentLeagueId() : otherPlace();
  };
  return true;
}();
