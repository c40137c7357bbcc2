#pragma once
#include <string>

/// The popups around a video stand on the way into a fight, or on from its result. Afterwards they let the player go on
/// from the screen behind them: `screenName` is its controller's current one. Other screens just stay.
void GoOnFrom(const std::string& screenName, bool hasWatched);
/// From that screen he comes into his fight, whichever button led to the video.
bool LeadsIntoFight(const std::string& screenName);
