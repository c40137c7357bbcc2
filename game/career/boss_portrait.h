#pragma once
#include <string>

/// The face of the boss who ends that tier of the tournament, for `Utility::GetRobotPortrait`.
std::string PortraitOfBoss(int tier);
