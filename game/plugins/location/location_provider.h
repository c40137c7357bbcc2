#pragma once
#include <functional>
#include <string>

namespace QVPlugins::Location {

/// What one kind of phone knows of the player's location, and how it asks him for it.
class LocationProvider {
 public:
  virtual ~LocationProvider() = default;
  /// A QVLocation as JSON, or an empty text.
  virtual std::string GetUserLastKnownLocation() = 0;
  virtual bool IsLocationServiceEnabled() = 0;
  virtual bool IsLocationPermissionGranted() = 0;
  virtual void RequestLocationPermission(const std::string& message, std::function<void(bool isGranted)> callback) = 0;
  /// Offers to switch the phone's location service on. The answer comes to QVLocationManager, or with the player's
  /// return to the game.
  virtual void AskForLocationService() = 0;
};

/// Asks for the permission and starts the phone's updates. It does not read them back yet, so it never knows a place.
class AndroidLocation : public LocationProvider {
 public:
  std::string GetUserLastKnownLocation() override { return {}; }
  bool IsLocationServiceEnabled() override { return false; }
  bool IsLocationPermissionGranted() override { return false; }
  void RequestLocationPermission(const std::string& message, std::function<void(bool isGranted)> callback) override;
  void AskForLocationService() override {}
};

}  // namespace QVPlugins::Location
