/*
 * Fetches pictures over HTTP into Picture objects that the caller already holds. LoadPicture makes
 * a blank one and passes it to LoadImgToTexture, which starts Download as a routine on
 * FNManager::instance, so that must exist first.
 */
#include "game/backend/picture_download.h"

#include "engine/app/platform.h"
#include "engine/core/log.h"
#include "engine/net/http.h"
#include "engine/render/picture.h"
#include "game/backend/fn_manager.h"

namespace {

constexpr size_t kLargestFile = 4 << 20;  // bytes: other players write these addresses

// Both parameters are held by value: the coroutine outlives the call, and its share keeps the
// picture alive until the response is in.
Routine Download(std::string url, std::shared_ptr<Picture> picture) {
  if (Platform::kIsDevelopmentBuild) LogInfo("ImgLoader: loading image from url: {}", UrlForLog(url));
  const HttpResponse response = co_await Send({.url = std::move(url), .sizeLimit = kLargestFile});
  if (response.IsSuccess()) {
    const bool isLoaded = picture->Load(response.body) == Picture::Answer::Loaded;
    if (Platform::kIsDevelopmentBuild)
      LogInfo("{}", isLoaded ? "Image downloaded successfully" : "The image can't be read");
  } else if (Platform::kIsDevelopmentBuild) {
    LogInfo("Got error while downloading img: {}", response.error);
  }
}

}  // namespace

void Fenwright::Utils::LoadImgToTexture(const std::string& img_url, std::shared_ptr<Picture> texture) {
  FNManager::instance->StartRoutine(Download(img_url, std::move(texture)));
}

std::shared_ptr<Picture> Fenwright::Utils::LoadPicture(const std::string& img_url) {
  auto picture = Picture::Make(128, 128);
  // An empty address starts no download, and the picture stays blank.
  if (!img_url.empty()) LoadImgToTexture(img_url, picture);
  return picture;
}
