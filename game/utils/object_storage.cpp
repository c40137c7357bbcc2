#include "game/utils/object_storage.h"

#include "engine/core/log.h"
#include "engine/storage/files.h"
#include "game/utils/debug.h"

bool Util::WriteObjectToStorage(const ObjectTable& obj, const std::filesystem::path& fileName) {
  try {
    FileReplacement file(fileName);
    file.Write(EncodeObjectTable(obj));
    file.Finish();
    return true;
  } catch (const std::exception& error) {
    QVPluginsLogs::LogFormat("Failed to save list object to disk, Exception:{0}", error);
    return false;
  }
}

std::optional<ObjectTable> Util::ReadObjectFromStorage(const std::filesystem::path& fileName) {
  const std::optional<std::string> bytes = ::ReadFile(fileName);
  return bytes ? ReadObject(*bytes) : std::nullopt;
}

std::optional<ObjectTable> Util::ReadObject(std::string_view bytes) {
  try {
    return DecodeObjectTable(bytes);
  } catch (const std::exception& error) {
    LogError("Failed to read object from disk: {}", error.what());
    return std::nullopt;
  }
}
