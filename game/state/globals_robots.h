#pragma once
#include <string>
#include <string_view>

/// Rules for single robots, which are known by pieces of their names ("zozav" also means "zozavgold"), and the fixed
/// rates between currencies. In the names of the rates silver is coins and gold is cash.
namespace Globals {

/// The folder of clips that fits the robot's skeleton: "robot" for most.
std::string GetAnimName(std::string_view robotName);
/// It has a skeleton of its own.
bool IsDifferentBones(std::string_view robotName);
bool IsExclusiveRobot(std::string_view robotName);
/// Its ability works at all times, not only after a full upgrade.
bool IsAbilitySpecialRobot(const std::string& robotName);
bool isHasUniqueMovesSound(std::string_view robotName);

int GetGoldValue(int iSilver);
int GetSilverValue(int iGold);
int GetShardsValueFromSilver(int iSilver);
int GetShardsValueFromGold(int iGold);

}  // namespace Globals
