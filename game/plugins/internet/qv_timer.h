#pragma once
#include <vector>

#include "engine/core/event.h"
#include "game/plugins/internet/timer.h"

/// The trusted clock of the game: calendars, daily rewards and offers run by it. It asks the time servers at the start
/// of the plugin layer and whenever the game comes back from the background; while it is there, the clock stands still.
class QVTimer : public QVPlugins::Internet::Timer {
 public:
  static QVTimer* Instance();

  /// The game goes to the background (true) or comes back, with the trusted time of that moment.
  static inline Event<bool, int64_t> OnTimerPause;

  /// Asks the time servers unless the clock already has a server's time.
  void Initialize();
  /// The callback gets the server's time, or 0. Calls while one is waiting share its answer. Main thread only.
  void RefreshCurrentTimeFromServer(std::function<void(int64_t)> callback);

 private:
  QVTimer();
  void OnApplicationPause(bool isPaused);
  void OnAnswer(int64_t serverTime);

  std::vector<std::function<void(int64_t)>> m_callbackForRefreshCurrentTimeRequest;
};
