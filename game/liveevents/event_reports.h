#pragma once
#include "game/liveevents/event_healing.h"
#include "game/liveevents/event_result.h"

/// What analytics hear of live events. Main thread only.
namespace EventReports {

/// Off to the arena, with the robots that `Globals` has.
void SendStart();
/// To be called when all is settled.
void SendResult(const EventResult::Outcome& outcome);
/// The selected robot was healed, and the price is paid.
void SendHealing(eHealMeans means, int price);
/// For the report on the player's money, of which such a fight brings none.
void SendLEModeFightEndQVA(bool isFightEnd);

}  // namespace EventReports
