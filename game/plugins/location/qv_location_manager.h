#pragma once
#include <functional>
#include <memory>

#include "engine/core/component.h"
#include "game/plugins/location/location_provider.h"
#include "game/plugins/location/qv_location.h"

namespace QVPlugins::Location {

/// Where the player is, if he lets the game know. The component takes the phone's messages; the game calls the static
/// operations. Main thread only.
class QVLocationManager : public Component {
 public:
  static void Initialize();
  /// The last place that the phone told in this run of the game. Its coordinates are 0 until then.
  static QVLocation GetUserLocation();
  static bool IsLocationPermissionGranted();
  static bool IsLocationServiceEnabled();

  using Callback = std::function<void(bool isServiceOn, bool isPermissionGranted)>;
  /// Asks for the permission and then for the phone's service. The callback comes when the player has decided; that of
  /// an earlier question which is still open never does.
  static void AskForLocationPermissionAndService(const LocationPopupParams& popupMessagesParams, Callback callback);

  /// Of another kind of phone. Without one it is AndroidLocation.
  static void SetProvider(std::unique_ptr<LocationProvider> provider);

  // ---- Messages of the phone ----
  void OnLocationServiceNativeCallback(const std::string& msg);

  void Created() override;
  void Paused(bool paused) override;
};

}  // namespace QVPlugins::Location
