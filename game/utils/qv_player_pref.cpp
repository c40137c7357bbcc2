/*
 * Keeps one table of settings in memory and writes the whole of it to a file after a change.
 * Getters and setters load the table on first use, while the deleting functions and HasKey work
 * only on a table that is already loaded. A failed write leaves the change in memory and starts a
 * routine that tries again until the file is up to date.
 */
#include "game/utils/qv_player_pref.h"

#include <fmt/format.h>

#include "engine/core/routine.h"
#include "engine/storage/data_folder.h"
#include "engine/storage/files.h"
#include "game/utils/object_storage.h"
#include "game/utils/preference_value.h"
#include "game/utils/qv_unity_manager.h"

namespace {

struct Store {
  std::string prefPath;
  ObjectTable prefDict;
  // False while the table holds something that the last write could not bring to the file.
  bool isSaved = true;
};
std::optional<Store> s_store;

Store& LoadedStore() {
  QVPlayerPref::CreateInstance();
  return *s_store;
}

constexpr double kRetryAfter = 5;  // seconds

/// A full disk has room again some day.
Task SaveAgainLater() {
  // Save updates isSaved, so the loop ends after the first try that succeeds.
  while (!s_store->isSaved) {
    co_await RealSeconds(kRetryAfter);
    QVPlayerPref::Save();
  }
}

}  // namespace

void QVPlayerPref::CreateInstance() {
  if (s_store) return;
  QVPluginsLogs::LogImportant("Creating new QVPlayerPref Object");
  // The store must exist before the Save below, which does nothing without one.
  s_store.emplace();
  s_store->prefPath = fmt::format("{}/{}", QVUnityManager::GetQVPluginsDataFolderPath(), PREF_FILE_NAME);
  QVPluginsLogs::LogImportant("Data path for QV Pref: {0}", s_store->prefPath);
  if (std::optional<ObjectTable> saved = Util::ReadObjectFromStorage(s_store->prefPath)) {
    s_store->prefDict = std::move(*saved);
  } else {
    QVPluginsLogs::Log("No Data found for QVPlayerPrefData");
  }
  Save();
}

void QVPlayerPref::Save() {
  if (!s_store) return;
  // Only the step from saved to unsaved starts the retry routine. The routine's own calls find
  // false here, so a disk that stays full does not add a new routine every 5 seconds.
  const bool wasSaved = s_store->isSaved;
  s_store->isSaved = Util::WriteObjectToStorage(s_store->prefDict, s_store->prefPath);
  if (s_store->isSaved) return;
  QVPluginsLogs::Log("Save()->>Error in saving QVPref Data");
  if (wasSaved) SaveAgainLater();
}

void QVPlayerPref::PutValue(const std::string& key, LooseValue value) {
  if (key.empty()) {
    // Index 0 is the null kind, which is logged by name instead of being converted.
    QVPluginsLogs::Log("Key or Value is null, key: , Value: " + (value.index() == 0 ? "null" : ToText(value)));
    return;
  }
  ObjectTable& table = LoadedStore().prefDict;
  const LooseValue* known = table.Find(key);
  // An equal value costs no disk write. After a failed write the shortcut is not taken, so that
  // setting the same value again also tries the disk again.
  if (known && *known == value && s_store->isSaved) return;  // the file has it
  table[key] = std::move(value);
  Save();
}

void QVPlayerPref::SetString(const std::string& key, std::optional<std::string> value) {
  // No value is stored as a null under the key; the key is not erased.
  PutValue(key, value ? LooseValue(std::move(*value)) : LooseValue());
}

LooseValue QVPlayerPref::GetValue(const std::string& key) {
  const LooseValue* value = LoadedStore().prefDict.Find(key);
  // Returns a copy, so the answer stays good when the table changes later.
  return value ? *value : LooseValue();
}

int QVPlayerPref::GetInt(const std::string& key, int defValue) { return ConvertedOr(GetValue(key), defValue); }
bool QVPlayerPref::GetBool(const std::string& key, bool defValue) { return ConvertedOr(GetValue(key), defValue); }
double QVPlayerPref::GetDouble(const std::string& key, double defValue) { return ConvertedOr(GetValue(key), defValue); }
std::string QVPlayerPref::GetString(const std::string& key, std::string defValue) {
  return ConvertedOr(GetValue(key), std::move(defValue));
}
// No conversion between kinds here: after SetInt with 5, GetLong with the default 7 answers 7.
float QVPlayerPref::GetFloat(const std::string& key, float defValue) { return ExactOr(GetValue(key), defValue); }
int64_t QVPlayerPref::GetLong(const std::string& key, int64_t defValue) { return ExactOr(GetValue(key), defValue); }

bool QVPlayerPref::HasKey(const std::string& key) { return s_store && s_store->prefDict.Has(key); }

void QVPlayerPref::DeleteKey(const std::string& key) {
  if (!s_store) return;
  // The file is written only if the key was there.
  if (s_store->prefDict.Erase(key)) Save();
  QVPluginsLogs::Log("Delete Key from QVPlayerPref: " + key);
}

void QVPlayerPref::DeleteAll() {
  if (!s_store) return;
  s_store->prefDict.Clear();
  Save();
  QVPluginsLogs::Log("Deleted QVPlayerPref data");
}

void QVPlayerPref::DeleteAllKeyIfContains(const std::string& text) {
  if (!s_store) return;
  // The text may stand anywhere in the key, and case counts: "AD" removes "AD_TIME" and "LOAD" but
  // not "Adult". All matches go in one pass, with one write at the end.
  const size_t count = s_store->prefDict.EraseIf([&](const auto& item) { return item.first.find(text) != text.npos; });
  if (count) Save();
  QVPluginsLogs::Log(fmt::format("Deleted QVPlayerPref Keys contains: {}, Count: {}", text, count));
}

void QVPlayerPref::CopyPrefDataFromOldLocarionIfExist() {
  const std::filesystem::path old = DataFolder() / "marlogames" / PREF_FILE_NAME;
  // Loads the store if need be, since its path is set only then.
  const std::filesystem::path current = LoadedStore().prefPath;
  QVPluginsLogs::Log("Old Pref data file Path: " + old.native());
  // If both paths are the same there is nothing to bring over, and the file is not copied onto
  // itself. The bytes are copied as they are, without being read into the table.
  const std::optional<std::string> settings = old == current ? std::nullopt : ::ReadFile(old);
  if (settings && ::WriteFile(current, *settings)) {
    QVPluginsLogs::Log("Old Pref data file Copied Successfully");
  } else {
    QVPluginsLogs::Log("No Old Pref data file exists");
  }
}
