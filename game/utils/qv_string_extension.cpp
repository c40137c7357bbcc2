/*
 * Passes its work on to Util, whose rules for failures therefore hold here too; only the lookup of
 * a file name adds a check of its own.
 */
#include "game/utils/qv_string_extension.h"

#include "game/utils/util.h"

int64_t QVStringExtension::GetFileSize(const std::filesystem::path& filePath) { return Util::GetFileSize(filePath); }

std::optional<std::string> QVStringExtension::GetFileNameWithoutExtension(const std::filesystem::path& filePath) {
  // With an error code the check does not throw. A folder, a missing path and a failed check all
  // give nothing, while an empty file still gives its name.
  std::error_code error;
  if (!std::filesystem::is_regular_file(filePath, error)) return std::nullopt;
  return Util::GetFileName(filePath, false);
}

std::optional<std::string> QVStringExtension::CompressToString(std::string_view data) {
  return Util::CompressToString(data);
}
std::optional<std::string> QVStringExtension::DecompressToString(std::string_view compressedBase64String) {
  return Util::DecompressToString(compressedBase64String);
}
