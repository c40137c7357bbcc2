#pragma once
#include <cstdint>
#include <string>

#include "device/remote_configuration.h"
#include "engine/core/routine.h"

namespace QVPlugins {

/// Reads values that the maker can change online, each with the caller's default for a player who has none. Experiments
/// have a manager of their own, `FirebaseRemoteConfigManager`. Main thread only.
class QVFirebaseRemoteConfig {
 public:
  static QVFirebaseRemoteConfig& Instance();

  /// Starts the platform first.
  Task Initialize();
  /// Fetches the values, once in each run of the game. After a failure the next call tries again.
  Task InitializeRemoteConfig();
  static bool IsReadyToUse();
  bool IsRemoteConfigInitialized() const { return m_isInitialized; }

  /// The default also for an empty text.
  static std::string GetString(const std::string& key, const std::string& defaultValue);
  // The default when the platform isn't there, and for a text of another kind. No text is false or 0.
  static bool GetBoolean(const std::string& key, bool defaultValue);
  static double GetDouble(const std::string& key, double defaultValue);
  static int64_t GetLong(const std::string& key, int64_t defaultValue);

 private:
  static Task StartAll();
  static Task Fetch();
  static void OnUpdate(const RemoteConfiguration::Update& update);

  bool m_isInitialized = false;
};

}  // namespace QVPlugins
