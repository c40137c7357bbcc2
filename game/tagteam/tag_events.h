#pragma once
#include <string>

#include "game/tagteam/tag_result.h"

/// What analytics hear of fights of teams. Main thread only.
namespace TagEvents {

/// A fight begins: who is in the roster and who waits.
void SendStart();
/// To be called when all is settled.
void SendResult(const TagResult::Outcome& outcome);
/// Whether the player goes on with his next team: "Yes", "No".
void SendNextTeamAnswer(const std::string& answer);

}  // namespace TagEvents
