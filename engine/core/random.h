#pragma once
#include <cstdint>

/// The game's one source of chance. Main thread only.
namespace Random {

/// The same seed gives the same game.
void SetSeed(uint64_t seed);
/// From `low` to below `high`; equal ends give that end.
int Range(int low, int high);
/// Both ends included.
float Range(float low, float high);
/// 0 to 1, both included.
float Value();

}  // namespace Random
