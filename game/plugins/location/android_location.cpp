/*
 * Asks Android for the permission to read the fine location and, once it is granted, starts the
 * phone's location updates before telling the caller.
 */
#include <algorithm>

#include "game/plugins/location/location_provider.h"
#include "game/utils/android_native_manager.h"
#include "game/utils/android_permission_util.h"
#include "game/utils/debug.h"

namespace QVPlugins::Location {

static constexpr const char* kPermission = AndroidPermissionUtil::PERMISSION_FINE_LOCATION;

void AndroidLocation::RequestLocationPermission(const std::string& message, std::function<void(bool)> callback) {
  const auto onAnswer = [callback = std::move(callback)](const std::optional<std::vector<PermissionData>>& answer) {
    // No answer, or one that doesn't name this permission, counts as a refusal. An entry alone is
    // not enough either: the decision itself is read from IsPermissionGranted.
    const bool isAnswered = answer && std::ranges::count(*answer, kPermission, &PermissionData::name) > 0;
    const bool isGranted = isAnswered && AndroidPermissionUtil::IsPermissionGranted(kPermission);
    QVPluginsLogs::LogFormat("QVLocationManager.AskForLocationPermission()->>Is location permission granted{0}",
                             isGranted);
    // Started before the callback, so the updates are already requested when the game reacts to
    // the permission.
    if (isGranted) {
      AndroidNativeManager::CallStatic("com.halvanegames.plugins.location.QVFuseLocationService",
                                       "startLocationUpdates", {AndroidNativeManager::GetContextForAndroid()});
    }
    callback(isGranted);
  };
  AndroidPermissionUtil::RequestSelectiveAndroidPermission(message, message, kPermission, onAnswer);
}

}  // namespace QVPlugins::Location
