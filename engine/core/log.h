#pragma once
#include <fmt/core.h>

#include <functional>
#include <string_view>

enum class LogLevel { Info, Warning, Error };

/// Writes one line to the console and to the log's readers. Any thread may call it.
void WriteLog(LogLevel level, std::string_view text);
/// From now on the console gets only warnings and errors, which a player can do something about.
void KeepConsoleQuiet();

template <class... Args>
void LogInfo(fmt::format_string<Args...> format, Args&&... args) {
  WriteLog(LogLevel::Info, fmt::format(format, std::forward<Args>(args)...));
}
template <class... Args>
void LogWarning(fmt::format_string<Args...> format, Args&&... args) {
  WriteLog(LogLevel::Warning, fmt::format(format, std::forward<Args>(args)...));
}
template <class... Args>
void LogError(fmt::format_string<Args...> format, Args&&... args) {
  WriteLog(LogLevel::Error, fmt::format(format, std::forward<Args>(args)...));
}

/// Adds a reader that gets every later line: log files, the debug console, tests.
void AddLogReader(std::function<void(LogLevel, std::string_view)> reader);

/// Logs the exception that is being handled. `where` names what it ended.
void LogCaughtException(std::string_view where);

/// Runs `call`; an error in it is logged and ends only this call.
template <class Call>
void Guarded(std::string_view where, Call&& call) {
  try {
    call();
  } catch (...) {
    LogCaughtException(where);
  }
}
