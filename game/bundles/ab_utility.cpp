/*
 * Gathers stateless helpers. The preference functions pass straight through to one shared store,
 * so a key written by one caller is seen by all others. The text functions share NumberFrom, which
 * accepts a text as a whole or not at all, and leave it to the caller to handle a missing number.
 * The file functions cut addresses and paths as plain strings and delete folders, while the cache
 * functions hand their work to BundleCache.
 */
#include "game/bundles/ab_utility.h"

#include <charconv>

#include "engine/core/log.h"
#include "engine/core/object.h"
#include "engine/core/text.h"
#include "engine/net/network.h"
#include "engine/render/color.h"
#include "engine/storage/data_folder.h"
#include "engine/storage/preferences.h"
#include "game/bundles/bundle_cache.h"
#include "game/state/labels/globals_text.h"

namespace fs = std::filesystem;

namespace {

Preferences& Store() { return Preferences::Shared(); }

// Parses the whole text as a T. Blanks around it are cut off first, since std::from_chars stops at
// them.
template <class T>
std::optional<T> NumberFrom(std::string_view text) {
  text = Trimmed(text);
  // std::from_chars takes no plus sign, so "+5" loses it and gives 5. "+-5" keeps it and is
  // refused, instead of passing as -5.
  if (text.starts_with('+') && !text.starts_with("+-")) text.remove_prefix(1);
  T number = {};
  const char* const end = text.data() + text.size();
  const auto [next, fault] = std::from_chars(text.data(), end, number);
  // Characters left over make it no number, as in "12a", and so does a value out of T's range,
  // such as 300 for a uint8_t.
  return fault == std::errc() && next == end ? std::optional(number) : std::nullopt;
}

// Each search starts at the front again, so a part that forms when its neighbours close up is
// erased too. The part must not be empty: it would be found forever.
void RemoveAll(std::string& text, std::string_view part) {
  for (size_t at; (at = text.find(part)) != text.npos;) text.erase(at, part.size());
}

}  // namespace

bool ABUtility::HasKey(const std::string& a_key) { return Store().HasKey(a_key); }

std::string ABUtility::GetStringPlayerPrefs(const std::string& a_key, const std::string& a_value) {
  return Store().GetString(a_key, a_value);
}
void ABUtility::SetStringPlayerPrefs(const std::string& a_key, const std::string& a_value) {
  Store().SetString(a_key, a_value);
}

bool ABUtility::GetBoolPlayerPrefs(const std::string& a_key, bool a_booleanValue) {
  // Any stored number other than 1 reads as false, also 2 or -1.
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

std::string ABUtility::GetStringFromBool(bool a_value) { return a_value ? "YES" : "NO"; }
bool ABUtility::GetBoolFromString(std::string_view a_value) { return a_value == "YES"; }
std::optional<int> ABUtility::GetIntFromString(std::string_view a_value) { return NumberFrom<int>(a_value); }
std::optional<unsigned> ABUtility::GetUIntFromString(std::string_view a_value) { return NumberFrom<unsigned>(a_value); }
std::optional<float> ABUtility::GetFloatFromString(std::string_view a_value) { return NumberFrom<float>(a_value); }

std::optional<Color> ABUtility::GetColorFromString(std::string_view rgbValue) {
  // Without a ";" find gives npos, and substr then takes the whole text.
  const std::vector<std::string> parts = Globals::Split(rgbValue.substr(0, rgbValue.find(';')), ',');
  if (parts.size() < 3) return std::nullopt;
  std::array<float, 3> shares;
  for (size_t i = 0; i < shares.size(); ++i) {
    // Reading into a uint8_t limits each share to 0 to 255; a larger or negative number makes the
    // whole colour invalid. Parts after the third are ignored.
    const auto part = NumberFrom<uint8_t>(parts[i]);
    if (!part) return std::nullopt;
    // Scales to 0 to 1: "255,128,0" becomes 1, about 0.502 and 0.
    shares[i] = static_cast<float>(*part) / 255;
  }
  return Color{shares[0], shares[1], shares[2]};
}

int ABUtility::GetEnumFromString(std::string_view a_value, const EnumNames& names) {
  const std::string_view word = Trimmed(a_value);
  if (const auto value = names.ValueIgnoringCase(word)) return *value;
  // A number counts when an enumerator has that value, so the cast in the template can't produce
  // an unnamed one here. Names are tried first.
  if (const auto number = NumberFrom<int>(word); number && !names.Name(*number).empty()) return *number;
  LogError("Cannot find {} in {} enum : Returning 0 index value", a_value, names.Type());
  return 0;
}

// 3 of 4 gives 75. Both are converted before the division, as integers would give 0. A total of 0
// yields infinity or NaN, not a crash.
float ABUtility::GetPercentage(int value, int total) {
  return static_cast<float>(value) / static_cast<float>(total) * 100;
}

Object* ABUtility::FindTransform(Object* a_parent, std::string_view a_name) {
  // Covers a null parent as well, which comes back as null. The parent's own active state isn't
  // looked at.
  if (!a_parent || a_parent->Name() == a_name) return a_parent;
  for (Object* child : a_parent->Children()) {
    // An inactive child is skipped with everything below it, even if active objects with that name
    // lie there.
    Object* found = child->IsActive() ? FindTransform(child, a_name) : nullptr;
    if (found) return found;
  }
  return nullptr;
}

bool ABUtility::isInternetAvailable() { return NetworkReachability() != Reachability::None; }
bool ABUtility::isNetworkAvailable() { return NetworkReachability() == Reachability::LocalNetwork; }
bool ABUtility::isWifiInternetAvailable() { return isNetworkAvailable(); }

fs::path ABUtility::GetLocalABDirPath() { return DataFolder() / "AB"; }

std::string ABUtility::GetDirectoryPath(std::string_view filePath) {
  const size_t slash = filePath.rfind('/');
  // Without a slash, npos + 1 wraps round to 0, which is why the next line tests for npos
  // separately. "a/b.txt" gives "a"; "b.txt" and "a/b/" both give an empty text.
  const bool isFolder = slash + 1 == filePath.size();
  return slash == filePath.npos || isFolder ? "" : std::string(filePath.substr(0, slash));
}

std::string ABUtility::GetFilepathWithoutProtocol(std::string filename) {
  for (const std::string_view protocol : {"file://", "http://"}) {
    if (!filename.starts_with(protocol)) continue;
    RemoveAll(filename, protocol);
    break;
  }
  return filename.substr(0, filename.rfind("?t="));
}

void ABUtility::RecursiveDelete(const fs::path& baseDir, int level) {
  try {
    // Must come before the exists test, which follows links: otherwise the contents of the folder
    // behind the link would be deleted. The link itself goes at level 0 too.
    if (fs::is_symlink(baseDir)) {
      fs::remove(baseDir);
    } else if (fs::exists(baseDir)) {
      for (const fs::directory_entry& entry : fs::directory_iterator(baseDir)) fs::remove_all(entry.path());
      if (level != 0) fs::remove(baseDir);
    }
  } catch (const fs::filesystem_error& error) {
    // The first failure ends the deletion, and what wasn't reached yet stays on the disk.
    LogError("RecursiveDelete : {} {}", error.what(), level);
  }
}

void ABUtility::DeleteStreamedScenes(std::string_view sceneList) { BundleCache::RemoveScenes(sceneList); }
// Level 0 empties the temporary folder but leaves the folder itself in place.
void ABUtility::DeleteCorruptedData() { RecursiveDelete(BundleCache::TemporaryFolder(), 0); }
void ABUtility::CleanCache() { BundleCache::Clear(); }
