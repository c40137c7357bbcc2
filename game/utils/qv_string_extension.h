#pragma once
#include "game/utils/qv_json_helper.h"

/// What plugins ask of texts: the record in a JSON text, the file behind a path, a short form to keep a long one in.
namespace QVStringExtension {

/// Nothing for an empty text, and when it doesn't fit.
template <class T>
std::optional<T> DeserializeToJson(std::string_view text) {
  return QVJsonHelper::Deserialize<T>(text);
}

inline bool IsNullOrEmpty(const std::optional<std::string>& text) { return !text || text->empty(); }
inline bool IsNotNullOrEmpty(const std::optional<std::string>& text) { return !IsNullOrEmpty(text); }

/// 0 without the file.
int64_t GetFileSize(const std::filesystem::path& filePath);
/// Nothing without the file.
std::optional<std::string> GetFileNameWithoutExtension(const std::filesystem::path& filePath);

/// Packed, as Base64. These two answer nothing for an empty text and after a failure, which is logged.
std::optional<std::string> CompressToString(std::string_view data);
std::optional<std::string> DecompressToString(std::string_view compressedBase64String);

}  // namespace QVStringExtension
