#pragma once
#include <string>

#include "game/state/game_enums.h"

/// Labels in the player's language that are put together from a robot's name, a reward's code or a robot's numbers, so
/// that all screens say the same.
namespace Globals {

std::string GetPartLocalization(eBodyPartType part);
/// "x 300", in one line.
std::string GetQuantityText(int quantity);
/// Of the abilities that one number describes. For all of them see `DescribeAbility`, game/robots/abilities/.
std::string GetLegendAbilityText(eRobotAbility ability, float primaryValue);
std::string GeModDescText(eMods mod, ePotency potency);
/// "VANTOR Intro". Heavy moves count from 0.
std::string GetMoveName(const std::string& robotName, eCustomRobotAnimTypes animType);
/// A title and a line about a reward. `itemName` is its code: "vantor-HEAD-SILVER", "2_1" for a mod. "Empty" for
/// rewards without a tooltip and codes that say nothing.
std::string GetTooltipText(eRewardType rewardType, const std::string& itemName);

}  // namespace Globals
