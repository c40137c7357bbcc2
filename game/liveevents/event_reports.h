#pragma once
#include "game/liveevents/event_result.h"

/// What analytics hear of fights in live events. Main thread only.
namespace EventReports {

/// Off to the arena, with the robots that `Globals` has.
void SendStart();
/// To be called when all is settled.
void SendResult(const EventResult::Outcome& outcome);

}  // namespace EventReports
