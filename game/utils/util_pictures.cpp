#include "engine/net/http.h"
#include "engine/render/picture.h"
#include "engine/storage/files.h"
#include "game/utils/debug.h"
#include "game/utils/device_info_manager.h"
#include "game/utils/qv_unity_manager.h"
#include "game/utils/util.h"

namespace {

Routine ReadDataFromFilePath(std::string path, Util::FileCallback callback) {
  QVPluginsLogs::Log("ReadDataFromFilePath()->>File Path: " + path);
  const HttpResponse answer = co_await Send({.url = FileAddress(path), .mayReadFiles = true});
  if (!answer.IsSuccess()) {
    QVPluginsLogs::Log("ReadDataFromFilePath()->>Error in Reading Images for Path: " + path);
  }
  if (callback) callback(answer.IsSuccess() ? std::optional(answer.body) : std::nullopt);
}

}  // namespace

bool Util::IsPictureFile(std::string_view bytes) {
  return bytes.starts_with("\x89PNG\r\n\x1A\n") || bytes.starts_with("\xFF\xD8\xFF");
}

std::shared_ptr<Picture> Util::LoadTextureFromFile(const Path& filePath, bool highQuality, bool shouldCompress) {
  const std::optional<std::string> bytes = IsFileExist(filePath) ? ::ReadFile(filePath) : std::nullopt;
  if (bytes) return GetTexture(*bytes, highQuality, shouldCompress);
  QVPluginsLogs::Log("LoadTextureFromFile()->>Image does not exist for path: " + filePath.native());
  return nullptr;
}

std::shared_ptr<Picture> Util::GetTexture(std::string_view bytes, bool /*highQuality*/, bool /*shouldCompress*/) {
  return Picture::Decode(bytes);
}

Util::TextureFormat Util::GetTextureFormat() {
  return DeviceInfoManager::GetPlatform() == Plateform::IOS ? TextureFormat::PVRTC_RGBA2 : TextureFormat::ASTC_12x12;
}

void Util::SaveTextureInLocalStorage(const Picture& texture, const Path& filePath) {
  if (filePath.empty()) {
    QVPluginsLogs::Log("FileName is null");
    return;
  }
  const bool isPng = filePath.native().find(".png") != std::string::npos;
  FileReplacement file(filePath);
  file.Write(isPng ? texture.ToPng() : texture.ToJpeg(75));
  file.Finish();
}

void Util::LoadImageFromFilePath(const Path& path, FileCallback callback) {
  QVUnityManager::unityManager->StartRoutine(ReadDataFromFilePath(path, std::move(callback)));
}
