#pragma once
#include <atomic>
#include <functional>
#include <memory>
#include <stop_token>
#include <string>

#include "game/plugins/internet/qv_internet_config_data.h"

/// Asks time servers for the time: once, or again and again on a thread of its own. That tells both whether the
/// internet is there and what time it is. `QVInternet` owns the one that goes on; the trusted clock asks with
/// short-lived ones.
class QVInternetThread : public std::enable_shared_from_this<QVInternetThread> {
 public:
  explicit QVInternetThread(QVInternetConfigData configData) : m_configData(std::move(configData)) {}

  void StartInternetMonitorThread();
  void StopInternetMonitorThread();
  bool IsThreadRunning() const { return m_isThreadRunning; }

  /// One round: asks the servers in their order until one tells the time, with a second between two. 0 when none does.
  /// `status` is that of the last one asked. Blocks; any number of threads may ask at once.
  int64_t GetCurrentMillis(int& status, const std::stop_token& stop) const;

  /// The result of the monitor's last round, -1 after a stop.
  int64_t CurrentMillis() const { return m_currentMillis; }
  bool IsInternetConnected() const { return m_isInternetConnected; }

 private:
  void Monitor(const std::stop_token& stop);
  /// One round, and the pause in milliseconds that follows it.
  int RunRound(int pause, const std::stop_token& stop);
  int64_t GetMillisFromHTTPServer(const std::string& server, int& status, const std::stop_token& stop) const;

  const QVInternetConfigData m_configData;
  std::stop_source m_stop;  // of the running monitor: an old one ends even if a new one has begun
  std::atomic<bool> m_isThreadRunning = false;
  std::atomic<int> m_threadId = 0;
  std::atomic<int> m_updateTimeIncrement = 0;
  std::atomic<int64_t> m_currentMillis = 0;
  std::atomic<bool> m_isInternetConnected = true;
};

/// The time in an answer of an NTP server, in milliseconds since 1970; 0 for one that is too short or tells none.
int64_t GetTimeFromNTPServerResponse(std::string_view answer);
