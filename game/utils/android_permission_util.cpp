#include "game/utils/android_permission_util.h"

#include <deque>

#include "engine/core/object.h"
#include "game/utils/android_native_manager.h"
#include "game/utils/debug.h"
#include "game/utils/device_info_manager.h"
#include "game/utils/json_value.h"
#include "game/utils/loose_value.h"
#include "game/utils/qv_json_helper.h"

namespace {

using Bridge = AndroidNativeManager;

constexpr const char* kObject = "QVPermissionPluginObject";
constexpr const char* kPermissionUtil = AndroidPermissionUtil::CLASS_PERMISSION_UTIL;
constexpr const char* kPermissionManager = "com.halvanegames.plugins.permission.PermissionManager";

const auto s_class =
    RegisterComponent<AndroidPermissionUtil>()
        .Operation("OnSelectivePermissionRequestCallback", &AndroidPermissionUtil::OnSelectivePermissionRequestCallback)
        .Operation("OnAllRequiredPermissionGrantedCallback",
                   &AndroidPermissionUtil::OnAllRequiredPermissionGrantedCallback);

struct Request {
  std::string educationalMsg, appSettingDialogMsg, permissionName;
  AndroidPermissionUtil::SelectivePermissionRequestCompleteDelegate callback;
};
std::deque<Request> s_requests;  // the phone is asked for the first one
bool s_isStartAsked = false;
Ref<AndroidPermissionUtil> s_instance;

bool Ask(const char* className, const char* method, const std::string& permission) {
  return Bridge::CallStatic<bool>(className, method, {Bridge::GetContextForAndroid(), permission});
}

}  // namespace

std::function<void(bool)> AndroidPermissionUtil::onAllRequiredPermissionGrantedCallback;
std::function<void(const PermissionData&)> AndroidPermissionUtil::OnPermissionRequestCallback;

// ---- Tests ----

bool AndroidPermissionUtil::IsPermissionGranted(const std::string& permission) {
  return Ask(Bridge::CLASS_UTIL, "isPermissionGranted", permission);
}
bool AndroidPermissionUtil::CanAskForPermission(const std::string& permission) {
  return Ask(kPermissionUtil, "canAskForPermission", permission);
}
bool AndroidPermissionUtil::CanAskPermissionRational(const std::string& permission) {
  return Ask(kPermissionUtil, "canAskPermissionRational", permission);
}
bool AndroidPermissionUtil::IsPermissionExistInManifest(const std::string& permissionName) {
  return !DeviceInfoManager::isEditor && Ask(kPermissionManager, "isPermissionExistInManifest", permissionName);
}
bool AndroidPermissionUtil::CanAskPermissionFromUser(const std::string& permissionName) {
  return DeviceInfoManager::isEditor || Ask(kPermissionManager, "canAskPermission", permissionName);
}
bool AndroidPermissionUtil::IsAllRequiredPermissionsGranted() {
  return Bridge::CallStatic<bool>(kPermissionManager, "isAllRequiredPermissionsGranted",
                                  {Bridge::GetContextForAndroid()});
}
bool AndroidPermissionUtil::IsLocationPermissionGranted() {
  return IsPermissionExistInManifest(PERMISSION_FINE_LOCATION) && IsPermissionGranted(PERMISSION_FINE_LOCATION);
}
bool AndroidPermissionUtil::CanAskLocationPermissionFromUser() {
  return IsPermissionExistInManifest(PERMISSION_FINE_LOCATION) && CanAskPermissionFromUser(PERMISSION_FINE_LOCATION);
}
bool AndroidPermissionUtil::IsAllPermissionsGranted(const std::vector<std::string>& permissions) {
  return std::all_of(permissions.begin(), permissions.end(), &IsPermissionGranted);
}
bool AndroidPermissionUtil::IsAnyPermissionsGranted(const std::vector<std::string>& permissions) {
  return std::any_of(permissions.begin(), permissions.end(), &IsPermissionGranted);
}

// ---- Who takes the answers ----

void AndroidPermissionUtil::Initialize() {
  if (!s_instance) Object::Make(kObject)->Add<AndroidPermissionUtil>();
}
void AndroidPermissionUtil::Created() {
  object->MakePersistent();
  s_instance = this;
}
void AndroidPermissionUtil::LeaveIfIdle() {
  if (!s_requests.empty() || s_isStartAsked || !s_instance) return;
  s_instance->object->Destroy();
  s_instance = nullptr;
}

// ---- One permission ----

void AndroidPermissionUtil::RequestSelectiveAndroidPermission(const std::string& educationalMsg,
                                                              const std::string& appSettingDialogMsg,
                                                              const std::string& permissionName,
                                                              SelectivePermissionRequestCompleteDelegate callback) {
  s_requests.push_back({educationalMsg, appSettingDialogMsg, permissionName, std::move(callback)});
  if (s_requests.size() == 1) AskNext();
}

void AndroidPermissionUtil::AskNext() {
  Initialize();
  const Request& request = s_requests.front();
  Bridge::CallStatic(kPermissionManager, "askSelectivePermission",
                     {Bridge::GetContextForAndroid(), kObject, "OnSelectivePermissionRequestCallback",
                      request.educationalMsg, request.appSettingDialogMsg, request.permissionName});
}

