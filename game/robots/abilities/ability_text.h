#pragma once
#include <string>

struct RobotAbilityValues;

/// What a robot's ability does in a fight, in the player's language. Empty for none.
std::string DescribeAbility(const RobotAbilityValues& ability);
