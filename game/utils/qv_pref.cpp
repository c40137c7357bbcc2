/*
 * Holds settings in a table in memory and mirrors it in one JSON file. The constructor fills the
 * table, the getters read the table and never the file, and changes go through PutValue or the
 * deletions. Save writes the whole table again, so its cost grows with the number of settings and
 * not with the size of the change.
 */
#include "game/utils/qv_pref.h"

#include <fmt/format.h>

#include "game/utils/json_value.h"
#include "game/utils/preference_value.h"
#include "game/utils/qv_json_helper.h"

QVPref::QVPref(std::string filePath) : m_path(std::move(filePath)) {
  QVPluginsLogs::Log("Creating new QVPref Object for path: " + m_path);
  const auto saved = QVJsonHelper::DeserializeFromFile<JsonValue::Map>(m_path);
  if (!saved) QVPluginsLogs::Log("No Data found for Pref Path: " + m_path);
  if (!saved) return;
  for (const auto& [key, value] : *saved) {
    // Lists and maps are left out of the table. Since Save writes the table alone, such entries
    // are gone from the file after the next change.
    if (!value.AsList() && !value.AsMap()) m_values[key] = LooseFromJson(value);
  }
}

void QVPref::PutValue(const std::string& key, LooseValue value) {
  Log(fmt::format("Putting value, Key: {}, Value: {}", key, value.index() == 0 ? "null" : ToText(value)));
  // Only an empty key is refused, before the table and the file are touched. A null value passes
  // and is stored.
  if (key.empty()) return Log("Key or Value is null");
  m_values[key] = std::move(value);
  Save();
}

void QVPref::SetString(const std::string& key, std::optional<std::string> value) {
  PutValue(key, value ? LooseValue(std::move(*value)) : LooseValue());
}

LooseValue QVPref::GetValue(const std::string& key) const {
  const LooseValue* value = m_values.Find(key);
  return value ? *value : LooseValue();
}

// A missing key arrives here as a null value, for which the default is the answer.
int QVPref::GetInt(const std::string& key, int defValue) const { return ConvertedOr(GetValue(key), defValue); }
bool QVPref::GetBool(const std::string& key, bool defValue) const { return ConvertedOr(GetValue(key), defValue); }
std::string QVPref::GetString(const std::string& key, std::string defValue) const {
  return ConvertedOr(GetValue(key), std::move(defValue));
}
float QVPref::GetFloat(const std::string& key, float defValue) const {
  // A float set in this run is held as a float, but comes back from the file as a double, so both
  // kinds are accepted.
  return ExactOr<float, double>(GetValue(key), defValue);
}
// After SetInt("a", 5) this gives the default, because the table holds an int. Once the file was
// read again the 5 is a 64-bit number and is found.
int64_t QVPref::GetLong(const std::string& key, int64_t defValue) const { return ExactOr(GetValue(key), defValue); }

void QVPref::Save() {
  JsonValue::Map json;
  for (const auto& [key, value] : m_values) json[key] = ToJson(value);
  QVJsonHelper::SerializeToFile(json, m_path);
}

void QVPref::DeleteKey(const std::string& key) {
  DeleteKeyWithoutSave(key);
  Save();
}

// Changes the table alone: the key stays in the file until the next Save, so several removals can
// share one write.
void QVPref::DeleteKeyWithoutSave(const std::string& key) {
  m_values.Erase(key);
  Log("Delete Key from QVPlayerPref: " + key);
}

void QVPref::Log(const std::string& text) {
  if (isPrefLogsEnabled) QVPluginsLogs::Log(text);
}

void QVPref::DeleteAll() {
  m_values.Clear();
  Save();
  QVPluginsLogs::Log("Deleted QVPlayerPref data");
}

void QVPref::DeleteAllKeyIfContains(const std::string& text) {
  // Matches the text anywhere in the key and by case: "ad" removes "ad_count" and also "loaded".
  // An empty text matches every key.
  const size_t count = m_values.EraseIf([&](const auto& item) { return item.first.find(text) != text.npos; });
  Save();
  QVPluginsLogs::Log(fmt::format("Deleted QVPlayerPref Keys contains: {}, Count: {}", text, count));
}
