#pragma once
#include <cstdint>

/// Fights in a real arena between robots with all abilities, while somebody hits the player's buttons and pauses as
/// chance will have it. Prints each one that doesn't come to a proper end, with the seed that repeats it, and answers
/// how many these are.
int RunWildFights(int fights, uint64_t seed);
