/*
 * Polls the connectivity monitor in a coroutine and raises an event when the answer differs from
 * the last one. Pausing the game stops the loop and resuming starts a new one. The last answer
 * outlives the pause, so a change in between is reported after the return.
 */
#include "game/state/internet_cheker.h"

#include "engine/core/routine.h"
#include "game/plugins/internet/qv_internet.h"
#include "game/plugins/plugins_manager.h"

namespace {

bool s_isCreated = false;
bool s_wasConnected = true;
Task s_watch;

Task Watch() {
  while (true) {
    const bool isConnected = InternetCheker::bInternetAvailable();
    if (isConnected != s_wasConnected) {
      s_wasConnected = isConnected;
      InternetCheker::OnInternetConnectivityStatusChange(isConnected);
    }
    co_await RealSeconds(2);
  }
}

void OnApplicationPause(bool isPaused) {
  // Stopped on resume as well, so that two loops never run side by side.
  s_watch.Stop();
  if (!isPaused) s_watch = Watch();
}

}  // namespace

void InternetCheker::Initialize() {
  if (s_isCreated) return;
  s_isCreated = true;
  PluginsManager::OnApplicationPaused.Add(&OnApplicationPause);
  QVInternet::Instance()->InitializeInternetMonitoring();
  s_watch = Watch();
}

bool InternetCheker::bInternetAvailable() { return QVInternet::Instance()->IsInternetConnected(); }
