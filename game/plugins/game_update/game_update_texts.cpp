/*
 * Keeps a table of popup texts on the device and looks texts up in it by key and language.
 * Download fetches the table when there is none yet or the server's has changed, and stores the
 * server's ETag for the next comparison. Read loads the stored file into m_rows, and Find answers
 * from those rows; before Read it gives the default.
 */
#include "game/plugins/game_update/game_update_texts.h"

#include <algorithm>

#include "engine/app/platform.h"
#include "engine/storage/preferences.h"
#include "game/plugins/game_update/csv_file_reader.h"
#include "game/utils/debug.h"
#include "game/utils/network_util.h"
#include "game/utils/util.h"

namespace {

constexpr const char* kMarkOfFile = "qv_force_update_localization_file_md5";
constexpr const char* kHeader = "Key";

std::string FilePath() { return Util::CombinePersistancePath("ForceUpdateData/LocalizationFile.txt"); }

}  // namespace

Routine GameUpdateTexts::Download(std::string url, std::function<void(bool)> callback) {
  bool isNeeded = !url.empty(), isDownloaded = true;
  if (isNeeded && Util::IsFileExist(FilePath())) {
    co_await NetworkUtil::IsFileChangeOnServer(url, Preferences::Shared().GetString(kMarkOfFile),
                                               [&](bool isChanged) { isNeeded = isChanged; });
  }
  if (isNeeded) {
    const auto keep = [&](const std::optional<std::string>& text, const std::string& eTag, bool isSuccess) {
      if (!text) return;  // the older table will do
      isDownloaded = isSuccess && Util::WriteFile(FilePath(), *text, false);
      // The tag is stored only once the table is written. Otherwise a failed write would leave the
      // old table with the new tag, and the next check would see no change.
      if (isDownloaded) Preferences::Shared().SetString(kMarkOfFile, eTag);
    };
    co_await NetworkUtil::DownloadFile(url, keep, "QVGameUpdateManager.DownloadLocalizationFile()->>");
  }
  callback(isDownloaded);
}

void GameUpdateTexts::Read() {
  // Cleared first, so that no rows stay when the file is gone.
  m_rows.clear();
  if (!Util::IsFileExist(FilePath())) return;
  for (CSVFileReader::Row& row : CSVFileReader::ReadCSV(CSVFileReader::ReadCSVfile(FilePath()))) {
    if (row.empty() || row[0].empty()) {
      QVPluginsLogs::Log("QVGameUpdateManager.ParseLocalizationFile()->>item[] is null or empty");
    } else {
      const std::string key = row[0];
      // The key stays in the row as its first cell, so the columns line up with the header's. A
      // later row with the same key replaces the earlier one.
      m_rows[key] = std::move(row);
    }
  }
}

std::string GameUpdateTexts::Find(const std::string& key, const std::string& defaultValue) const {
  const auto refuse = [&](const std::string& reason) {
    QVPluginsLogs::LogImportant("QVGameUpdateManager.GetLocalizedValueForKey()->>{0}", reason);
    return defaultValue;
  };
  if (m_rows.empty()) return refuse("locatization dict is null");
  const auto row = m_rows.find(key), header = m_rows.find(kHeader);
  if (row == m_rows.end()) return refuse("Key Not Exist: " + key);
  if (header == m_rows.end()) return refuse("Values[] against key are null, Key: " + key);

  for (const std::string& language : {Platform::Language(), std::string("English")}) {
    // Cell 0 is the word "Key" itself. With the header Key, English, French and the row play,
    // Play, Jouer, French is column 2 and gives "Jouer". A language without a column, or a row too
    // short for it, falls back to English; an empty cell gives the default at once.
    const auto column = std::find(header->second.begin() + 1, header->second.end(), language);
    const auto place = static_cast<size_t>(column - header->second.begin());
    if (column != header->second.end() && place < row->second.size()) {
      const std::string& text = row->second[place];
      return text.empty() ? refuse("value is null for key: " + key) : text;
    }
    QVPluginsLogs::LogImportant(
        "QVGameUpdateManager.GetLocalizedValueForKey()->>Language not found in Localization CSV file, Language: {0}",
        language);
  }
  return defaultValue;
}
