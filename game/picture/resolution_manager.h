#pragma once
#include <glm/vec2.hpp>

/// Weak phones render fewer pixels than their screen has, and show them larger. From the loading screens on the game
/// asks for that; the quality tier decides how many they are.
namespace ResolutionManager {

/// What this tier renders of a screen with that many pixels.
glm::ivec2 LowResolution(const glm::ivec2& screen);
/// For trials: renders that share of the width and height in place of the tier's. Both lie between 0 and 1.
void SetScaleFactor(float x, float y);
void SetLowResolution();
void SetHighResolution();

}  // namespace ResolutionManager
