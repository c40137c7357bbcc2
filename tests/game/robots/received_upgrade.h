#pragma once
#include "engine/app/device_clock.h"
#include "game/robots/owned_robots_info.h"

/// The next stage of the player's robot comes while he looks at a screen.
inline void ReceiveUpgrade(const char* robot) {
  COwnedRobotsInfo::Instance().UpgradeRobot(robot, 60);
  DeviceClock::Set(DeviceClock::Now().AddSeconds(61));
}
