#pragma once
#include <vector>

#include "game/tagteam/tag_ladder_info.h"

/// Makes the other team to measure: each of its robots mirrors one of the strongest of the player's roster, and
/// together they are by the fight's percentage stronger. Who comes back to a fight meets the same team, until the next
/// checkpoint is reached. For the screen before the fight. Main thread only.
namespace TagOpponents {

/// Gives the fight's opponents strength and element, and the fight the rating that it recommends. A replay of a
/// checkpoint has a difficulty of its own, and its team is made anew each time.
void GenerateOppRobotAPS(TagFightInfo& fight);
/// The ladder's fights are made anew from here on.
void Forget(eTagLadderType ladder);

/// Ranks of the player's first team together, to be compared with `m_iRecommendedRating`.
int PlayerRating();
/// How hard the fight is for the first team with the health that it has now, from 0.07 to 0.95; 0.5 is even. It goes
/// into the fight's record too.
float CalculateDifficulty(const TagFightInfo& fight);

}  // namespace TagOpponents
