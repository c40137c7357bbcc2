#include "game/plugins/qv_plugins_manager.h"

#include "engine/core/object.h"
#include "engine/core/routine.h"
#include "game/plugins/analytics/qv_plugins_cpp_manager.h"
#include "game/plugins/analytics/qva_event.h"
#include "game/plugins/internet/qv_timer.h"
#include "game/plugins/notifications/qv_push_notification.h"
#include "game/plugins/qv_country_util.h"
#include "game/utils/debug.h"
#include "game/utils/device_info_android.h"
#include "game/utils/project_manager.h"
#include "game/utils/qv_android_native_manager.h"
#include "game/utils/qv_ios_native_manager.h"
#include "game/utils/qv_player_pref.h"
#include "game/utils/qv_unity_main_thread_helper.h"

namespace {

// The phone sends these by name to the object "QVPluginManager".
const auto s_class = RegisterComponent<QVPluginsManager>()
                         .Operation("OnAndroidNativeDialogClicked", &PluginsManager::OnAndroidNativeDialogClicked)
                         .Operation("OnGPGSUserInfoFetched", &PluginsManager::OnGPGSUserInfoFetched)
                         .Operation("onDeepLinkActivated", &PluginsManager::onDeepLinkActivated_Internal);

}  // namespace

QVPluginsManager* QVPluginsManager::Initialize() {
  if (QVPluginsManager* manager = Instance()) {
    QVPluginsLogs::LogImportant("QVPluginsManagerInitialize()->>Already Initialized");
    return manager;
  }
  InitializeUtilClasses();
  return Object::Make(NAME_QV_PLUGINS_MANAGER)->Add<QVPluginsManager>();
}

QVPluginsManager* QVPluginsManager::Instance() { return dynamic_cast<QVPluginsManager*>(_instance.Get()); }
QVPluginsManager* QVPluginsManager::GetQVPluginManager() { return Instance() ? Instance() : Initialize(); }

void QVPluginsManager::InitializeUtilClasses() {
  QVUnityMainThreadHelper::CreateInstance();
  QVTimer::Instance()->Initialize();  // needs nothing of what follows
  QVAndroidNativeManager::Initilize();
  QVPlayerPref::CreateInstance();
  DeviceInfoAndroid::Initialize();
  QVIOSNativeManager::RegisterForAdNetworkAttribution();
  ManageQVPluginsDebugger();
}

void QVPluginsManager::Created() {
  QVPushNotification::SetIsGameInBackground(false);
  PluginsManager::Created();
  QVPushNotification::AddScriptWithPluginManager();
  QVPluginsCPPManager::Initialize();
  StartRoutine(SendQVAEventForCountry());
}

Routine QVPluginsManager::SendQVAEventForCountry() {
  co_await RealSeconds(5);  // the country service has answered by then
  QVPlugins::QVA::QVAEvent event;
  event.name = "Player_Data";
  event.param_1 = QVCountryUtil::GetCountry();
  event.param_2 = QVCountryUtil::GetCountryCode();
  event.Send();
}

std::optional<std::string> QVPluginsManager::ReadFromExternalStorage(const std::string& fileName) {
  const std::optional<std::string> text = Util::ReadFromExternalStorage_Android(fileName);
  return text ? text : Util::ReadFile(Util::CombinePersistancePath(fileName));
}

void QVPluginsManager::RegisterQVPushNotification() {
  QVPluginsLogs::Log("Register");
  const ProjectManager* project = ProjectManager::Instance();
  QVPushNotification::RegisterForPushNotification(gameId, project ? project->pushNotificationUrl : "");
}

void QVPluginsManager::InitializeQVAnalytics() { QVPluginsCPPManager::InitializeQVAnalytics(); }
void QVPluginsManager::SendAnalyticsEvent(const std::string& eventName, const std::string& subEventName,
                                          const std::string& currencyName, const std::string& currencyValue,
                                          const std::string& accountBalance) {
  QVPluginsCPPManager::SendQVAEvent(eventName, subEventName, currencyName, currencyValue, accountBalance);
}
void QVPluginsManager::SetFNUserId(const std::string& fnUserId) { QVPluginsCPPManager::SetFNUserId(fnUserId); }
