#pragma once
#include <optional>
#include <string>

#include "game/utils/object_file.h"

/// Settings in a JSON file of their owner's choice; the image cache keeps its records in one. Every change rewrites the
/// file before the call returns. What is read back has the kinds of JSON: whole numbers of 64 bits, and doubles.
class QVPref {
 public:
  /// Lets `Log` write, which tells each change.
  static inline bool isPrefLogsEnabled = false;

  explicit QVPref(std::string filePath);

  /// Stores nothing under an empty key.
  void PutValue(const std::string& key, LooseValue value);
  void SetInt(const std::string& key, int value) { PutValue(key, value); }
  void SetBool(const std::string& key, bool value) { PutValue(key, value); }
  void SetFloat(const std::string& key, float value) { PutValue(key, value); }
  void SetLong(const std::string& key, int64_t value) { PutValue(key, value); }
  void SetString(const std::string& key, std::optional<std::string> value);

  /// Null without the key.
  LooseValue GetValue(const std::string& key) const;
  int GetInt(const std::string& key, int defValue = 0) const;
  bool GetBool(const std::string& key, bool defValue = false) const;
  std::string GetString(const std::string& key, std::string defValue = {}) const;
  /// Only what was set as a float or, from the file, has a fraction.
  float GetFloat(const std::string& key, float defValue = 0) const;
  /// Only what was set as a long or comes from the file.
  int64_t GetLong(const std::string& key, int64_t defValue = 0) const;

  bool HasKey(const std::string& key) const { return m_values.Has(key); }
  const ObjectTable& GetDictionary() const { return m_values; }
  void Save();
  void DeleteKey(const std::string& key);
  void DeleteKeyWithoutSave(const std::string& key);
  void DeleteAll();
  void DeleteAllKeyIfContains(const std::string& text);
  static void Log(const std::string& text);

 private:
  const std::string m_path;
  ObjectTable m_values;
};
