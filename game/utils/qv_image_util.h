#pragma once
#include <functional>
#include <memory>
#include <string>
#include <vector>

#include "engine/core/routine.h"

class Picture;
struct HttpResponse;
class QVPref;

/// Pictures that online services name by their web address: banners, event art, gifts. One is looked for among those
/// that are built into the game ("CDNImages" in the streaming folder, by the last piece of the address), then among the
/// downloaded ones; a missing one is downloaded and kept until nobody has used it for 16 days. Main thread only.
namespace QVImageUtil {

constexpr const char* CDN_IMAGES_FOLDER_NAME = "CDNImages";

using PictureCallback = std::function<void(std::shared_ptr<Picture>)>;
using ErrorCallback = std::function<void(const std::string& url, const std::string& error)>;

/// Whether the picture is on the device.
bool IsExist(const std::string& url);
/// Nothing when it is not there. The flags ask for a compression that this device does not need.
std::shared_ptr<Picture> LoadFromUrlIfExist(const std::string& url, bool highQuality = false,
                                            bool shouldCompress = true);
/// Answers before it returns when the picture is on the device, else after the download; with nothing if that fails.
void LoadFromUrl(const std::string& url, PictureCallback onComplete);

/// Download what is not on the device yet, one after the other. The end is told once, whether or not some failed.
void DownloadImagesFromUrl(std::vector<std::string> urls, std::function<void()> onComplete = {},
                           ErrorCallback onDownloadError = {});
void DownloadImageFromUrl(const std::string& url, std::function<void()> onComplete = {},
                          ErrorCallback onDownloadError = {});
Routine DownloadImagesFromUrl_Coroutine(std::vector<std::string> urls, std::function<void()> onComplete,
                                        ErrorCallback onDownloadError);

/// Deletes the downloaded file.
void DeleteImage(const std::string& url);
/// Deletes the downloaded pictures that were last used more than 15 whole days ago. Runs by itself once per start.
void DeleteOldImages();

/// Whether the server's answer for the picture bears another mark than the downloaded one. False when it bears none.
bool IsFileChangedOnServer(const std::string& url, const HttpResponse& answer);

/// The addresses of the downloaded pictures, by the server's mark of the file or else the time.
QVPref& GetPrefInstance();
std::string GetPrefPath();

}  // namespace QVImageUtil
