#pragma once
#include <optional>
#include <string>

#include "game/utils/object_file.h"

/// A second copy of those plugin preferences that a player should find on all his devices: which gifts he has seen and
/// collected. A subclass carries it to a cloud storage and hands back what it finds there; as long as the game has
/// none, nothing is kept here, and the inbox goes by QVPlayerPref alone. Main thread only.
class PluginsCloudPref {
 public:
  virtual ~PluginsCloudPref();
  PluginsCloudPref(const PluginsCloudPref&) = delete;
  PluginsCloudPref& operator=(const PluginsCloudPref&) = delete;

  /// What the cloud has. It counts once; the side that was synchronised last wins where both have a key.
  void MergerLocalAndCloudPrefData(const std::optional<ObjectTable>& serverData);

  /// Empty without the key.
  static std::string GetStringFromCloud(const std::string& key);
  static void SetStringInCloud(const std::string& key, const std::string& value);
  static void DeleteKeysContains(const std::string& strToCheck);
  /// All flags of one gift of the inbox.
  static void DeleteKeysOfReward(int64_t rewardId);
  static void DeleteExpiredInboxData();
  /// Deletes the file. What an instance holds is written again with its next change.
  static void DeleteAll();

 protected:
  /// The cloud's copy has the time of its last change under this key.
  static constexpr const char* KEY_SYNC_TIME = "syncTime";
  /// Set by the subclass.
  static inline PluginsCloudPref* instance = nullptr;

  PluginsCloudPref();
  /// Sends the settings to the cloud. It is called for every change.
  virtual void SyncDataWithCloudPref(const ObjectTable& settings) = 0;
  static void DeleteKey(const std::string& key);
  /// In the same units as the cloud's own time.
  static void UpdateLocalSyncTimeInPref(const std::string& currentTime);

 private:
  static void Save();
  template <class Condition>
  static void DeleteKeysIf(Condition condition);

  ObjectTable cloudDataDict;
  bool isCloudDataReceived = false;
};
