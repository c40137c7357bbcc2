#pragma once
#include <string>

#include "game/challenges/ch_fight.h"

class FightAnalysisData;

/// The rules by which a challenge's fight is judged, from the record that the arena has made.
namespace ChObjectives {

/// The value has X and Y, "2-45". One that can't be read is never met.
bool DoesPlayerFulfillRewardCond(Ch_FtRw_Const objective, const std::string& value, const FightAnalysisData& fight);
/// The rule that the player has broken, so that the fight is lost: the last one, or null.
const ChFight::ModifierData* FindLostCause(const ChFight& rules, const FightAnalysisData& fight);

}  // namespace ChObjectives
