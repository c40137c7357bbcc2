/*
 * Owns one monitor object and switches its thread on and off with the life of the game. A flag
 * records that monitoring is wanted, and each frame starts the thread again if it is wanted but
 * not running. Pausing merely stops the thread, while terminating clears the flag too, so that no
 * later frame revives it. Settings begin with defaults and are replaced when the game's tables
 * supply some.
 */
#include "game/plugins/internet/qv_internet.h"

#include "engine/core/object.h"
#include "engine/core/workers.h"
#include "game/plugins/game_balancing/game_balancing_plugin.h"
#include "game/plugins/internet/qv_internet_thread.h"
#include "game/plugins/internet/qv_timer.h"
#include "game/utils/debug.h"
#include "game/utils/qv_unity_main_thread_helper.h"
#include "game/utils/util.h"

namespace {

const RegisterComponent<QVInternet> s_class;

constexpr const char* kName = "QVPlugins.Internet.QVInternet";
Ref<QVInternet> s_instance;

}  // namespace

QVInternet* QVInternet::Instance() {
  if (!s_instance) Object::Make("QVInternetPlugin")->Add<QVInternet>();
  // Relies on `Created` having run during `Add`, as that is where `s_instance` is set.
  return s_instance;
}

void QVInternet::Created() {
  object->MakePersistent();
  s_instance = this;
  // The defaults are in place before the handlers are added, so the settings are usable even if
  // the tables never bring any.
  m_configData = QVInternetConfigData::GetDefaultData();
  GameBalancingPlugin::OnGameBalancingInitializeComplete.Add(this, &QVInternet::UpdateConfigData);
  GameBalancingPlugin::OnFileDownloadComplete.Add(this, &QVInternet::OnFileDownloadComplete);
}

void QVInternet::InitializeInternetMonitoring() {
  // Set before the check for a running thread, because `StartInternetMonitoringThread` does
  // nothing without it.
  m_isInternetMonitoringInitialized = true;
  if (IsInternetMonitoringInProgress()) {
    QVPluginsLogs::Log("QVInternet->>CheckInternetConnection->>Thread is already running");
    return;
  }
  StartInternetMonitoringThread();
}

Routine QVInternet::Initialize() {
  InitializeInternetMonitoring();
  while (!IsInternetMonitoringInProgress()) co_await RealSeconds(0.1);
}

void QVInternet::TerminateInternetMonitoring() {
  m_isInternetMonitoringInitialized = false;
  StopInternetMonitoringThread();
}

void QVInternet::StartInternetMonitoringThread() {
  // `Update` comes here every frame, so this has to return at once when nothing is wanted or the
  // thread already runs.
  if (!m_isInternetMonitoringInitialized || IsInternetMonitoringInProgress()) return;
  if (!m_hasMonitor) {
    m_currentInternetCheckThread = std::make_shared<QVInternetThread>(m_configData);
    // Set only after the pointer is assigned: other threads test this atomic first and then use
    // the pointer, which is not replaced afterwards.
    m_hasMonitor = true;
  }
  m_currentInternetCheckThread->StartInternetMonitorThread();
}

void QVInternet::StopInternetMonitoringThread() {
  if (m_currentInternetCheckThread) m_currentInternetCheckThread->StopInternetMonitorThread();
}

bool QVInternet::IsInternetMonitoringInProgress() const {
  return m_currentInternetCheckThread && m_currentInternetCheckThread->IsThreadRunning();
}

bool QVInternet::IsInternetConnected() const {
  // Having no network settles the question before the monitor is asked, whose last result may be
  // older.
  if (!Util::IsNetworkAvailable()) return false;
  if (m_hasMonitor) return m_currentInternetCheckThread->IsInternetConnected();
  QVPluginsLogs::Log("QVInternet->>Internet monitoring is not initialized, please call initialize first");
  return true;
}

int64_t QVInternet::CurrentTimeMillis() const { return QVTimer::Instance()->CurrentMilliSeconds(); }
int64_t QVInternet::CurrentRealTimeMillis() const {
  return m_currentInternetCheckThread ? m_currentInternetCheckThread->CurrentMillis() : 0;
}

void QVInternet::GetCurrentTimeMillisFromServer(std::function<void(int64_t)> callback) {
  QVPluginsLogs::Log("QVInternet->>Fetching time from Internet Start");
  // A separate object does the asking, so this works without monitoring and leaves the monitor
  // alone. The lambda shares ownership and keeps it alive until the worker is done.
  const auto probe = std::make_shared<QVInternetThread>(m_configData);
  RunOnWorker([probe, callback = std::move(callback)](const std::stop_token& stop) {
    int status = 0;
    const int64_t millis = probe->GetCurrentMillis(status, stop);
    if (callback) callback(millis);
    QVPluginsLogs::LogFormat("QVInternet->>Fetching time from Internet End, currMillis: {0}", millis);
  });
}

void QVInternet::UpdateConfigData() {
  const std::string text = GameBalancingPlugin::GetFileData(QVInternetConfigData::fileName).value_or("");
  // Missing or empty text leaves the current settings as they are.
  if (!text.empty()) m_configData = QVInternetConfigData::Read(text);
}

void QVInternet::OnFileDownloadComplete(std::string fileName) {
  // Looks for the name anywhere in the reported one, so a path or an ending around it does no
  // harm.
  if (fileName.find(QVInternetConfigData::fileName) != fileName.npos) UpdateConfigData();
}

void QVInternet::Update() { StartInternetMonitoringThread(); }

void QVInternet::Paused(bool paused) {
  QVUnityMainThreadHelper* helper = QVUnityMainThreadHelper::Instance();
  // Start and end enclose the work under the same name, on pausing and on resuming alike; an early
  // return between them would skip the end.
  helper->OnApplicationPauseStart(kName);
  if (paused) {
    StopInternetMonitoringThread();
  } else {
    StartInternetMonitoringThread();
  }
  helper->OnApplicationPauseEnd(kName);
}
void QVInternet::Quitting() { TerminateInternetMonitoring(); }
void QVInternet::Destroyed() { TerminateInternetMonitoring(); }
