/*
 * Keeps a table of settings in memory, in a local file and, through a subclass, in the cloud. The
 * constructor fills the table from the file; setting or deleting keys changes the table of the
 * current instance and then calls Save, which goes to the cloud first and to the file second.
 * Without an instance such changes are dropped and reads give an empty text. The cloud's answer is
 * merged in once, with the sync times deciding which side wins.
 */
#include "game/plugins/plugins_cloud_pref.h"

#include <fmt/format.h>

#include "game/plugins/inbox/reward.h"
#include "game/utils/object_storage.h"
#include "game/utils/preference_value.h"
#include "game/utils/qv_player_pref.h"
#include "game/utils/util.h"

namespace {

// Sync times are stored on devices under exactly this spelling; with another one they would no
// longer be found.
constexpr const char* kLocalSyncTime = "qv_cloupd_pref_sync_time_local";
constexpr const char* kNotInitialized = "GetStringFromCloud()->>Cloud Data Pref is not initialized";

std::string FilePath() { return Util::CombinePersistancePath("QVCloudPref.bin"); }

int64_t GetLocalSyncTimeFromPref() { return Util::ConvertStringToLong(QVPlayerPref::GetString(kLocalSyncTime)); }

// Values in the target are replaced where both have the key; keys that only the target has stay.
void PutAll(const ObjectTable& source, ObjectTable& target) {
  for (const auto& [key, value] : source) target[key] = value;
}

}  // namespace

PluginsCloudPref::PluginsCloudPref() {
  if (std::optional<ObjectTable> saved = Util::ReadObjectFromStorage(FilePath())) {
    cloudDataDict = std::move(*saved);
  } else {
    QVPluginsLogs::Log("LoadSavedCloudPrefData()->>No Data found for Cloud Pref Data");
  }
}

PluginsCloudPref::~PluginsCloudPref() {
  // Clears the pointer only if it still means this object, so destroying an older instance doesn't
  // unset a newer one.
  if (instance == this) instance = nullptr;
}

// Needs an instance; the callers check for it. An exception from the cloud step skips the file
// write, and is logged here instead of reaching the caller.
void PluginsCloudPref::Save() {
  try {
    instance->SyncDataWithCloudPref(instance->cloudDataDict);
    const bool isSaved = Util::WriteObjectToStorage(instance->cloudDataDict, FilePath());
    QVPluginsLogs::LogFormat("Saved QVPlayerPref data: {0}", isSaved);
  } catch (const std::exception& error) {
    QVPluginsLogs::Log("Error in Saving QVPlayerPref data");
    QVPluginsLogs::LogException(error);
  }
}

void PluginsCloudPref::MergerLocalAndCloudPrefData(const std::optional<ObjectTable>& serverData) {
  constexpr const char* kPrefix = "PluginsCloudPref.MergerLocalAndCloudPrefData()->>Called, ";
  QVPluginsLogs::Log(fmt::format("{}Server Dict Size: {}", kPrefix,
                                 serverData ? std::to_string(serverData->Size()) : std::string("null")));
  // The null test comes first, so an answer without data doesn't use up the one merge.
  if (!serverData || std::exchange(isCloudDataReceived, true)) return;
  const LooseValue* cloudTime = serverData->Find(KEY_SYNC_TIME);
  // A cloud table without a usable time counts as -1. With local 100 and cloud 200 the cloud's
  // values win; with 200 on both sides the local ones do.
  if (GetLocalSyncTimeFromPref() < ConvertedOr<int64_t>(cloudTime ? *cloudTime : LooseValue(), -1)) {
    QVPluginsLogs::Log(fmt::format("{}Server Data timestamp is Greater, Merging Server Data with local data", kPrefix));
    PutAll(*serverData, cloudDataDict);
  } else {
    QVPluginsLogs::Log(fmt::format("{}Local Data timestamp is Greater, Merging Local Data with server Data", kPrefix));
    // Starts from the cloud's copy and lays the local values over it, so keys known only to the
    // cloud survive.
    ObjectTable merged = *serverData;
    PutAll(cloudDataDict, merged);
    cloudDataDict = std::move(merged);
  }
  DeleteExpiredInboxData();
}

std::string PluginsCloudPref::GetStringFromCloud(const std::string& key) {
  const LooseValue* value = instance ? instance->cloudDataDict.Find(key) : nullptr;
  if (value && value->index() != 0) return ToText(*value);
  QVPluginsLogs::Log(kNotInitialized);
  return {};
}

void PluginsCloudPref::SetStringInCloud(const std::string& key, const std::string& value) {
  if (!instance) return QVPluginsLogs::Log(kNotInitialized);
  instance->cloudDataDict[key] = value;
  Save();
}

// Saves even if no key matched, unlike DeleteExpiredInboxData, which saves only after removing
// something.
template <class Condition>
void PluginsCloudPref::DeleteKeysIf(Condition condition) {
  if (!instance) return;
  instance->cloudDataDict.EraseIf([&](const auto& item) { return condition(item.first); });
  Save();
}

void PluginsCloudPref::DeleteKey(const std::string& key) {
  DeleteKeysIf([&](const std::string& known) { return known == key; });
}
// Matches the text anywhere in a key; an empty text is found in every key and so deletes them all.
void PluginsCloudPref::DeleteKeysContains(const std::string& strToCheck) {
  DeleteKeysIf([&](const std::string& key) { return key.find(strToCheck) != key.npos; });
}
void PluginsCloudPref::DeleteKeysOfReward(int64_t rewardId) {
  // The underscore ends the number: for reward 12 the start is "12_", which leaves "123_" keys
  // alone.
  DeleteKeysIf([start = fmt::format("{}_", rewardId)](const std::string& key) { return key.starts_with(start); });
}

void PluginsCloudPref::DeleteExpiredInboxData() {
  const auto isExpired = [](const ObjectTable::Item& item) {
    const std::string& key = item.first;
    // Takes the part before the first underscore as the reward's id, so "12_is" asks about reward
    // 12. Keys without "_is" are kept.
    return key.find("_is") != key.npos && QVPlugins::InboxSystem::Reward::IsRewardExpired(key.substr(0, key.find('_')));
  };
  if (instance && instance->cloudDataDict.EraseIf(isExpired)) Save();
}

void PluginsCloudPref::DeleteAll() {
  Util::DeleteFile(FilePath());
  QVPluginsLogs::Log("Delete All Values from Cloud Pref data");
}

void PluginsCloudPref::UpdateLocalSyncTimeInPref(const std::string& currentTime) {
  QVPlayerPref::SetString(kLocalSyncTime, currentTime);
}
