#pragma once
#include <atomic>
#include <functional>
#include <memory>

#include "engine/core/component.h"
#include "engine/core/routine.h"
#include "game/plugins/internet/qv_internet_config_data.h"

class QVInternetThread;

/// Knows whether the internet is really reachable, not only that there is a network, and keeps the trusted clock right:
/// a thread asks time servers every few seconds while the game is in front. Made on first use; it outlives all scenes.
class QVInternet : public Component {
 public:
  static QVInternet* Instance();

  void InitializeInternetMonitoring();
  /// The same; whoever waits for the routine goes on when the monitor runs.
  Routine Initialize();
  /// For good, until it is initialised again.
  void TerminateInternetMonitoring();
  /// Ends this round; the next frame begins another one.
  void StopInternetMonitoringThread();
  bool IsInitialized() const { return m_isInternetMonitoringInitialized; }
  bool IsInternetMonitoringInProgress() const;

  /// True too while nobody has monitored yet. Any thread may ask, once there is an instance.
  bool IsInternetConnected() const;
  /// The trusted time, see QVTimer.
  int64_t CurrentTimeMillis() const;
  /// What the servers told in the last round: 0 without a connection.
  int64_t CurrentRealTimeMillis() const;
  /// Asks the time servers once. The callback runs on another thread and gets 0 when none answers.
  void GetCurrentTimeMillisFromServer(std::function<void(int64_t)> callback);

  /// Reads the settings again, if the game's tables have any.
  void UpdateConfigData();

  void Created() override;
  void Update() override;
  void Paused(bool paused) override;
  void Quitting() override;
  void Destroyed() override;

 private:
  void StartInternetMonitoringThread();
  void OnFileDownloadComplete(std::string fileName);

  bool m_isInternetMonitoringInitialized = false;
  QVInternetConfigData m_configData;
  std::shared_ptr<QVInternetThread> m_currentInternetCheckThread;  // made once
  std::atomic<bool> m_hasMonitor = false;                          // the same for other threads
};
