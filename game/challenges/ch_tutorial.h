#pragma once
#include "engine/core/enum_names.h"
#include "game/state/save/saved_value.h"

/// How far the player has come in learning about the challenges. Zones and list show `eCONGRATS`, the screen of a
/// challenge the three steps after it; who goes on from there to a fight is through.
namespace ChTutorial {

NAMED_ENUM(eTUTORIAL_STEPS, eCONGRATS, eGRAND_REWARD, eCH_INTRO_GREEN, eCH_INTRO_RED, eOVER)
inline SavedValue<eTUTORIAL_STEPS> Step("key_ch_tut_status");
/// The one before the first fight.
inline SavedValue<bool> IsPrefightOver("key_chf_tut_status");

}  // namespace ChTutorial
