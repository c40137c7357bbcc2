#pragma once
#include <memory>

#include "engine/core/event.h"

class CustomRobot;
class MainController;

/// What the menu asks of parts of the game that stand above it. They put their own answers in place before `main`, as
/// game/state/upper_game.h tells; without them the answers are those that stand here. Main thread only.
///
/// Screens and popups need none of this: the menu finds them by their layouts, see menu_layouts.h.
namespace UpperMenu {

// ---- Moments; add a handler to have something done at them ----
/// All screens stand, and the first one is about to open.
constinit inline Event<> OnStarted;
/// The first screen was opened, or another controller took over.
constinit inline Event<> OnMenuOpened;

// ---- Loading ----
/// The picture that covers the screen while scenes load and the menu starts.
inline void (*ShowLoadingScreen)(bool isShown) = [](bool) {};
/// Whether all that the game downloads later is there. Else `DownloadAssets` sees to it and calls
/// `MainController::InitScreen` when the menu can go on.
inline bool (*IsDownloadComplete)() = [] { return true; };
inline void (*DownloadAssets)() = [] {};

// ---- The online account ----
inline bool (*IsAccountReady)() = [] { return true; };
/// Once for each start of the game, when it is online: logs in, and then opens the first screen. False: there is
/// nothing to log in to.
inline bool (*LogIn)(MainController& menu) = [](MainController&) { return false; };
/// Whether a popup asks the player to wait for the services.
inline bool (*IsPleaseWaitOn)() = [] { return false; };
/// Ends old tutorials for those who played before these existed.
inline void (*CheckExistingUsers)() = [] {};

// ---- Other screens ----
/// The reward of a career fight is on the screen, so it need not be shown again.
inline void (*EndCareerReward)() = [] {};
inline bool (*IsDailyRewardAvailable)() = [] { return false; };
inline bool (*IsMoreGamesPopupOn)() = [] { return false; };
inline bool (*IsElementConversionPopupActive)() = [] { return false; };

// ---- Robots ----
/// The selected robot in 3D, in the middle of the ring; null when none is selected.
inline std::shared_ptr<CustomRobot> (*MakeSelectedRobot)() = []() -> std::shared_ptr<CustomRobot> { return nullptr; };

}  // namespace UpperMenu
