#pragma once
#include <filesystem>
#include <optional>
#include <string>
#include <string_view>

#include "engine/core/enum_names.h"

class Object;
struct Color;

/// Small services for the start-up and the downloads of asset bundles.
namespace ABUtility {

// ---- The plain preferences. Nothing here is encrypted or goes to the server: it belongs to this installation, not to
// the player ----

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

// ---- Texts of the version file. Numbers may have blanks around them; nothing for a text that is none ----

std::string GetStringFromBool(bool a_value);
/// True for "YES" alone.
bool GetBoolFromString(std::string_view a_value);
std::optional<int> GetIntFromString(std::string_view a_value);
std::optional<unsigned> GetUIntFromString(std::string_view a_value);
std::optional<float> GetFloatFromString(std::string_view a_value);
/// "255,128,0", and whatever follows a ";".
std::optional<Color> GetColorFromString(std::string_view rgbValue);
int GetEnumFromString(std::string_view a_value, const EnumNames& names);
/// The enumerator of that name, in any letter case, or of that number; else the one with the value 0, with an error in
/// the log.
template <NamedEnum E>
E GetEnumFromString(std::string_view a_value) {
  return static_cast<E>(GetEnumFromString(a_value, NamesOf(E{})));
}
float GetPercentage(int value, int total);

/// `a_parent` or the first active object below it, depth-first, that has this name.
Object* FindTransform(Object* a_parent, std::string_view a_name);

// ---- Network: any, and Wi-Fi ----

bool isInternetAvailable();
bool isNetworkAvailable();
bool isWifiInternetAvailable();

// ---- Files ----

/// Bundles on their way into the cache.
std::filesystem::path GetLocalABDirPath();
/// What stands before the last "/".
std::string GetDirectoryPath(std::string_view filePath);
/// The path in a "file://" address, without a "?t=" and what follows it.
std::string GetFilepathWithoutProtocol(std::string filename);
/// Deletes what is in the folder, and above level 0 the folder itself. Links go, but never what they lead to.
void RecursiveDelete(const std::filesystem::path& baseDir, int level);
/// Removes all cached bundles that carry one of these scenes: "port_ellery,gullhaven".
void DeleteStreamedScenes(std::string_view sceneList);
/// Removes what broken downloads have left in the cache.
void DeleteCorruptedData();
/// Removes the asset bundles that were downloaded for an earlier version.
void CleanCache();

}  // namespace ABUtility
