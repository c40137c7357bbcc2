#pragma once
#include <span>

/// Where sounds go. Unless the program asks for a device nobody hears them, and they run on with its clock: tests and
/// runs without a display behave the same everywhere, disturb nobody and decode nothing.
namespace Audio {

/// To be called before the first sound. Without a device, or when it is lost, the game runs on in silence.
void UseSpeakers();
bool UsesSpeakers();

/// The same with a device that plays in step with the program's clock and only tells what it played.
void UseSilentDevice();
/// What the silent device has played in this frame: left and right in turn, 44,100 of each a second.
std::span<const float> LastPlayed();

/// All sounds stand still, while the program is in the background.
void Hold(bool held);

/// Some device plays the sounds, or will.
bool IsHeard();

}  // namespace Audio
