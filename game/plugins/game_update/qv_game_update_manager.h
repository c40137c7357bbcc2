#pragma once
#include <optional>
#include <string>

#include "game/plugins/game_update/game_update_config_data.h"

/// Tells the game whether another version of it should be offered or demanded, and opens the store for it. The popup is
/// the game's own.
namespace QVGameUpdateManager {

inline constexpr const char* kSkippedVersion = "forceUpdateSkipVersion";  // in the plugins' preferences

/// Of the last check.
inline std::optional<GameUpdateConfigData> configData;

/// By the game variables. Without an offer, `IsVersionChanged` of the answer is false.
const GameUpdateConfigData& CheckForGameUpdate();
/// By the build's own file "force_update_data", with texts and pictures for the popup, which are downloaded first.
void CheckForGameUpdate(std::function<void(const GameUpdateConfigData&)> callback);
/// The player skips what is on offer: it is not offered again until there is another version.
void SetSkipUpdateState(bool isSkipped);
/// The skipped version, or an empty text.
std::string GetSkipUpdateState();
/// The game's page there.
void OpenAppStore();

}  // namespace QVGameUpdateManager
