#pragma once

/// Hands on what the window system reports since the last call: touches and keys to the queue of input events, the
/// background and the focus to the world. In the background it waits until the program comes back. False: the program
/// is asked to end.
bool HandleWindowEvents();

/// Asks the player before the window closes, and sees to the rest. False: it can't ask now, and the program ends.
void SetCloseQuestion(bool (*ask)());

/// Brings all that the game keeps to the disk: when it goes into the background, and at its end.
void SaveEverything();

/// With false the game stands still while its window lacks the focus.
void SetRunsWithoutFocus(bool runs);
