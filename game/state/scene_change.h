#pragma once
#include <string>

#include "game/state/game_enums.h"

/// Goes to another scene behind a loading screen of that kind, at the end of this frame. A screen that is to open there
/// is named in `Globals::LastScreenInfo` before. Nearly all changes of scenes go this way.
void ChangeScene(eLoadingType loadingType, const std::string& sceneName);

namespace Globals {
inline std::string NextLeveltoLoad = "Menu3Dscene";  ///< what the scene "Loading" loads
inline eLoadingType eCurrLoadingType = eLoadingType::NONE;
}  // namespace Globals