void AndroidPermissionUtil::OnSelectivePermissionRequestCallback(std::string nativeJsonMsg) {
  QVPluginsLogs::LogFormat(
      "AndroidPermissionUtil.OnSelectivePermissionRequestCallback()->>Called, ReceivedNativeJson: {0}",
      nativeJsonMsg.empty() ? "Null" : nativeJsonMsg);
  if (s_requests.empty()) return;
  const auto callback = std::move(s_requests.front().callback);
  s_requests.pop_front();
  if (!s_requests.empty()) AskNext();
  // It may ask for the next permission.
  if (callback) callback(QVJsonHelper::Deserialize<std::vector<PermissionData>>(nativeJsonMsg));
  LeaveIfIdle();
}

// ---- At the start of the game ----

void AndroidPermissionUtil::AskAndroidPermissionsOnStart() {
  if (IsAllRequiredPermissionsGranted() && onAllRequiredPermissionGrantedCallback) {
    return onAllRequiredPermissionGrantedCallback(true);
  }
  Initialize();
  s_isStartAsked = true;
  Bridge::CallStatic(kPermissionManager, "askPermissions", {Bridge::GetContextForAndroid()});
}

void AndroidPermissionUtil::AskOnlyOptionalPermissions(const std::vector<std::string>& permissionsToAsk) {
  std::vector<std::string> open = permissionsToAsk;
  std::erase_if(open, [](const std::string& permission) {
    const bool isSettled = IsPermissionGranted(permission) || !CanAskForPermission(permission);
    if (isSettled) LogInfo("Removing: {}", permission);
    return isSettled;
  });
  if (open.empty() && !permissionsToAsk.empty()) {
    QVPluginsLogs::Log("AndroidPermissionUtil.AskOnlyOptionalPermissions()->>Already Asked Once");
    if (onAllRequiredPermissionGrantedCallback) onAllRequiredPermissionGrantedCallback(true);
    return;
  }
  Initialize();
  s_isStartAsked = true;
  Bridge::CallStatic(kPermissionManager, "askOnlyOptionalPermissions",
                     {Bridge::GetContextForAndroid(), open.empty() ? "" : QVJsonHelper::Serialize(open), true});
}

void AndroidPermissionUtil::OnAllRequiredPermissionGrantedCallback(std::string msg) {
  QVPluginsLogs::Log("AndroidPermissionUtil.OnAllRequiredPermissionGrantedCallback()->>Called");
  s_isStartAsked = false;
  if (onAllRequiredPermissionGrantedCallback) {
    onAllRequiredPermissionGrantedCallback(msg == "StartGameFromAndroid");
  } else {
    QVPluginsLogs::Log("PluginsManager.OnAllRequiredPermissionGrantedCallback()->>callback is null");
  }
  LeaveIfIdle();
}

// ---- The older request ----

void AndroidPermissionUtil::SetInfoForPermissionCallback(const std::string& gameObjectName,
                                                         const std::string& functionName) {
  Bridge::CallStatic(Bridge::CLASS_UTIL, "setInfoForPermissionCallback", {gameObjectName, functionName});
}
void AndroidPermissionUtil::RequestPermissionForAndroid(const std::string& permission) {
  Bridge::CallStatic(kPermissionUtil, "askForPermission", {Bridge::GetContextForAndroid(), permission});
}
void AndroidPermissionUtil::RequestPermissionForAndroid(const std::string& permission, const std::string& rationalMsg,
                                                        const std::string& positiveBtnTxt,
                                                        const std::string& negativeBtnTxt,
                                                        const std::string& neutralBtnTxt) {
  Bridge::CallStatic(
      Bridge::CLASS_UTIL, "requestForPermission",
      {Bridge::GetContextForAndroid(), permission, rationalMsg, positiveBtnTxt, negativeBtnTxt, neutralBtnTxt});
}
void AndroidPermissionUtil::CancelOpenedDialog() { Bridge::CallStatic(Bridge::CLASS_UTIL, "cancelPermissionDialog"); }

void AndroidPermissionUtil::InvokePermissioRequestCallback(const std::string& data) {
  const std::optional<PermissionData> record = ParsePermissionData(data);
  if (!record) return;
  QVPluginsLogs::Log("PermissionData: " + QVJsonHelper::Serialize(*record));
  if (OnPermissionRequestCallback) OnPermissionRequestCallback(*record);
}

std::optional<PermissionData> AndroidPermissionUtil::ParsePermissionData(const std::string& data) {
  if (data.empty()) return std::nullopt;
  PermissionData record;
  JsonValue json;
  Guarded("ParsePermissionData", [&] { json = JsonValue::Parse(data); });
  const auto flag = [&](const char* key) {
    return !json[key].IsNull() && Convert<bool>(LooseFromJson(json[key]));  // true or "True"
  };
  if (!json["permission"].IsNull()) record.permission = Convert<std::string>(LooseFromJson(json["permission"]));
  record.isRationalAsked = flag("isRationalAsked");
  record.canShowRationalDialog = flag("canShowRationalDialog");
  record.isExitClicked = flag("isExitClicked");
  return record;
}

void AndroidPermissionUtil::OpenAppSettings() {
  Bridge::CallStatic(Bridge::CLASS_UTIL, "openAppSettings", {Bridge::GetContextForAndroid()});
}
