/*
 * Sends lines to the console and then to the readers, under one lock, and turns a caught exception
 * into such a line.
 */
#include "engine/core/log.h"

#include <cstdio>
#include <exception>
#include <mutex>
#include <vector>

namespace {

struct Log {
  std::recursive_mutex mutex;  // a reader may log
  bool isQuiet = false;
  std::vector<std::function<void(LogLevel, std::string_view)>> readers;
};

Log& TheLog() {
  static auto* log = new Log;  // static objects log while they go
  return *log;
}

}  // namespace

void WriteLog(LogLevel level, std::string_view text) {
  static constexpr const char* kHeads[] = {"", "warning: ", "error: "};
  Log& log = TheLog();
  std::lock_guard lock(log.mutex);
  // Only the console skips Info lines; the readers below get them all the same.
  if (level != LogLevel::Info || !log.isQuiet) {
    std::fprintf(stderr, "%s%.*s\n", kHeads[static_cast<int>(level)], static_cast<int>(text.size()), text.data());
  }
  // A reader that logs is called again with its own line, so it has to end that loop itself.
  for (size_t i = 0; i < log.readers.size(); ++i) log.readers[i](level, text);
}

void KeepConsoleQuiet() {
  std::lock_guard lock(TheLog().mutex);
  TheLog().isQuiet = true;
}

void AddLogReader(std::function<void(LogLevel, std::string_view)> reader) {
  std::lock_guard lock(TheLog().mutex);
  TheLog().readers.push_back(std::move(reader));
}

void LogCaughtException(std::string_view where) {
  try {
    // Throws the handled exception again to learn its type, which works only while one is being
    // handled.
    throw;
  } catch (const std::exception& error) {
    LogError("{}: {}", where, error.what());
  } catch (...) {
    LogError("{}: unknown error", where);
  }
}
