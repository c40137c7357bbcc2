#pragma once

/// The way from the screen before a fight into the arena, for the event and the robot that the player has selected in
/// `LiveEventsController`. Main thread only.
namespace EventFight {

/// Makes the next opponent, `Globals::opponentRobot`. False, and nothing has changed, when there is none to be had.
bool FindOpponent();
/// How hard it will be against him, as the dial shows it: wounds of the player's robot count.
float CalculateDifficulty();
/// Off to the arena.
void Begin();

}  // namespace EventFight
