#pragma once

/// A new player builds his first robot from parts. While the menu has no parts screen, he gets a whole one, and the
/// tutorials around the building are over.
namespace FirstRobot {

/// False: the player can build, or has a robot.
bool GiveWhereNoneCanBeBuilt();

}  // namespace FirstRobot
