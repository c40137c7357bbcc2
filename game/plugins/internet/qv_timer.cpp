#include "game/plugins/internet/qv_timer.h"

#include "game/plugins/plugins_manager.h"
#include "game/utils/debug.h"
#include "game/utils/qv_unity_main_thread_helper.h"

constexpr const char* kName = "QVPlugins.Utilities.QVTimer";

QVTimer* QVTimer::Instance() {
  static auto* instance = new QVTimer;  // the monitor's thread may outlive static objects
  return instance;
}

QVTimer::QVTimer() { PluginsManager::OnApplicationPaused.Add(this, &QVTimer::OnApplicationPause); }

void QVTimer::Initialize() {
  if (!IsInitialized()) RefreshCurrentTimeFromServer({});
}

void QVTimer::RefreshCurrentTimeFromServer(std::function<void(int64_t)> callback) {
  const bool isWaiting = !m_callbackForRefreshCurrentTimeRequest.empty();
  if (callback) m_callbackForRefreshCurrentTimeRequest.push_back(std::move(callback));
  if (isWaiting) {
    QVPluginsLogs::Log(
        "QVTimer->>RefreshCurrentTimeFromServer->>Already in progress, will merge this request wth existing request");
    return;
  }
  Timer::RefreshCurrentTimeFromServer([this](int64_t serverTime) { OnAnswer(serverTime); }, 3, 5);
}

void QVTimer::OnAnswer(int64_t serverTime) {
  QVPluginsLogs::LogImportant("QVTimer->>RefreshCurrentTimeFromServer->>Server Time: {0}", serverTime);
  if (serverTime > 0) SetServerTimeInMillis(serverTime, true);
  if (m_callbackForRefreshCurrentTimeRequest.empty()) return;
  QVUnityMainThreadHelper::ExecuteActionOnMainThread(
      [callbacks = std::exchange(m_callbackForRefreshCurrentTimeRequest, {}), serverTime] {
        for (const auto& callback : callbacks) {
          try {
            callback(serverTime);
          } catch (const std::exception& error) {
            QVPluginsLogs::LogFormat("QVTimer->>RefreshCurrentTimeFromServer->>Exception: {0}", error);
          }
        }
      });
}

void QVTimer::OnApplicationPause(bool isPaused) {
  QVPluginsLogs::LogFormat("QVTimer->>OnApplicationPause->>Called, isPaused: {0}", isPaused);
  QVUnityMainThreadHelper* helper = QVUnityMainThreadHelper::Instance();
  helper->OnApplicationPauseStart(kName);
  OnTimerPause(isPaused, CurrentMilliSeconds());
  if (isPaused) {
    StopStopwatch();
  } else {
    RefreshCurrentTimeFromServer({});
  }
  helper->OnApplicationPauseEnd(kName);
}
