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
// What he does on the map, and on the screen with the result: "Info_Button", "Reward_Chest".
void SendMapAction(const std::string& action);
void SendResultAction(const std::string& action);

}  // namespace TagEvents
