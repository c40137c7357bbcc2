#pragma once
#include <string>

#include "engine/core/component.h"

/// The one place that calls the maker's native library: it hands over the service configuration, the app's pauses and
/// its end, and the plugins' analytics events. The plugin manager makes it at its start; it outlives all scenes.
class QVPluginsCPPManager : public Component {
 public:
  /// Makes the one object if there is none.
  static void Initialize();
  /// Starts the library's sender of events. The game asks for it once the player has agreed.
  static void InitializeQVAnalytics();
  static void SendQVAEvent(const std::string& eventName, const std::string& subEventName,
                           const std::string& currencyName, const std::string& currencyValue,
                           const std::string& accountBalance);
  /// The player's id at the backend. It is kept, and the library gets it again at every start.
  static void SetFNUserId(const std::string& fnUserId);

  void Created() override;
  void Paused(bool paused) override;
  void Quitting() override;

 private:
  static void SetSavedFNUserIdToNative();
};
