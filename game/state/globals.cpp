#include "game/state/globals.h"

#include "engine/core/random.h"
#include "game/state/labels/globals_text.h"
#include "game/state/save/custom_player_pref.h"
#include "game/state/save/save_keys.h"

const std::vector<std::string> Globals::arenaNames = {
    "abandon_factory",  "airplane_hanger", "arena_jungle", "gullhaven",   "cruise_deck",
    "panaromic_center", "power_station",   "roof_top",     "port_ellery", "utility_tunnel"};

std::string Globals::GetRandomArenaName() {
  return arenaNames[static_cast<size_t>(Random::Range(0, static_cast<int>(arenaNames.size())))];
}

void Globals::Init() {
  const std::string lastSaved = CustomPlayerPref::GetString(PlayerPrefData::Key_LAST_SAVED_TIME);
  LastTimeInSeconds = lastSaved.empty() ? 0 : ConvertToLong(lastSaved);
  for (const auto& [volume, key] : {std::pair(&gMusicVol, PlayerPrefData::Key_Music_Volume),
                                    {&gSFXVol, PlayerPrefData::Key_Sfx_Volume},
                                    {&gCrowdVol, PlayerPrefData::Key_Crowd_Volume}}) {
    // 0: the player has never chosen one.
    if (const float saved = CustomPlayerPref::GetFloat(key); saved > 0) *volume = std::min(saved, 1.0f);
  }
}
static const bool s_readsAgain = (CustomPlayerPref::OnSaveReplaced.Add(&Globals::Init), true);

const std::map<std::string, std::string> Globals::gQVAScreenEvent = {
    {"title_screen", "Main_Menu"},
    {"myrobot_new", "Robot_storage"},
    {"upgrade_internal_parts_new", "Upgrade"},
    {"customization", "Paintshop"},
    {"tier_selection_screen_new", "Fight_Modes"},
    {"rewardscreen_update", "Fight Result"},
};
