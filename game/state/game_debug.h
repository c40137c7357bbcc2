#pragma once
#include "game/utils/debug.h"

/// The game's own logger: "KDM_Game->Foo->Init->>Ready" tells the class and the operation that wrote the line. Release
/// builds write only what `LogImportant` says. Formats have the places {0}, {1}, ...
namespace QV::Debug::Debug {

inline constexpr const char* prefix = "KDM_Game";

inline bool isDebugBuild() { return QVPluginsLogs::DebugLogEnabled(); }

/// Writes a line in every build; the operations below decide whether it is wanted.
void Log_Internal(const std::source_location& where, std::string_view format,
                  const std::vector<TextArgument>& arguments);

template <class... Args>
void LogImportant(const PlacedText& format, const Args&... arguments) {
  Log_Internal(format.where, format.text, {TextArgument(arguments)...});
}
template <class... Args>
void LogFormat(const PlacedText& format, const Args&... arguments) {
  if (isDebugBuild()) LogImportant(format, arguments...);
}
template <class... Args>
void LogWarning(const PlacedText& format, const Args&... arguments) {
  LogFormat(format, arguments...);
}
template <class... Args>
void LogError(const PlacedText& format, const Args&... arguments) {
  LogFormat(format, arguments...);
}
/// Alone, the text is written as it is, whatever braces it holds.
inline void Log(const PlacedText& message) {
  if (isDebugBuild()) Log_Internal(message.where, "{0}", {message.text});
}
template <class First, class... Args>
void Log(const PlacedText& format, const First& first, const Args&... arguments) {
  LogFormat(format, first, arguments...);
}
inline void LogException(const std::exception& e, std::source_location where = std::source_location::current()) {
  if (isDebugBuild()) Log_Internal(where, "Exception:{0}", {e});
}

}  // namespace QV::Debug::Debug
