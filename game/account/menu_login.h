#pragma once

/// What the menu shows of the login: it starts with the first screen of each start of the game, and whatever comes of
/// it ends with a screen or a popup. `FNPluginManager` does the work. Without a menu scene nothing is shown.
namespace MenuLogin {

/// Shows what the start has brought. `isForced`: logs in anew first, for players who want to go to the
/// leagues, and leads them there.
void initAsyncPlugin(bool isForced);
/// For the manager's operations: shows what has come of them.
void OnCallBackFNPluginManager();

// ---- What popups and the options ask for. Each waits behind the popup that asks the player to wait ----
void CreateLogin();
/// Logs in to the account that was found, and brings its save here.
void LoadProfile();
/// Logs in with the social network, and finds or links the account of that person.
void OnFBLogin();

/// In place of an empty menu.
void OpenMenuIfNothingIsOpen();

}  // namespace MenuLogin
