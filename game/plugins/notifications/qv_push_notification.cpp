/*
 * Passes the game's notification calls on to two Java classes, one for pushes and one for local
 * reminders, and brings their answers back as events. Registration switches notifications on,
 * registers the device by platform and then hands on the night configuration; on the plain Android
 * branch the permission comes first. Opened notifications are fetched when the component is
 * created and whenever the game returns from the background, but only while onNotificationOpened
 * has a listener. The permission texts are shared state, to be set before the first request.
 */
#include "game/plugins/notifications/qv_push_notification.h"

#include "engine/core/object.h"
#include "game/plugins/qv_plugins_manager.h"
#include "game/utils/android_native_manager.h"
#include "game/utils/android_permission_util.h"
#include "game/utils/debug.h"
#include "game/utils/device_info_manager.h"
#include "game/utils/project_manager.h"
#include "game/utils/qv_unity_main_thread_helper.h"

namespace {

// Makes the method callable by its name as text; the string has to match the one the caller uses.
const auto s_class = RegisterComponent<QVPushNotification>().Operation(
    "OnPushNotificationRegistration", &QVPushNotification::OnPushNotificationRegistration);

constexpr const char* kName = "QVPlugins.PushNotification.QVPushNotification";
constexpr const char* kPushClass = "com.halvanegames.plugins.pushnotification.QVPushNotification";
constexpr const char* kLocalClass = "com.halvanegames.plugins.pushnotification.QVLocalNotification";
constexpr const char* kPermission = AndroidPermissionUtil::PERMISSION_PUSH_NOTIFICATION;
constexpr const char* kUsualChannel = "HalvaneGames";

std::string s_explanation, s_settingsHint;

/// Calls a method of the phone's push plugin.
template <class Result = void, class... Args>
Result Ask(const char* method, const Args&... arguments) {
  // The Android context goes first in each call to the push class, so callers pass only what
  // follows it.
  const JavaArguments all = {AndroidNativeManager::GetContextForAndroid(), arguments...};
  // A void call has no value to return, so the two cases need separate branches at compile time.
  if constexpr (std::is_void_v<Result>) {
    AndroidNativeManager::CallStatic(kPushClass, method, all);
  } else {
    return AndroidNativeManager::CallStatic<Result>(kPushClass, method, all);
  }
}

// The answer to the permission request may come after this function has returned, so the lambda
// keeps its own copies of both texts.
void RegisterForAndroid(const std::string& gameId, const std::string& url) {
  QVPushNotification::RequestPermission([gameId, url](bool isGranted) {
    if (!isGranted) return QVPluginsLogs::Log("Push Permission is not granted by user");
    // Looked up when the answer comes; without a project the registration still goes out, with an
    // empty project id.
    const ProjectManager* project = ProjectManager::Instance();
    Ask<std::string>("registerForGCM", project ? project->androidProjectId : "", gameId, url);
  });
}

}  // namespace

// ---- Reminders ----

void QVPushNotification::ScheduleLocalNotification(PushNotificationData notification, int64_t timeInMillis,
                                                   const std::string& imagePathInStreamingAsset) {
  // Zero and negative times are logged and dropped: 0 and -5000 stop here, 1 goes on.
  if (timeInMillis <= 0) {
    return QVPluginsLogs::LogFormat("Not scheduling Local Notification, timeInMillis <= 0, timeInMillis:{0}",
                                    timeInMillis);
  }
  // Covers a channel that is missing as well as one that is empty. The notification was taken by
  // value, so the caller's own copy keeps its channel as it was.
  if (notification.channelName.value_or("").empty()) notification.channelName = kUsualChannel;
  AndroidNativeManager::CallStatic(kLocalClass, "scheduleLocalNotification",
                                   {AndroidNativeManager::GetContextForAndroid(), notification.ToJsonString(),
                                    timeInMillis, imagePathInStreamingAsset});
}

// The number must be the pnid that the reminder was scheduled with.
void QVPushNotification::CancelLocalNotification(int pnid) {
  AndroidNativeManager::CallStatic(kLocalClass, "cancelLocalNotification",
                                   {AndroidNativeManager::GetContextForAndroid(), pnid});
}

void QVPushNotification::ClearAllNotifications() {
  QVPluginsLogs::Log("ClearAllNotifications()->>");
  Ask("clearNotifications");
}

void QVPushNotification::GetPendingPushData() {
  // Leaves before asking the phone, so that the data stay there for a later call when somebody
  // listens.
  if (onNotificationOpened.IsEmpty()) return;  // the phone tells it once
  const std::string data = Ask<std::string>("getSavedPushPayloadData");
  QVPluginsLogs::Log("NotificationData from Native: " + data);
  const auto opened = PushNotificationData::ParseJson(data);
  // Text that can't be parsed and an empty list both end here without an event, so listeners get
  // at least one notification.
  if (opened && !opened->empty()) onNotificationOpened(*opened);
}

