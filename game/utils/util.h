#pragma once
#include <cstdint>
#include <filesystem>
#include <functional>
#include <memory>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "engine/core/enum_names.h"
#include "engine/core/routine.h"
#include "game/utils/device_information.h"
#include "game/utils/loose_value.h"

class DateTime;
class JsonValue;
class Picture;

/// The small services that all plugins and much of the game share. None of them throws unless it says so: a failure is
/// one log line and answers nothing, false, 0 or an empty text. What touches no picture may be called from any thread.
namespace Util {

using Path = std::filesystem::path;

// ---- Files. One counts as present only when it is not empty; reads of any other answer nothing ----

/// Replaces the whole file; a write that is stopped half-way leaves the old one. Nothing is written for no bytes.
bool WriteFile_Bytes(const Path& filePath, std::string_view bytes,
                     std::string_view logPrefix = "QV_Util->>WriteFile_Bytes->>");
/// The same for a text, which may be empty, or puts it at the end of the file.
bool WriteFile(const Path& filePath, std::string_view dataToWrite, bool append,
               std::string_view logPrefix = "QV_Util->>WriteFile_String->>");
bool WriteFile(const Path& filePath, std::string_view dataToWrite, const char* notAPrefix) = delete;
std::optional<std::string> ReadFile(const Path& filePath, std::string_view logPrefix = "QV_Util->>ReadFile_String->>");
std::optional<std::string> ReadFile_Bytes(const Path& filePath,
                                          std::string_view logPrefix = "QV_Util->>ReadFile_Bytes->>");
std::optional<std::vector<std::string>> ReadLines(const Path& filePath, std::string_view logPrefix = "QV_Util->>");

using FileCallback = std::function<void(std::optional<std::string>)>;
/// Reads on a thread of its own and answers on the main thread in a later frame; for a missing file at once.
void ReadFile_Asynchronous(const Path& filePath, FileCallback callback,
                           std::string_view logPrefix = "QV_Util->>ReadFile_Asynchronous_String->>");
void ReadFile_Asynchronous_Bytes(const Path& filePath, FileCallback callback,
                                 std::string_view logPrefix = "QV_Util->>ReadFile_Asynchronous_Bytes->>");

bool IsFileExist(const Path& filePath);
inline bool IsFileNotExist(const Path& filePath) { return !IsFileExist(filePath); }
bool IsDirectoryExist(const Path& dirPath);
int64_t GetFileSize(const Path& filePath);
std::string GetFileName(const Path& filePath, bool withExtension = true);
/// Below the plugin data folder.
std::string CombinePersistancePath(std::string_view fileName);

/// Makes the folder that will hold the file.
void CreateDirectory(const Path& filePath);
void CreateAllDirectoriesInPath(const Path& dirPath);
/// False also when there is no such file.
bool DeleteFile(const Path& filePath);
/// Always with everything in it.
bool DeleteDirectory(const Path& directoryPath, bool recursive = true);
void DeleteLongNameDirectory(const Path& directoryPath);
/// Deletes all files in the folder and below it, and keeps the folders.
void EmptyDirectoryTree(const Path& path);

// ---- Searches. Names may hold the wildcards * and ?; the answers are whole paths in the order of their names ----

enum class SearchOption { TopDirectoryOnly, AllDirectories };

std::vector<std::string> SearchFilesAtPath(const Path& path, std::string_view fileNameToSearch,
                                           SearchOption searchOption = SearchOption::AllDirectories);
/// The first one, or an empty text.
std::string SearchFileAtPath(const Path& path, std::string_view fileNameToSearch,
                             SearchOption searchOption = SearchOption::AllDirectories);
std::vector<std::string> SearchDirectoriesAtPath(const Path& path, std::string_view dirNameToSearch,
                                                 SearchOption searchOption = SearchOption::AllDirectories);
std::string SearchDirectoryAtPath(const Path& path, std::string_view dirNameToSearch,
                                  SearchOption searchOption = SearchOption::AllDirectories);
void DeleteFileRegex(const Path& parentDir, std::string_view fileNameToSearch,
                     SearchOption searchOption = SearchOption::AllDirectories);
/// Deletes the files whose paths begin with the text, like "folder/cache_". False for a text without "/".
bool DeleteFileRegex(const std::string& fileRegex);
void DeleteDirectoriesRegex(const Path& parentDir, std::string_view dirNameToSearch,
                            SearchOption searchOption = SearchOption::AllDirectories);
/// Leaves out, in the top folder alone, files that end in `ignoreExtension` or whose path holds one of the other texts.
void CopyDirectory(const Path& sourceDirName, const Path& destDirName, bool copySubDirs,
                   std::string_view ignoreExtension = {}, const std::vector<std::string>& forldersToIgnore = {});

// ---- The phone's shared storage ----

std::string GetExternalStoragePath();
std::optional<std::string> WriteFileInExternal_Android(const std::string& fileName, const std::string& data);
/// Nothing without the permission to write there.
std::optional<std::string> ReadFromExternalStorage_Android(const std::string& fileName);

// ---- What is built into the game ----

/// A text of the content, without blanks around it. The path's extension is cut off, also where only a folder has one.
std::optional<std::string> ReadFileFromResourceFolder(std::string_view filePath);
/// The same as it stands in the file.
std::optional<std::string> ReadFileFromResourceFolder_Bytes(std::string_view filePath);
bool IsFileExistInStreamingAssets(const std::string& filePath);
std::optional<std::string> ReadFileFromStreamingAssets(const std::string& filePath);
/// Reads a file of the plugins' own folder there while the game runs.
Routine ReadFileFromStreamingAssets_Coroutine(std::string fileName, FileCallback callback = {});

// ---- Values of JSON maps. All throw ConversionError when `jsonData` is no map ----

const JsonValue& GetObjectFromJson(const JsonValue& jsonData, std::string_view key);
/// These three throw when there is a value that does not convert; the last one takes whole numbers only, not 5.0.
float GetFloatFromJson(const JsonValue& jsonData, std::string_view key, float defValue = -1);
int GetIntFromJson(const JsonValue& jsonData, std::string_view key, int defValue = -1);
int64_t GetLongFromJson(const JsonValue& jsonData, std::string_view key, int64_t defValue = -1);
/// The default also for an empty text.
std::string GetStringFromJson(const JsonValue& jsonData, std::string_view key, std::string defValue = {});
bool GetBoolFromJson(const JsonValue& jsonData, std::string_view key, bool defValue = false);
/// Nothing without the key; throws for a null.
std::optional<std::string> GetValueFromDictonary(const JsonValue& dict, std::string_view key);
bool ValidateJsonData(std::string_view jsonString);
bool IsJsonFile(const Path& filePath);

// ---- Digests and compression ----

/// 32 lower-case hexadecimal digits. Each character beyond ASCII counts as one "?".
std::string GenerateMD5FromString(std::string_view input);
std::string GenerateMD5(const Path& filePath);
/// A zlib stream. Nothing for an empty text.
std::optional<std::string> CompressToBytes(std::string_view data);
std::optional<std::string> DecompressBytes(std::string_view compressedBytes);
/// The same in Base64.
std::optional<std::string> CompressToString(std::string_view data);
std::optional<std::string> DecompressToString(std::string_view compressedBase64String);
/// All that is left in it. Throws std::runtime_error when it breaks off.
std::string ReadAllBytesFromStream(std::istream& inputStream);

// ---- Dates. They carry no time zone: whether one is local or universal time is up to the caller ----

/// Milliseconds since 1970.
int64_t GetMilliSeconds(const DateTime& dateTime);
DateTime GetDateFromMillis(double milliseconds);
DateTime GetDateFromMillis(const std::string& milliseconds);
/// Of an HTTP date: "Mon, 01 Jan 2024 00:00:00 GMT". 0 for anything else.
int64_t GetMillisFromServerTime(std::string_view time);
/// Local day, hour, minute and second: "5_9_3_7".
std::string GetTimeStampWithDate();
/// The local time to a tenth of a millisecond: "202401312359590000".
std::string GetTimestamp();

// ---- Conversions of texts ----

int ConvertStringToInt(const std::string& value, int defaultValue = 0);
int64_t ConvertStringToLong(const std::string& value, int64_t defaultValue = 0);
double ConvertStringToDouble(const std::string& value, double defaultValue = 0);

namespace detail {
void LogFailedConversion(const std::exception& error);
/// An enumerator's name, its number, or several with commas between, whose numbers are combined; 0 and a log line
/// otherwise.
int ParseEnum(const EnumNames& names, std::string_view value);
}  // namespace detail

template <class T>
T ConvertStringTo(const std::string& value, T defaultValue = {}) {
  if (value.empty()) return defaultValue;
  try {
    return Convert<T>(value);
  } catch (const ConversionError& error) {
    detail::LogFailedConversion(error);
    return defaultValue;
  }
}
/// Exact names, numbers, and lists of names with commas; the enumerator 0 for anything else.
template <NamedEnum E>
E ParseEnum(std::string_view value) {
  return static_cast<E>(detail::ParseEnum(NamesOf(E{}), value));
}

// ---- Timing, device and app ----

void StartProcessWatchTimer();
/// Logs the time since the start, behind the message.
void StopProcessWatchTimer(std::string_view logMsg);
bool IsEditor();
/// The platform that the app was built for.
Plateform GetRuntimePlatform();
std::string SetPlatform();
std::string GetUnityDeviceID();
bool IsNetworkAvailable();
// Lists of Apple devices; false on all others.
bool isDeviceUnsupported();
bool isLowEndDevice();
/// The answer of a function by the names of its class and its own, for consoles and tests: `CallFunction("Util",
/// "GetTimestamp")`. Nothing for one that isn't in the list in util_device.cpp.
std::optional<std::string> CallFunction(std::string_view classType, std::string_view functionName);

// ---- Pictures ----

/// Whether these are the bytes of a PNG or JPEG file. A public network answers with its login page, and status 200.
bool IsPictureFile(std::string_view bytes);
/// The picture in a PNG or JPEG file. The two flags ask for a compression that this device does not need.
std::shared_ptr<Picture> LoadTextureFromFile(const Path& filePath, bool highQuality = false,
                                             bool shouldCompress = true);
std::shared_ptr<Picture> GetTexture(std::string_view bytes, bool highQuality = false, bool shouldCompress = true);
/// Lets go of the picture, which others may still hold.
inline void DestroyTexture(std::shared_ptr<Picture>& tex) { tex.reset(); }
/// How a phone of this kind keeps compressed pictures in its memory.
enum class TextureFormat { PVRTC_RGBA2, ASTC_12x12 };
TextureFormat GetTextureFormat();
/// As PNG when the path holds ".png" anywhere, else as JPEG. Throws std::system_error when it can't be written.
void SaveTextureInLocalStorage(const Picture& texture, const Path& filePath);
/// Reads a picture while the game runs; the callback gets its bytes, or nothing.
void LoadImageFromFilePath(const Path& path, FileCallback callback);

// ---- The plugins' preferences ----

void putFloatInPref(const std::string& key, float value);
void putIntInPref(const std::string& key, int value);
void putStringInPref(const std::string& key, std::optional<std::string> value);
void DeleteAllPrefebData();

}  // namespace Util
