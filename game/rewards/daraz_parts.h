#pragma once
#include "game/state/save/saved_value.h"

namespace Globals {

/// The leagues in which a reward box has brought a part of the robot daraz, a bit for each. Achievements ask for them.
inline SavedValue<int> DarazPartsOwned("DarazPartsOwned");

}  // namespace Globals
