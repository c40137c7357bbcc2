#pragma once
#include <string>

#include "game/state/game_enums.h"

class CustomRobotData;
class RobotInfo;

/// How analytics events of all modes name robots, boosts and outcomes of the current fight. Main thread only.
namespace FightEventWords {

/// "Custom_2" for the robot that the player has built in that slot, else its name in small letters.
std::string IdOf(const RobotInfo& robot);
/// What players read over the opponent, in small letters.
std::string OpponentName();
/// "vantor.GOLD.CAT_2;hexley.ELEMENTAL_FIRE.CAT_1;..."
std::string PartsOf(const CustomRobotData& robot);
int RankOf(const RobotInfo& robot);

/// "NoBuff" without one.
std::string NameOfBoost(eTappableBuff boost);
/// The player's in this fight: with "_C" when it is used up, else "_NC".
std::string PlayerBoost();

bool IsWon();
inline const char* Outcome() { return IsWon() ? "Won" : "Lost"; }

}  // namespace FightEventWords
