#pragma once
#include <functional>

/// What the game's first scenes do with services that stand above them, in this order. They put their own answers in
/// place before `main`, as game/state/upper_game.h tells; without them the start goes on as these say. Main thread
/// only.
namespace UpperStart {

/// Analytics and messages of the app's platform.
inline void (*StartAppPlatform)() = [] {};
/// The game variables are there.
inline void (*StartABTests)() = [] {};
inline void (*StartBackend)() = [] {};
inline void (*StartRemoteConfiguration)() = [] {};
/// Asked every half second until it is.
inline bool (*IsRemoteConfigurationReady)() = [] { return true; };
/// Prices and robots come after this, so that tests can change them.
inline void (*ReadABTests)() = [] {};

/// Whether advertisements may know the player, as he says.
inline void (*AskForConsent)(int playerAge, std::function<void(bool isAccepted)> answer) =
    [](int, std::function<void(bool)> answer) { answer(true); };
/// Finds out which advertisement brought the player.
inline void (*StartAttribution)() = [] {};
inline void (*StartAds)(float playerAge) = [](float) {};

}  // namespace UpperStart
