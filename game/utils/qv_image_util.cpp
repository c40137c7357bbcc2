/*
 * Finds pictures by web address in the game's package, then in a download folder, then on the
 * network. Downloaded files are named by the MD5 of their address, so a path follows from the
 * address alone. A separate table of records, keyed by ETag or time, remembers which address each
 * download came from and serves the comparison with the server. Single loads and batches share one
 * download routine, and the first use of the table also clears out old files.
 */
#include "game/utils/qv_image_util.h"

#include <fmt/format.h>

#include "engine/core/date_time.h"
#include "engine/net/http.h"
#include "engine/render/picture.h"
#include "engine/storage/data_folder.h"
#include "game/utils/debug.h"
#include "game/utils/qv_pref.h"
#include "game/utils/qv_unity_manager.h"
#include "game/utils/util.h"

namespace fs = std::filesystem;

namespace {

// Empty until GetPrefInstance is first called.
std::unique_ptr<QVPref> s_records;

fs::path DownloadFolder() { return DataFolder() / "GameImages"; }
fs::path DownloadedImagePath(const std::string& url) { return DownloadFolder() / Util::GenerateMD5FromString(url); }

/// Where the picture may stand in the game's package: the pack that is installed with it goes first.
std::vector<std::string> BuiltInPaths(const std::string& url) {
  const std::string name = url.substr(url.find_last_of("/\\") + 1);
  if (name.empty()) return {};
  const std::string path = fmt::format("{}/{}", QVImageUtil::CDN_IMAGES_FOLDER_NAME, name);
  return {"assetpack/" + path, path};
}

std::optional<std::string> ReadLocalBytes(const std::string& url) {
  for (const std::string& path : BuiltInPaths(url)) {
    if (auto bytes = Util::ReadFileFromStreamingAssets(path)) return bytes;
  }
  const fs::path file = DownloadedImagePath(url);
  // The empty text has an MD5 as well, so it needs a test of its own.
  if (url.empty() || !Util::IsFileExist(file)) return std::nullopt;
  std::error_code ignored;
  // DeleteOldImages goes by this write time, so each read of a downloaded picture starts its 16
  // days anew. If the time can't be set, the picture is still read.
  fs::last_write_time(file, fs::file_time_type::clock::now(), ignored);  // tells when it was last used
  return Util::ReadFile_Bytes(file);
}

// An empty result means that the body can be kept as a picture; otherwise it is the text for the
// log and the error callback.
std::string ProblemOf(const HttpResponse& answer) {
  if (!answer.IsSuccess()) return answer.error;
  // Other statuses are refused even if they count as success: a 206, for example, brings only a
  // part of the file.
  if (answer.status != 200) return fmt::format("the server answered with status {}", answer.status);
  // A server may send an error page with status 200, so the bytes themselves are tested before
  // they reach the disk.
  return Util::IsPictureFile(answer.body) ? "" : "the answer is no picture";
}

void SaveImageToDisk(const std::string& url, const HttpResponse& answer) {
  std::string key = answer.Header("ETag").value_or("");
  if (key.empty()) {
    QVPluginsLogs::Log("QVImageUtil.UpdateFileInfoInPref()->>Etag is null for Url: " + url);
    // The record needs some key even without an ETag; the current time in milliseconds stands in
    // for it.
    key = std::to_string(Util::GetMilliSeconds(DateTime::Now()));
  }
  QVImageUtil::GetPrefInstance().SetString(key, url);
  Util::WriteFile_Bytes(DownloadedImagePath(url), answer.body);
}

/// Puts the picture on the device if it is not there. `onComplete`, if there is one, gets it in any case.
Routine GetImageFromUrl_Coroutine(std::string url, QVImageUtil::PictureCallback onComplete,
                                  QVImageUtil::ErrorCallback onDownloadError) {
  // Without onComplete a picture that is already there is neither read nor decoded, and its time
  // of last use stays as it was.
  if (QVImageUtil::IsExist(url)) {
    if (onComplete) onComplete(QVImageUtil::LoadFromUrlIfExist(url));
    co_return;
  }
  QVPluginsLogs::LogFormat(
      "QVImageUtil.GetImageFromUrl_Coroutine()->>Didnot find Image in Cache, Now Downloading, Url:{0}", url);
  const HttpResponse answer = co_await Send({.url = url});
  const std::string problem = ProblemOf(answer);
  if (problem.empty()) {
    SaveImageToDisk(url, answer);
  } else {
    QVPluginsLogs::Log("QVImageUtil.GetImageFromUrl_Coroutine()->>Error in downloading file, Error: " + problem);
    if (onDownloadError) onDownloadError(url, problem);
  }
  // Built from the received bytes, not from the saved file. After a failure the callback still
  // runs, with null, so that a waiting caller is not left hanging.
  if (onComplete) onComplete(problem.empty() ? Util::GetTexture(answer.body) : nullptr);
}

}  // namespace

bool QVImageUtil::IsExist(const std::string& url) {
  for (const std::string& path : BuiltInPaths(url)) {
    if (Util::IsFileExistInStreamingAssets(path)) return true;
  }
  return !url.empty() && Util::IsFileExist(DownloadedImagePath(url));
}

