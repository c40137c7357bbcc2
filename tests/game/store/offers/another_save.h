#pragma once
#include <gtest/gtest.h>

#include "game/state/save/custom_player_pref.h"
#include "game/utils/json_value.h"

/// The save goes to the server and comes back, as at a login: whoever keeps values of it in memory reads them again.
inline void ReplaceSaveByItsCopy() {
  JsonValue::Map copy;
  for (const auto& [key, value] : CustomPlayerPref::GetPlayerPrefDictList()) copy[key] = value;
  ASSERT_TRUE(CustomPlayerPref::LoadPlayerPrefFromDictList(copy));
}
