#pragma once

/// For whatever has just put something else under the player's finger: the second half of a double tap doesn't choose
/// it. Screens, popups, messages and payments call it by themselves.
void EndDoubleTap();
