/*
 * Forwards typed reads and writes to the one shared preferences store, and clears the folder of
 * cached asset bundles. The functions keep no state of their own, so other code that uses the same
 * store sees the same values under the same keys.
 */
#include "game/loading/ab_utility.h"

#include "engine/core/log.h"
#include "engine/storage/data_folder.h"
#include "engine/storage/preferences.h"

namespace {

Preferences& Store() { return Preferences::Shared(); }

}  // namespace

bool ABUtility::HasKey(const std::string& a_key) { return Store().HasKey(a_key); }

std::string ABUtility::GetStringPlayerPrefs(const std::string& a_key, const std::string& a_value) {
  return Store().GetString(a_key, a_value);
}
void ABUtility::SetStringPlayerPrefs(const std::string& a_key, const std::string& a_value) {
  Store().SetString(a_key, a_value);
}

// The stored number must be exactly 1: a 2 reads as false. The default goes in as 1 or 0 and so
// passes through the same comparison.
bool ABUtility::GetBoolPlayerPrefs(const std::string& a_key, bool a_booleanValue) {
  return Store().GetInt(a_key, a_booleanValue) == 1;
}
void ABUtility::SetBoolPlayerPrefs(const std::string& a_key, bool a_booleanValue) {
  Store().SetInt(a_key, a_booleanValue);
}

float ABUtility::GetFloatPlayerPrefs(const std::string& a_key, float a_value) {
  return Store().GetFloat(a_key, a_value);
}
void ABUtility::SetFloatPlayerPrefs(const std::string& a_key, float a_value) { Store().SetFloat(a_key, a_value); }

int ABUtility::GetIntPlayerPrefs(const std::string& a_key, int a_value) { return Store().GetInt(a_key, a_value); }
void ABUtility::SetIntPlayerPrefs(const std::string& a_key, int a_value) { Store().SetInt(a_key, a_value); }

void ABUtility::DeleteKey(const std::string& a_value) { Store().DeleteKey(a_value); }
void ABUtility::DeleteAllKeys() { Store().DeleteAll(); }
void ABUtility::SavePlayerPrefs() { Store().Save(); }

void ABUtility::CleanCache() {
  // With an error code remove_all doesn't throw for a failed removal, and a folder that isn't
  // there counts as no failure.
  std::error_code failed;
  std::filesystem::remove_all(DataFolder() / "AssetBundleCache", failed);
  if (failed) LogError("the cache of asset bundles can't be removed: {}", failed.message());
}
