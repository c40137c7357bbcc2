#pragma once

class PlayerRobotInfo;

/// The robot's upgrades have changed: a built robot gets its bonus when all parts have come to the last stage of one
/// league, a stock robot its ability. Tells the player of it.
void CheckAbilityUnlock(PlayerRobotInfo& robot);
