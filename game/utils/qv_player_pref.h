#pragma once
#include <optional>
#include <string>

#include "game/utils/loose_value.h"

/// The settings that all plugins keep over restarts, in one file: builds seen, cohort, country, inbox flags. (The
/// game's own progress has a store of its own.) Every change is on the disk when the call returns, and a write that is
/// stopped half-way leaves the old settings. Main thread only.
namespace QVPlayerPref {

constexpr const char* PREF_FILE_NAME = "QVPlayerPref.bin";

/// Reads the file once. The first set or get does it as well; until then there is no key, and nothing to delete.
void CreateInstance();
void Save();

/// Stores nothing under an empty key.
void PutValue(const std::string& key, LooseValue value);
inline void SetInt(const std::string& key, int value) { PutValue(key, value); }
inline void SetBool(const std::string& key, bool value) { PutValue(key, value); }
inline void SetFloat(const std::string& key, float value) { PutValue(key, value); }
inline void SetDouble(const std::string& key, double value) { PutValue(key, value); }
inline void SetLong(const std::string& key, int64_t value) { PutValue(key, value); }
void SetString(const std::string& key, std::optional<std::string> value);

/// Null without the key.
LooseValue GetValue(const std::string& key);
int GetInt(const std::string& key, int defValue = 0);
bool GetBool(const std::string& key, bool defValue = false);
double GetDouble(const std::string& key, double defValue = 0);
std::string GetString(const std::string& key, std::string defValue = {});
/// These two answer only what was set as the same kind.
float GetFloat(const std::string& key, float defValue = 0);
int64_t GetLong(const std::string& key, int64_t defValue = 0);

bool HasKey(const std::string& key);
void DeleteKey(const std::string& key);
void DeleteAll();
/// The empty text stands in every key.
void DeleteAllKeyIfContains(const std::string& text);

/// Brings the settings of early versions, which kept them elsewhere, to this file. They count from the next start on.
void CopyPrefDataFromOldLocarionIfExist();

}  // namespace QVPlayerPref
