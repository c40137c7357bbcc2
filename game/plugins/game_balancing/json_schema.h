#pragma once
#include <memory>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "game/plugins/game_balancing/cdn_file_info.h"
#include "game/utils/json_value.h"

namespace QVPlugins {
class NewsFeed;
}

/// The document of the game-variable service: the game's variables, the data tables that are newer than this build, and
/// news. It is replaced as a whole, never changed.
class JsonSchema {
 public:
  using Files = std::vector<std::shared_ptr<CDNFileInfo>>;
  using NewsFeeds = std::vector<std::shared_ptr<QVPlugins::NewsFeed>>;

  JsonValue gameVariables;
  Files files;
  Files requiredFiles;  ///< those that the game needs before play
  Files nonRequiredFiles;
  std::optional<NewsFeeds> newsFeedList;  ///< see game_variable_news.h

  void SetFiles(Files all);
  /// Null for a table that is not in the document.
  const CDNFileInfo* GetFileInfo(std::string_view fileName) const;
  std::optional<std::string> GetVariableValue(const std::string& variableName) const;

  /// Starts with those needed before play; the others follow when they are there.
  void DownloadFiles() const;
  static void StartFilesDownload(const Files& files);

  // ---- The copies of the build: first those for this platform alone, then the common ones ----

  static constexpr const char* folderLocalCDNFilesPath = "HalvaneGamesData/game_variable_api_files/cdn_files_android/";
  static constexpr const char* folderDefaultCDNFilesPath = "HalvaneGamesData/game_variable_api_files/cdn_files/";

  static std::optional<std::string> GetLocalFileData(const std::string& fileName, bool isLocalFileEncrypted);
  static std::optional<std::string> GetLocalFileData_Byte(const std::string& fileName);
};
