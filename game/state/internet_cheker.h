#pragma once
#include "engine/core/event.h"

/// Tells the game when the internet comes or goes: the scenes of live events and versus fights, and the clock of the
/// server. It only looks at what the plugins' connectivity monitor has found out, every two seconds while the game is
/// in front.
namespace InternetCheker {

/// From the first scene on; later calls do nothing.
void Initialize();

/// At this moment. Screens ask before they start something online.
bool bInternetAvailable();

/// True: the internet is there again. It counts as there until the first look.
inline Event<bool> OnInternetConnectivityStatusChange;

}  // namespace InternetCheker
