#pragma once
#include <functional>
#include <map>
#include <string>
#include <vector>

#include "engine/core/routine.h"

/// The texts of an update popup, in a table that the maker can change after the game was built: a row for each key, and
/// in the row "Key" the languages of the columns. It stays on the device, and is downloaded again when it has changed.
class GameUpdateTexts {
 public:
  /// Reads the device's copy.
  void Read();
  /// In the device's language or else in English.
  std::string Find(const std::string& key, const std::string& defaultValue) const;

  /// False when there is a new table that can't be had. Without an address there is nothing to do.
  static Routine Download(std::string url, std::function<void(bool isDownloaded)> callback);

 private:
  std::map<std::string, std::vector<std::string>> m_rows;
};
