#include <fmt/format.h>

#include <fstream>

#include "engine/app/device_clock.h"
#include "engine/core/background_work.h"
#include "engine/core/workers.h"
#include "engine/storage/files.h"
#include "game/utils/debug.h"
#include "game/utils/qv_unity_main_thread_helper.h"
#include "game/utils/qv_unity_manager.h"
#include "game/utils/util.h"

namespace fs = std::filesystem;

namespace {

/// Logs how long a read or write took when it goes.
class TimedWork {
 public:
  TimedWork(std::string_view logPrefix, const fs::path& file) : m_logPrefix(logPrefix), m_file(file) {}
  ~TimedWork() {
    QVPluginsLogs::Log(
        fmt::format("{}TimeTaken Seconds: {:.4f}, File: {}", m_logPrefix, m_watch.Seconds(), m_file.native()));
  }

 private:
  std::string_view m_logPrefix;
  const fs::path& m_file;
  Stopwatch m_watch;
};

std::optional<std::string> ReadAllBytes(const fs::path& file) {
  if (!Util::IsFileExist(file)) {
    QVPluginsLogs::Log("QV_Util->>ReadAllBytes->>File Not Exist, File:" + file.native());
    return std::nullopt;
  }
  return ReadFile(file);
}

std::string YesOrNo(bool yes) { return yes ? "True" : "False"; }

}  // namespace

bool Util::WriteFile_Bytes(const Path& filePath, std::string_view bytes, std::string_view logPrefix) {
  if (bytes.empty()) {
    QVPluginsLogs::Log(
        fmt::format("{}bytes are null or empty not writing file, path={}", logPrefix, filePath.native()));
    return false;
  }
  const TimedWork timed(logPrefix, filePath);
  return ::WriteFile(filePath, bytes);
}

bool Util::WriteFile(const Path& filePath, std::string_view dataToWrite, bool append, std::string_view logPrefix) {
  bool isWritten = false;
  if (append) {
    const TimedWork timed(logPrefix, filePath);
    CreateDirectory(filePath);
    std::ofstream stream(filePath, std::ios::binary | std::ios::app);
    stream << dataToWrite;
    stream.close();
    isWritten = !stream.fail();
  } else {
    const TimedWork timed(logPrefix, filePath);
    isWritten = ::WriteFile(filePath, dataToWrite);
  }
  QVPluginsLogs::Log(
      fmt::format("QVUtils.WriteFile->>Write file to {} Succeed : {}", filePath.native(), YesOrNo(isWritten)));
  return isWritten;
}

std::optional<std::string> Util::ReadFile(const Path& filePath, std::string_view logPrefix) {
  return ReadFile_Bytes(filePath, logPrefix);
}

std::optional<std::string> Util::ReadFile_Bytes(const Path& filePath, std::string_view logPrefix) {
  QVPluginsLogs::Log(fmt::format("{}File path : {}", logPrefix, filePath.native()));
  const TimedWork timed(logPrefix, filePath);
  return ReadAllBytes(filePath);
}

std::optional<std::vector<std::string>> Util::ReadLines(const Path& filePath, std::string_view logPrefix) {
  const TimedWork timed(logPrefix, filePath);
  const std::optional<std::string> text = ReadAllBytes(filePath);
  if (!text) return std::nullopt;
  std::vector<std::string> lines;
  std::string_view rest = *text;
  if (rest.starts_with("\xEF\xBB\xBF")) rest.remove_prefix(3);
  while (!rest.empty()) {
    const size_t end = std::min(rest.find_first_of("\r\n"), rest.size());
    lines.emplace_back(rest.substr(0, end));
    const bool isPair = rest.substr(end).starts_with("\r\n");
    rest.remove_prefix(std::min(end + (isPair ? 2 : 1), rest.size()));
  }
  return lines;
}

void Util::ReadFile_Asynchronous(const Path& filePath, FileCallback callback, std::string_view logPrefix) {
  ReadFile_Asynchronous_Bytes(filePath, std::move(callback), logPrefix);
}

void Util::ReadFile_Asynchronous_Bytes(const Path& filePath, FileCallback callback, std::string_view logPrefix) {
  if (!callback) {
    QVPluginsLogs::Log(fmt::format("{}callback is null, returning", logPrefix));
    return;
  }
  if (!IsFileExist(filePath)) {
    QVPluginsLogs::Log(fmt::format("{}filePath: {}, IsFileExist: False, returning", logPrefix, filePath.native()));
    callback(std::nullopt);
    return;
  }
  RunOnWorker([filePath, callback = std::move(callback), logPrefix = std::string(logPrefix),
               work = BackgroundWork()](const std::stop_token&) mutable {
    std::optional<std::string> bytes = ReadFile_Bytes(filePath, logPrefix);
    QVUnityMainThreadHelper::ExecuteActionOnMainThread(
        [callback = std::move(callback), bytes = std::move(bytes), work = std::move(work)] { callback(bytes); });
  });
}

bool Util::IsFileExist(const Path& filePath) { return GetFileSize(filePath) > 0; }

bool Util::IsDirectoryExist(const Path& dirPath) {
  std::error_code error;
  return fs::is_directory(dirPath, error);
}

int64_t Util::GetFileSize(const Path& filePath) {
  std::error_code error;
  if (!fs::is_regular_file(filePath, error)) return 0;
  const uintmax_t size = fs::file_size(filePath, error);
  return error ? 0 : static_cast<int64_t>(size);
}

std::string Util::GetFileName(const Path& filePath, bool withExtension) {
  return withExtension ? filePath.filename() : filePath.stem();
}

std::string Util::CombinePersistancePath(std::string_view fileName) {
  return fmt::format("{}/{}", QVUnityManager::GetQVPluginsDataFolderPath(), fileName);
}

void Util::CreateDirectory(const Path& filePath) {
  const Path folder = filePath.parent_path();
  if (!folder.empty() && !IsDirectoryExist(folder)) CreateAllDirectoriesInPath(folder);
}

void Util::CreateAllDirectoriesInPath(const Path& dirPath) {
  try {
    fs::create_directories(dirPath);
  } catch (const fs::filesystem_error& error) {
    QVPluginsLogs::LogException(error);
  }
}

bool Util::DeleteFile(const Path& filePath) {
  std::error_code error;
  if (!fs::is_regular_file(filePath, error)) return false;
  if (fs::remove(filePath, error)) return true;
  QVPluginsLogs::LogException(std::system_error(error, "can't delete " + filePath.native()));
  return false;
}

bool Util::DeleteDirectory(const Path& directoryPath, bool /*recursive*/) {
  std::error_code error;
  if (!IsDirectoryExist(directoryPath)) error = std::make_error_code(std::errc::no_such_file_or_directory);
  if (!error) fs::remove_all(directoryPath, error);
  if (error) {
    QVPluginsLogs::LogFormat("Problem in Deleting Directory:{0}, Error:{1}", directoryPath.native(), error.message());
  }
  return !error;
}

void Util::DeleteLongNameDirectory(const Path& directoryPath) { DeleteDirectory(directoryPath, false); }

void Util::EmptyDirectoryTree(const Path& path) {
  for (const std::string& file : SearchFilesAtPath(path, "*")) DeleteFile(file);
}