std::shared_ptr<Picture> QVImageUtil::LoadFromUrlIfExist(const std::string& url, bool /*highQuality*/,
                                                         bool /*shouldCompress*/) {
  const std::optional<std::string> bytes = ReadLocalBytes(url);
  return bytes ? Util::GetTexture(*bytes) : nullptr;
}

void QVImageUtil::LoadFromUrl(const std::string& url, PictureCallback onComplete) {
  QVUnityManager::unityManager->StartRoutine(GetImageFromUrl_Coroutine(url, std::move(onComplete), {}));
}

void QVImageUtil::DownloadImagesFromUrl(std::vector<std::string> urls, std::function<void()> onComplete,
                                        ErrorCallback onDownloadError) {
  QVUnityManager::unityManager->StartRoutine(
      DownloadImagesFromUrl_Coroutine(std::move(urls), std::move(onComplete), std::move(onDownloadError)));
}

void QVImageUtil::DownloadImageFromUrl(const std::string& url, std::function<void()> onComplete,
                                       ErrorCallback onDownloadError) {
  DownloadImagesFromUrl({url}, std::move(onComplete), std::move(onDownloadError));
}

Routine QVImageUtil::DownloadImagesFromUrl_Coroutine(std::vector<std::string> urls, std::function<void()> onComplete,
                                                     ErrorCallback onDownloadError) {
  // Each download is awaited before the next begins. The empty callback means that no pictures are
  // built, and a failure is reported through onDownloadError without ending the loop.
  for (const std::string& url : urls) co_await GetImageFromUrl_Coroutine(url, {}, onDownloadError);
  if (onComplete) onComplete();
}

void QVImageUtil::DeleteImage(const std::string& url) {
  // Only the download folder is touched, so a built-in picture for the same address can still be
  // loaded.
  const fs::path file = DownloadedImagePath(url);
  if (url.empty() || !Util::IsFileExist(file)) return;
  QVPluginsLogs::LogFormat("QVImageUtil.DeleteImage->>IsFileDeleted for url: {0}, result: {1}", url,
                           Util::DeleteFile(file));
}

void QVImageUtil::DeleteOldImages() {
  // A picture last used 15 days and 23 hours ago stays; at 16 days it goes.
  const auto longAgo = fs::file_time_type::clock::now() - std::chrono::days(16);
  std::set<std::string> deleted;
  for (const std::string& file : Util::SearchFilesAtPath(DownloadFolder(), "*")) {
    std::error_code error;
    const auto lastUse = fs::last_write_time(file, error);
    // A file whose time can't be read stays, and one that can't be deleted keeps its record.
    if (!error && lastUse <= longAgo && Util::DeleteFile(file)) deleted.insert(Util::GetFileName(file));
  }
  if (deleted.empty()) return;
  QVPref& records = GetPrefInstance();
  // A copy, because the loop deletes from the table that it came from.
  const ObjectTable known = records.GetDictionary();
  for (const auto& [key, value] : known) {
    const auto* url = std::get_if<std::string>(&value);
    // An MD5 can't be turned back into an address, so each recorded address is hashed and looked
    // up among the deleted file names. The table is saved once, after the loop.
    if (url && deleted.contains(Util::GenerateMD5FromString(*url))) records.DeleteKeyWithoutSave(key);
  }
  records.Save();
}

bool QVImageUtil::IsFileChangedOnServer(const std::string& url, const HttpResponse& answer) {
  // The same mark may come in quotes or without them.
  const auto lettersAndDigits = [](std::string text) {
    // "5f3a-1b" with its quotes and 5f3a-1b without them both become 5f3a1b. The sign is taken as
    // unsigned char because isalnum is undefined for negative values.
    std::erase_if(text, [](unsigned char sign) { return !std::isalnum(sign); });
    return text;
  };
  const std::string mark = lettersAndDigits(answer.Header("ETag").value_or(""));
  if (!answer.IsSuccess() || mark.empty()) {
    QVPluginsLogs::Log("QVImageUtils.IsFileChangedOnServer()->>Problem in reading Etag from ResponseHeader");
    return false;
  }
  QVPluginsLogs::Log("Server Etag: " + mark);
  const auto& records = GetPrefInstance().GetDictionary();
  // Address and mark must match in the same record. An address with no record therefore counts as
  // changed.
  const bool isChanged = std::none_of(records.begin(), records.end(), [&](const auto& record) {
    return record.second == LooseValue(url) && lettersAndDigits(record.first) == mark;
  });
  QVPluginsLogs::LogFormat("IsEtag Changed: {0}", isChanged);
  return isChanged;
}

QVPref& QVImageUtil::GetPrefInstance() {
  if (!s_records) {
    // Must be set before DeleteOldImages runs, which calls GetPrefInstance itself and would
    // otherwise recurse without end.
    s_records = std::make_unique<QVPref>(GetPrefPath());
    DeleteOldImages();
  }
  return *s_records;
}

std::string QVImageUtil::GetPrefPath() { return Util::CombinePersistancePath("ImageDownloadedCache.json"); }
