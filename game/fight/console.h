#pragma once

/// Values that tune all fights of this run of the game, until somebody changes them.
namespace Console {

inline float TimeScaleValue = 1;      ///< of game time while a fight runs normally
inline bool bBlockButtonUsed = true;  ///< the block button works
inline bool bBackButtonUsed = false;  ///< there is none, and the simple computer steps back in place of blocking
inline bool bConsoleMenu = false;     ///< its main list is open
inline bool bConsoleOpened = false;   ///< the computer's robots take no decisions
// Parts of the audience, shown or hidden when a fight starts.
inline bool bCrowd2DEnabled = true;
inline bool bCrowd3DEnabled = true;
inline bool bCrowdStatic = true;

}  // namespace Console
