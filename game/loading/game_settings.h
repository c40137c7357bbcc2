#pragma once

/// Sets the game's rules and switches by the maker's game variables, brings the save up to this version, and starts
/// what depends on both: offers, rewards for videos, announcements. The start calls it before anybody reads the save; a
/// second call reads the variables again.
void UpdateGameVariableValues();
