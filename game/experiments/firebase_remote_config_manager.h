#pragma once
#include <map>
#include <optional>
#include <string>

#include "device/remote_configuration.h"
#include "engine/core/routine.h"

/// Asks the remote configuration which experiments this player takes part in: which tables he reads in place of others.
/// ABTestingManager knows the experiments and asks here. The game's first scene waits for it. A game variable switches
/// it on; without that, and without a network, everybody reads the usual tables. Main thread only.
class FirebaseRemoteConfigManager {
 public:
  static FirebaseRemoteConfigManager& Instance();

  /// Begins to ask, and returns at once.
  void Init();
  /// The first answer has come, or there will be none. The tables may follow a moment later.
  bool isFRCInitialized() const { return m_isFRCInitialized; }
  static bool IsBackendEnabled();

  /// Below the tables' folder. Empty: this player has no other table for that experiment.
  std::string GetFilePathForExperiment(const std::string& key) const;

  // New values may come while the game runs.
  void EnableAutoFetch();
  void DisableAutoFetch();

 private:
  static constexpr const char* key_FileConfig = "KEY_FILECONFIG";
  static constexpr const char* key_Experiement = "KEY_EXPERIMENT";

  static Task WaitForService();
  void Initialize();
  void OnFetched(RemoteConfiguration::Outcome outcome);
  void OnUpdate(const RemoteConfiguration::Update& update);
  void UpdateFileConfigData();
  void DisplayAllKeysAndData() const;
  static void SendQVA();

  std::map<std::string, std::string> FilesConfigData;  // paths by experiment
  std::optional<uint64_t> m_listening;
  bool m_isFRCInitialized = false;
};
