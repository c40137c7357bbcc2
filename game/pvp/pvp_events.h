#pragma once
#include "game/pvp/opponent_search.h"
#include "game/pvp/pvp_result.h"

/// What analytics hear of the leagues. Main thread only.
namespace PvPEvents {

/// The player has paid for opponents: the first ones, or others for so many times since he sees some.
void SendSearch(const OpponentSearch::Bill& bill, int searches = 0);
/// He takes the selected one.
void SendChoice();
/// Off to the arena, with the series that `PvPController` has.
void SendStart();
/// That series is over, and paid.
void SendResult();
/// He has got it.
void SendMileStone(const std::string& leagueId, const PvPResult::MilestoneReward& reward);

// ---- For the reports on his purse, see `FightMode` ----
std::string SubGameMode();
std::string FightName();
/// Milestones that he has reached, his place, his points, and for which places the reward is that he would get.
std::string MileStoneString();
/// The end of the series, with the steel of all its fights; or he quits.
void SendPVPModeFightEndQVA(int steel, bool isFightEnd);

}  // namespace PvPEvents
