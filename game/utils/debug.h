#pragma once
#include <optional>
#include <source_location>
#include <string>
#include <string_view>
#include <vector>

#include "engine/core/log.h"
#include "game/utils/text_format.h"

/// A text with the place in the code that wrote it. Log operations take it where callers write a plain text.
struct PlacedText {
  template <std::convertible_to<std::string_view> T>
  PlacedText(const T& text, std::source_location where = std::source_location::current()) : text(text), where(where) {}
  std::string_view text;
  std::source_location where;
};

/// The plugin logger, which all of the maker's plugins and much of the game write to. Its lines begin with the class
/// and operation that called it: "QVLogs->Inbox->RefreshLocalInbox->>Initialized". It is silent in release builds, and
/// then costs next to nothing. Any thread may log.
namespace QVUtils::Diagnostics::Debug {

constexpr const char* FOLDER_LOG_FILES = "/LogFiles";
constexpr const char* FOLDER_DEBUG_DATA = "Debug_Data";

bool IsEditor();
/// On in development builds.
bool DebugLogEnabled();
/// Only an editor can switch it; elsewhere this changes nothing.
void SetDebugLogEnabled(bool isOn);

/// One finished line. A format without arguments is written as "{0}"; a format that does not fit its arguments gives a
/// line that says so.
std::string ParseLogMessage(std::string_view className, std::string_view methodName,
                            std::optional<std::string_view> format,
                            const std::optional<std::vector<TextArgument>>& arguments,
                            std::string_view prefix = "QVLogs");
void Print(const std::source_location& where, std::string_view format, const std::vector<TextArgument>& arguments);

inline void Log(const PlacedText& message) {
  if (DebugLogEnabled()) Print(message.where, "{0}", {message.text});
}
/// The text alone, without the caller in front.
void Log(std::string_view message, LogLevel level);
/// Fills the places {0}, {1}, ... of the format.
template <class... Args>
void LogFormat(const PlacedText& format, const Args&... arguments) {
  if (DebugLogEnabled()) Print(format.where, format.text, {TextArgument(arguments)...});
}
template <class... Args>
void LogImportant(const PlacedText& format, const Args&... arguments) {
  LogFormat(format, arguments...);
}
inline void LogError(const PlacedText& message) {
  if (DebugLogEnabled()) Print(message.where, "Error:{0}", {message.text});
}
inline void LogError(const std::exception& error, std::source_location where = std::source_location::current()) {
  if (DebugLogEnabled()) Print(where, "Error:{0}", {error});
}
inline void LogException(const std::exception& error, std::source_location where = std::source_location::current()) {
  if (DebugLogEnabled()) Print(where, "Exception:{0}", {error});
}

/// Keeps the newest copy of a server's answer in the folder Debug_Data, to be looked at: "Inbox_18_9_5_7.txt" (day,
/// hour, minute, second). Does nothing while logging is off.
bool SaveServerResponse(const std::string& fileName, std::string_view data);

}  // namespace QVUtils::Diagnostics::Debug

/// The short name of the plugin logger.
namespace QVPluginsLogs = QVUtils::Diagnostics::Debug;
