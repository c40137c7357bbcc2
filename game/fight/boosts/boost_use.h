#pragma once

namespace Globals {

inline bool bIsBoostUsed = false;  ///< by the player, in any fight since the program started; for achievements

}  // namespace Globals
