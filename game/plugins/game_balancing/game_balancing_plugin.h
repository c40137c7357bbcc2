#pragma once
#include <functional>
#include <optional>
#include <string>

#include "engine/core/event.h"
#include "game/utils/util.h"

/// Game variables and data tables, which the online services can change after the game was built. All tables and
/// variables of the game come from here; most callers ask by way of `PluginsManager`. Nothing here waits for the
/// network, and everything answers without one. Main thread only.
namespace GameBalancingPlugin {

/// After each `Initialize`: the variables and the list of the tables are there.
inline Event<> OnGameBalancingInitializeComplete;
/// The name of a table that was just downloaded: whoever has read it before reads it again.
inline Event<std::string> OnFileDownloadComplete;
/// A download has completed the set of tables that the game needs before play. It never comes when there was nothing to
/// download: look at `IsAllRequiredFilesDownload` first.
inline Event<> OnAllRequiredFilesDownloadComplete;

/// Asks the service for the current variables and tables, once at the start of the game. The callback always comes:
/// after 3 seconds at the latest, and at once without a network. `language` is "English", "German".
void Initialize(const std::string& language, bool shouldDownloadNewsFeedImages, std::function<void()> callback,
                bool isNewsFeedsEnabled);
/// True after the first `Initialize`, whatever it got.
bool IsInitialized();
/// Whether this build's first `Initialize` is still to come.
bool IsBuildVersionChanged();

// ---- Variables. Names are case-sensitive ----

/// Nothing without such a variable, and before `Initialize` has ended. Truth values are "True" and "False".
std::optional<std::string> GetVariableValue(const std::string& variableName);
/// The default also for an empty text and one that does not convert.
template <class T>
T GetVariableValue(const std::string& variableName, T defaultValue) {
  return Util::ConvertStringTo<T>(GetVariableValue(variableName).value_or(""), std::move(defaultValue));
}

// ---- Tables, by a name with extension that may hold folders: "MoreGames/MoreGameConfig.txt" ----

using FileCallback = std::function<void(std::optional<std::string>)>;

/// The downloaded copy as it was stored, or else the one of the build, without blanks around it. `isLocalFileEncrypted`
/// tells that the build's copy is encrypted; downloaded ones never are. Nothing for an unknown table.
std::optional<std::string> GetFileData(const std::string& fileName, bool isLocalFileEncrypted = false);
/// The same as it stands in the file.
std::optional<std::string> GetFileData_Bytes(const std::string& fileName);
/// These answer on the main thread, at once or in a later frame.
void GetFileData_Asynchronous(const std::string& fileName, FileCallback callback, bool isLocalFileEncrypted = false);
void GetFileData_Asynchronous_Bytes(const std::string& fileName, FileCallback callback);
/// The build's copy, even when there is a newer one.
std::optional<std::string> GetDefaultFileData(const std::string& fileName, bool isLocalFileEncrypted = false);

// ---- Downloads ----

/// Whether a copy of this table was downloaded.
bool IsFileExist(const std::string& fileName);
/// Whether the service had another version than the device when the game started.
bool IsFileChangeOnServer(const std::string& fileName);
/// Whether every table of the service is there, downloaded or in the build. After a failed download this stays false
/// until the next start, and a new `Initialize` is refused.
bool IsAllFilesDownloaded();
/// The same for those that the game needs before play. `IsAllRequiredFilesDownload` is false before `Initialize`.
bool IsAllRequiredFilesDownloadComplete();
bool IsAllRequiredFilesDownload();
void DownloadNonRequiredFiles();
/// Asks the service whether it has other versions of the tables needed before play. Changes nothing; the next start
/// fetches them. False when that is not to be found out.
void IsAnyRequiredFileChangeOnServer(std::function<void(bool)> callback);

}  // namespace GameBalancingPlugin
