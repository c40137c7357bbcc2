#include "game/plugins/analytics/qv_plugins_cpp_manager.h"

#include <algorithm>

#include "device/native_library.h"
#include "engine/core/object.h"
#include "game/plugins/analytics/qva_event.h"
#include "game/plugins/plugins_manager.h"
#include "game/utils/android_native_manager.h"
#include "game/utils/debug.h"
#include "game/utils/device_info_android.h"
#include "game/utils/json_value.h"
#include "game/utils/project_manager.h"
#include "game/utils/qv_android_native_manager.h"
#include "game/utils/qv_player_pref.h"
#include "game/utils/qv_unity_main_thread_helper.h"

namespace {

const RegisterComponent<QVPluginsCPPManager> s_class;

constexpr const char* kName = "QVPlugins.CPPHelper.QVPluginsCPPManager";
constexpr const char* kUserIdKey = "QV_PLUGINS_FN_USER_ID_FOR_QVA";
constexpr const char* kBlockedDevices = "HalvaneGamesData/qv_plugins_config_info/blocked_ios_devices.json";

Ref<QVPluginsCPPManager> s_instance;

/// The service configuration as it stands in the content.
std::string ConfigurationText() {
  return Util::ReadFileFromResourceFolder(ProjectManager::GetConfigDataFilePath()).value_or("");
}

void SetCustomHeadersForQVA() {
  const std::string text = ConfigurationText();
  if (!Util::ValidateJsonData(text)) return;
  const JsonValue configuration = JsonValue::Parse(text);
  const JsonValue& headers = configuration["customHeadersForAlibaba"];
  if (!headers.IsNull()) NativeLibrary::_SetCustomHeadersForQVA(headers.ToJson());
}

}  // namespace

void QVPluginsCPPManager::Initialize() {
  if (!s_instance) Object::Make("QVPluginsCPPManager")->Add<QVPluginsCPPManager>();
}

void QVPluginsCPPManager::Created() {
  s_instance = this;
  object->MakePersistent();
  DeviceInfoAndroid::Initialize();
  QVAndroidNativeManager::Initilize();
  NativeLibrary::_SetDebugFlag(QVPluginsLogs::DebugLogEnabled());
  AndroidNativeManager::CallStatic(AndroidNativeManager::CLASS_UTIL, "setContext",
                                   {AndroidNativeManager::GetContextForAndroid()});
  NativeLibrary::_InitializePluginsManagerWithBlockedDevices(
      ConfigurationText(), Util::ReadFileFromResourceFolder(kBlockedDevices).value_or(""));
  SetSavedFNUserIdToNative();
}

void QVPluginsCPPManager::InitializeQVAnalytics() {
  const ProjectManager* project = ProjectManager::Instance();
  if (!project) return;
  std::string settings = GameBalancingPlugin::GetVariableValue("QV_PLUGINS_QVA_CONFIG_DATA").value_or("");
  std::erase(settings, '\\');
  SetCustomHeadersForQVA();
  NativeLibrary::_InitializeQVA(PluginsManager::gameId, project->qvaCheckUrl, project->GetDefaultUrlToSendQVA(),
                                settings);
  QVPlugins::QVA::QVAEvent::SendDeviceIdChangedQVAEvent();
}

void QVPluginsCPPManager::SendQVAEvent(const std::string& eventName, const std::string& subEventName,
                                       const std::string& currencyName, const std::string& currencyValue,
                                       const std::string& accountBalance) {
  NativeLibrary::_SendEvent(eventName, subEventName, currencyName, currencyValue, accountBalance);
}

void QVPluginsCPPManager::SetFNUserId(const std::string& fnUserId) {
  if (fnUserId.empty()) return;
  QVPlayerPref::SetString(kUserIdKey, fnUserId);
  NativeLibrary::_SetFNUserId(fnUserId);
}

void QVPluginsCPPManager::SetSavedFNUserIdToNative() {
  const std::string saved = QVPlayerPref::GetString(kUserIdKey);
  QVPluginsLogs::Log("QVPluginsCPPManager.SetSavedFNUserIdToNative()->>Setting to native" + saved);
  if (!saved.empty()) NativeLibrary::_SetFNUserId(saved);
}

void QVPluginsCPPManager::Paused(bool paused) {
  QVUnityMainThreadHelper* helper = QVUnityMainThreadHelper::Instance();
  helper->OnApplicationPauseStart(kName);
  if (paused) {
    NativeLibrary::_OnPause();
  } else {
    NativeLibrary::_OnResume();
  }
  helper->OnApplicationPauseEnd(kName);
}

void QVPluginsCPPManager::Quitting() { NativeLibrary::_OnApplicationQuit(); }
