#include "game/plugins/internet/qv_internet_connection.h"

#include "game/plugins/internet/qv_internet.h"
#include "game/utils/debug.h"
#include "game/utils/util.h"

void QVInternetConnection::StartInternetMonitoring() {
  if (QVInternet::Instance()->IsInternetMonitoringInProgress()) {
    return QVPluginsLogs::Log("QVInternetConnection->>StartInternetMonitoring->>Already running");
  }
  QVPluginsLogs::Log("QVInternetConnection->>StartInternetMonitoring->>Starting");
  QVInternet::Instance()->InitializeInternetMonitoring();
}

void QVInternetConnection::StopInternetMonitoring() {
  QVPluginsLogs::Log("QVInternetConnection->>StopInternetMonitoring");
  QVInternet::Instance()->TerminateInternetMonitoring();
}

void QVInternetConnection::PauseInternetMonitoring() {
  QVPluginsLogs::Log("QVInternetConnection->>PauseInternetMonitoring");
  QVInternet::Instance()->StopInternetMonitoringThread();
}

void QVInternetConnection::ResumeInternetMonitoring() {
  QVPluginsLogs::Log("QVInternetConnection->>ResumeInternetMonitoring");
  StartInternetMonitoring();
}

bool QVInternetConnection::IsInternetConnected() {
  return Util::IsNetworkAvailable() && QVInternet::Instance()->IsInternetConnected();
}
