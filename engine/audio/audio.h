#pragma once
#include <span>

/// Where sounds go. Unless the program asks for the speakers they go to a silent device that runs with the program's
/// clock: tests and runs without a display behave the same everywhere and disturb nobody.
namespace Audio {

/// To be called before the first sound. Without a device, or when it is lost, the game runs on in silence.
void UseSpeakers();
bool UsesSpeakers();

/// What the silent device has played in this frame: left and right in turn, 44,100 of each a second.
std::span<const float> LastPlayed();

}  // namespace Audio
