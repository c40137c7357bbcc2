#pragma once

namespace Globals {

// By the player, for achievements and statistics.
inline bool bIsBoostUsed = false;   ///< in any fight since the program started
inline bool IsBuffEquiped = false;  ///< since his last won fight; who counts that win clears it

}  // namespace Globals
