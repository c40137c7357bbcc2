#include "engine/storage/files.h"

#include <fcntl.h>
#include <unistd.h>

#include <atomic>
#include <cerrno>
#include <chrono>
#include <cstring>
#include <fstream>
#include <system_error>
#include <vector>

#include "engine/core/log.h"

namespace {

constexpr const char* kUnfinished = ".unfinished";

std::atomic<bool> s_savingFails = false;

}  // namespace

FileReplacement::FileReplacement(std::filesystem::path file) : m_file(std::move(file)) {
  if (m_file.has_parent_path()) std::filesystem::create_directories(m_file.parent_path());
  m_temporaryName = m_file.native() + ".XXXXXX" + kUnfinished;
  m_descriptor = mkostemps(m_temporaryName.data(), static_cast<int>(std::strlen(kUnfinished)), O_CLOEXEC);
  if (m_descriptor < 0) Fail();
}

FileReplacement::~FileReplacement() {
  if (m_descriptor < 0) return;
  close(m_descriptor);
  unlink(m_temporaryName.c_str());
}

void FileReplacement::Write(std::string_view bytes) {
  while (!bytes.empty()) {
    ssize_t written = write(m_descriptor, bytes.data(), bytes.size());
    if (written < 0 && errno != EINTR) Fail();
    if (written > 0) bytes.remove_prefix(static_cast<size_t>(written));
  }
}

void FileReplacement::Finish() {
  // The content must be on the disk before the name points to it, or a power cut leaves an empty file.
  if (fsync(m_descriptor) != 0 || rename(m_temporaryName.c_str(), m_file.c_str()) != 0) Fail();
  close(m_descriptor);
  m_descriptor = -1;
}

void FileReplacement::Fail() const {
  throw std::system_error(errno, std::generic_category(), "can't write " + m_file.native());
}

std::optional<std::string> ReadFile(const std::filesystem::path& file) {
  std::error_code error;
  if (!std::filesystem::is_regular_file(file, error)) return std::nullopt;
  std::string bytes(std::filesystem::file_size(file, error), '\0');
  std::ifstream stream(file, std::ios::binary);
  if (!stream.read(bytes.data(), static_cast<std::streamsize>(bytes.size()))) return std::nullopt;
  return bytes;
}

bool WriteFile(const std::filesystem::path& file, std::string_view bytes) {
  try {
    FileReplacement replacement(file);
    replacement.Write(bytes);
    replacement.Finish();
    return true;
  } catch (const std::system_error& error) {
    LogSaveError(error.what());
    return false;
  }
}

void LogSaveError(std::string_view text) {
  if (!s_savingFails) LogError("{}", text);
}
void SetSavingFails(bool fails) { s_savingFails = fails; }

std::optional<std::filesystem::path> PathInside(const std::filesystem::path& folder, std::string_view name) {
  if (name.find('\\') != name.npos || name.find('\0') != name.npos) return std::nullopt;
  std::filesystem::path inner(name);
  if (inner.empty() || inner.is_absolute()) return std::nullopt;
  for (const auto& step : inner) {
    if (step == "..") return std::nullopt;
  }
  return folder / inner;
}

void RemoveUnfinishedFiles(const std::filesystem::path& folder) {
  auto old = std::filesystem::file_time_type::clock::now() - std::chrono::hours(1);  // younger ones may be at work
  std::error_code error;
  std::vector<std::filesystem::path> found;
  for (std::filesystem::recursive_directory_iterator entry(folder, error), end; !error && entry != end;
       entry.increment(error)) {
    if (entry->path().extension() == kUnfinished && entry->last_write_time(error) < old) found.push_back(entry->path());
  }
  for (const auto& file : found) std::filesystem::remove(file, error);
}
