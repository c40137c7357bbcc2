/*
 * Holds the last known place and at most one open question to the player in variables of this
 * file, and leaves all that depends on the phone to an exchangeable provider. A question goes from
 * the permission to the location service. Its callback is released by the answer about the
 * permission when nothing more can be asked, else by the phone's message or the player's return to
 * the game, whichever comes first.
 */
#include "game/plugins/location/qv_location_manager.h"

#include "engine/core/object.h"
#include "game/utils/debug.h"
#include "game/utils/device_info_manager.h"
#include "game/utils/qv_json_helper.h"
#include "game/utils/qv_unity_main_thread_helper.h"

namespace QVPlugins::Location {

namespace {

const auto s_class = RegisterComponent<QVLocationManager>().Operation(
    "OnLocationServiceNativeCallback", &QVLocationManager::OnLocationServiceNativeCallback);

constexpr const char* kName = "QVPlugins.Location.QVLocationManager";

Ref<QVLocationManager> s_instance;
QVLocation s_lastKnownLocation;
QVLocationManager::Callback s_callbackToGame;
bool s_isLocationServiceAsked = false;

// Made on first use, so it doesn't depend on the order in which global variables are initialized.
// It must not be set to null, as the callers use it unchecked.
std::unique_ptr<LocationProvider>& Provider() {
  static std::unique_ptr<LocationProvider> provider = std::make_unique<AndroidLocation>();
  return provider;
}

void CallGameCallback() {
  s_isLocationServiceAsked = false;  // else the next question would be answered by the next return to the game
  // Emptied before the call, so that the game can ask a new question from inside its callback, and
  // a second signal for the same question finds nothing to call.
  const auto callback = std::exchange(s_callbackToGame, {});
  if (!callback) return QVPluginsLogs::Log("QVLocationManager.CallGameCallback()->>Callback is null");
  callback(QVLocationManager::IsLocationServiceEnabled(), QVLocationManager::IsLocationPermissionGranted());
}

}  // namespace

void QVLocation::Describe(Members& m) {
  m("longitude", longitude)("latitude", latitude)("name", name)("countryCode", countryCode)("country", country);
  m("postalAddress", postalAddress)("postalCode", postalCode)("administrativeArea", administrativeArea);
  m("subAdministrativeArea", subAdministrativeArea)("locality", locality)("subLocality", subLocality);
  m("throughFare", throughFare)("subThroughFare", subThroughFare);
}
std::string QVLocation::ToString() const { return QVJsonHelper::Serialize(*this); }

void QVLocationManager::SetProvider(std::unique_ptr<LocationProvider> provider) { Provider() = std::move(provider); }

void QVLocationManager::Initialize() {
  if (!s_instance) s_instance = Object::Make("QVLocationManager")->Add<QVLocationManager>();
}
void QVLocationManager::Created() { object->MakePersistent(); }

QVLocation QVLocationManager::GetUserLocation() {
  Initialize();
  const std::string text = Provider()->GetUserLastKnownLocation();
  const auto location = QVJsonHelper::Deserialize<QVLocation>(text);
  // Coordinates 0, 0 mean that no place is known, and the remembered one stays, as it does when
  // nothing could be read. One coordinate other than 0 is enough: latitude 51.5 with longitude 0
  // is taken.
  if (location && (location->latitude != 0 || location->longitude != 0)) s_lastKnownLocation = *location;
  return s_lastKnownLocation;
}

bool QVLocationManager::IsLocationPermissionGranted() {
  return DeviceInfoManager::isEditor || Provider()->IsLocationPermissionGranted();
}
bool QVLocationManager::IsLocationServiceEnabled() {
  return DeviceInfoManager::isEditor || Provider()->IsLocationServiceEnabled();
}

void QVLocationManager::AskForLocationPermissionAndService(const LocationPopupParams& popupMessagesParams,
                                                           Callback callback) {
  Initialize();
  s_callbackToGame = std::move(callback);
  // In the editor both answers are true, and the callback runs before this method returns.
  if (DeviceInfoManager::isEditor) return CallGameCallback();
  Provider()->RequestLocationPermission(popupMessagesParams.permissionDisabledMsg, [](bool) {
    // The question ends here if the service is already on, or if there is no permission, without
    // which the service would be of no use. Both are read from the provider, not from the answer
    // handed in.
    if (IsLocationServiceEnabled() || !IsLocationPermissionGranted()) return CallGameCallback();
    // Set before the provider asks, so that the player's return counts as his answer even if the
    // phone sends no message.
    s_isLocationServiceAsked = true;
    Provider()->AskForLocationService();
  });
}

void QVLocationManager::OnLocationServiceNativeCallback(const std::string&) { CallGameCallback(); }

void QVLocationManager::Paused(bool paused) {
  QVUnityMainThreadHelper* helper = QVUnityMainThreadHelper::Instance();
  helper->OnApplicationPauseStart(kName);
  if (!paused) {
    // The phone's message may have come first; then the flag is already cleared and the callback
    // is not run again.
    if (s_isLocationServiceAsked) CallGameCallback();
    // Called for its effect alone: it brings the remembered place up to date after the pause.
    GetUserLocation();
  }
  helper->OnApplicationPauseEnd(kName);
}

}  // namespace QVPlugins::Location
