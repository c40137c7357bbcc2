#pragma once

/// The game's switch for the connectivity monitor, see QVInternet. Downloads of content ask here. Main thread only.
namespace QVInternetConnection {

void StartInternetMonitoring();
void StopInternetMonitoring();
/// Ends the round that is running. The next frame begins another one.
void PauseInternetMonitoring();
void ResumeInternetMonitoring();
/// There is a network, and the monitor has nothing against it.
bool IsInternetConnected();

}  // namespace QVInternetConnection
