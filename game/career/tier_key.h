#pragma once
#include <string>

#include "game/state/game_enums.h"

/// What each tier counts for itself is saved under a name that ends with the tier's: "CurrentLadderNoUW1".
inline std::string TierKey(const char* key, int tier) { return key + NameOf(static_cast<eTier>(tier)); }
