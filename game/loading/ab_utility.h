#pragma once
#include <string>

/// The plain preferences, as the start-up and the downloads of assets keep their notes in them. Nothing here is
/// encrypted or goes to the server: it belongs to this installation, not to the player.
namespace ABUtility {

bool HasKey(const std::string& a_key);
std::string GetStringPlayerPrefs(const std::string& a_key, const std::string& a_value = {});
void SetStringPlayerPrefs(const std::string& a_key, const std::string& a_value);
/// Without a default: false. Truth values are the numbers 1 and 0.
bool GetBoolPlayerPrefs(const std::string& a_key, bool a_booleanValue = false);
void SetBoolPlayerPrefs(const std::string& a_key, bool a_booleanValue);
float GetFloatPlayerPrefs(const std::string& a_key, float a_value = 0);
void SetFloatPlayerPrefs(const std::string& a_key, float a_value);
int GetIntPlayerPrefs(const std::string& a_key, int a_value = 0);
void SetIntPlayerPrefs(const std::string& a_key, int a_value);
void DeleteKey(const std::string& a_value);
/// The save lies in the same store, and goes too.
void DeleteAllKeys();
/// Now, instead of within the next second.
void SavePlayerPrefs();

/// Removes the asset bundles that were downloaded for an earlier version.
void CleanCache();

}  // namespace ABUtility