// ---- The player's say ----

void QVPushNotification::SetPushNotificationState(bool isOn) { Ask("setPushNotificationState", isOn); }
bool QVPushNotification::IsPushNotificationEnabled() { return Ask<bool>("isNotificationEnabled"); }
// Asks about the Android permission, whereas IsPushNotificationEnabled asks the push plugin; the
// two answers are separate.
bool QVPushNotification::IsPermissionGranted() { return AndroidPermissionUtil::IsPermissionGranted(kPermission); }

void QVPushNotification::SetPermissionTexts(std::string explanation, std::string settingsHint) {
  s_explanation = std::move(explanation);
  s_settingsHint = std::move(settingsHint);
}

// With the permission already granted the callback runs before this method returns; otherwise it
// runs when the request is answered. It must not be empty, since calling an empty std::function
// throws.
void QVPushNotification::RequestPermission(std::function<void(bool)> callback) {
  if (IsPermissionGranted()) return callback(true);
  AndroidPermissionUtil::RequestSelectiveAndroidPermission(
      s_explanation, s_settingsHint, kPermission,
      [callback = std::move(callback)](const auto&) { callback(IsPermissionGranted()); });
}

// ---- Messages of the maker ----

void QVPushNotification::RegisterForPushNotification() {
  const ProjectManager* project = ProjectManager::Instance();
  if (project) RegisterForPushNotification(project->GameId(), project->pushNotificationUrl);
}

void QVPushNotification::RegisterForPushNotification(const std::string& gameId, const std::string& url) {
  QVPluginsLogs::Log("Initialization of Push Notification");
  SetPushNotificationState(true);
  const Plateform platform = DeviceInfoManager::GetPlatform();
  // Tested before the Android family, so an Amazon device takes this branch whatever
  // IsAndroidFamily says about it. No permission is requested here.
  if (platform == Plateform::Amazon) {
    Ask<std::string>("registerForADM", gameId, url);
  } else if (DeviceInfoManager::IsAndroidFamily()) {
    RegisterForAndroid(gameId, url);
  } else {
    QVPluginsLogs::Log("No Plateform Selected in QV Plugins Manager");
  }
  // Runs on every platform branch, and doesn't wait for the player's answer to a permission
  // request still open.
  UpdateNotificationConfigData();
}

std::string QVPushNotification::GetPushNotificationToken() { return Ask<std::string>("getPushNotificationToken"); }

void QVPushNotification::UpdateNotificationConfigData() {
  std::string configuration = PluginsManager::GetVariableValue("qv_night_push_config_data").value_or("");
  QVPluginsLogs::Log("UpdateNotificationConfigData()->>night config_data: " + configuration);
  // Without a value nothing is sent, and the phone's plugin keeps the configuration it has.
  if (configuration.empty()) return;
  // Removes every backslash: {\"a\":1} becomes {"a":1}. A value that needs a backslash of its own
  // can't be sent this way.
  std::erase(configuration, '\\');  // the variable may be JSON within JSON
  Ask("updateNotificationConfigData", configuration);
}

// ---- For the plugin manager ----

void QVPushNotification::AddScriptWithPluginManager() {
  QVPluginsManager* manager = QVPluginsManager::Instance();
  if (!manager) return QVPluginsLogs::Log("QVPluginManager is not setup properly");
  // The check makes repeated calls harmless: a second component would fetch and report the phone's
  // messages as well.
  if (!manager->object->Get<QVPushNotification>()) manager->object->Add<QVPushNotification>();
}

void QVPushNotification::SetIsGameInBackground(bool isInBackground) { Ask("setIsGameInBackground", isInBackground); }

// The event is raised for a failure too, with an empty token, so listeners have to test for that.
void QVPushNotification::OnPushNotificationRegistration(const std::string& token) {
  QVPluginsLogs::Log(token.empty() ? "Registration Failed" : "Registration Succeed");  // the token stays secret
  onPushNotificationRegistration(token);
}

void QVPushNotification::Created() { GetPendingPushData(); }

// On return the tray is cleared and opened notifications are reported before the phone hears that
// the game is in front again. On leaving, only the background state is sent. The helper's start
// and end calls enclose all of this work.
void QVPushNotification::Paused(bool paused) {
  QVUnityMainThreadHelper* helper = QVUnityMainThreadHelper::Instance();
  helper->OnApplicationPauseStart(kName);
  if (!paused) {
    ClearAllNotifications();
    GetPendingPushData();
  }
  SetIsGameInBackground(paused);
  helper->OnApplicationPauseEnd(kName);
}

void QVPushNotification::Quitting() { SetIsGameInBackground(true); }
