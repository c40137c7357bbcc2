#pragma once
#include <filesystem>
#include <optional>
#include <string>
#include <string_view>

/// Writes a whole file so that it is always complete: the bytes go into a temporary file beside it, which takes the
/// old one's place in `Finish`. Without that the old file stays as it was. Makes missing folders. Errors are thrown
/// as `std::system_error` with the file's name.
class FileReplacement {
 public:
  explicit FileReplacement(std::filesystem::path file);
  ~FileReplacement();
  FileReplacement(const FileReplacement&) = delete;
  FileReplacement& operator=(const FileReplacement&) = delete;

  void Write(std::string_view bytes);
  void Finish();

 private:
  [[noreturn]] void Fail() const;

  std::filesystem::path m_file;
  std::string m_temporaryName;
  int m_descriptor = -1;
};

/// The whole file, or nothing when there is none that can be read.
std::optional<std::string> ReadFile(const std::filesystem::path& file);

/// Replaces the whole file by way of `FileReplacement`. False after an error, which is logged; the old file stays.
bool WriteFile(const std::filesystem::path& file, std::string_view bytes);

/// Logs why something could not be saved. Not after `SetSavingFails(true)`: then one line has said it of everything.
void LogSaveError(std::string_view text);
void SetSavingFails(bool fails);

/// `name` below `folder`, or nothing when it would lead out of it. For names that come from saves, servers and other
/// players: no "..", no absolute path, no backslash, no NUL.
std::optional<std::filesystem::path> PathInside(const std::filesystem::path& folder, std::string_view name);

/// Removes what a program that was killed left half written below `folder`.
void RemoveUnfinishedFiles(const std::filesystem::path& folder);
