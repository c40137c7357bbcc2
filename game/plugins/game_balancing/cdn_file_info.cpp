/*
 * Finds out whether the device has the listed version of a table, and otherwise downloads, unpacks
 * and stores it. UpdateFileInfo compares the listed md5 with the one recorded in the preferences,
 * sets the flags and records the new version before its download. The record alone therefore
 * proves nothing: a stored copy or the same version in the build must go with it.
 * DownloadFile_Bytes writes the plain content, or resets the record when it fails.
 */
#include "game/plugins/game_balancing/cdn_file_info.h"

#include <fmt/format.h>

#include "engine/app/device_clock.h"
#include "engine/core/text.h"
#include "engine/net/http.h"
#include "engine/storage/files.h"
#include "game/plugins/game_balancing/game_balancing_log.h"
#include "game/plugins/game_balancing/game_balancing_plugin.h"
#include "game/plugins/game_balancing/game_variable_api.h"
#include "game/utils/crypto_util.h"
#include "game/utils/json_value.h"
#include "game/utils/qv_player_pref.h"
#include "game/utils/util.h"

using GameBalancingPlugin::Log;

namespace {

constexpr const char* KEY_LOCAL_MD5 = "_local_md5";
// Differs from the listed md5, so the next UpdateFileInfo treats the table as changed.
constexpr const char* kFailedVersion = "0";

std::filesystem::path StoredCopies() { return Util::CombinePersistancePath("CDN_Files"); }

/// "Yes " is "yes", and 1 is "1".
bool Says(const JsonValue& entry, std::string_view key, std::string_view wanted) {
  std::string text = Util::GetStringFromJson(entry, key);
  // Drops whitespace anywhere in the text, not only at its ends. The parameter is an unsigned char
  // because isspace is undefined for negative values.
  std::erase_if(text, [](unsigned char sign) { return std::isspace(sign); });
  return ToLower(text) == wanted;
}

/// Unpacks a body in the form that its entry tells, or else as Base64.
template <class Unpack>
std::optional<std::string> Unpacked(std::string_view body, bool isInBytes, std::string_view operation,
                                    std::string_view verb, Unpack unpack) {
  if (isInBytes) {
    // A failure here isn't final: the entry may be wrong about the form, so the same body is tried
    // as Base64 below.
    if (std::optional<std::string> content = unpack(body)) return content;
    Log("{0}->>Exception, Unable to {1} file data trying with string now, isContentInBytes: True", operation, verb);
  }
  try {
    if (std::optional<std::string> content = unpack(FromBase64(body))) return content;
    Log("{0}->>Exception, Unable to {1} file data with string format too", operation, verb);
  } catch (const std::runtime_error& error) {
    Log("{0}->>Exception, Unable to {1} file data with string format too, Message:{2}", operation, verb, error);
  }
  return std::nullopt;
}

}  // namespace

CDNFileInfo::CDNFileInfo(const JsonValue& entry)
    : name(Util::GetStringFromJson(entry, "name")),
      cdnUrl(Util::GetStringFromJson(entry, "cdnUrl")),
      md5(Util::GetStringFromJson(entry, "md5")),
      isEncrypted(Says(entry, "isEncrypted", "yes")),
      isCompressed(Says(entry, "isCompressed", "yes")),
      isContentInBytes(Util::GetBoolFromJson(entry, "isContentInBytes")),
      isRequiredOnLaunch(Says(entry, "isRequiredOnLaunch", "1")) {
  // The stored copy is written and deleted at StoredCopies() / name, so a name such as "../x" has
  // to be refused before there is an object that could use it.
  if (!PathInside(StoredCopies(), name)) throw std::runtime_error(fmt::format("\"{}\" can't name a table", name));
}

bool CDNFileInfo::IsVersionThere() const {
  return md5 == GetLocalMD5() && (GameVariableAPI::IsMD5SameAsDefaultBuildData(*this) || IsFileExist());
}

void CDNFileInfo::UpdateFileInfo() {
  isFileDownloaded = IsVersionThere();
  // All flags follow from one answer, so isFileChangedOnServer is also set when the version is the
  // same and merely its copy is gone.
  shouldDownloadFile = isFileChangedOnServer = !isFileDownloaded;
  if (md5 != GetLocalMD5()) {
    DeleteCDNFile();  // first: the mark of the new version must never stand beside the old copy
    // Suppose "a1" is recorded and "b2" is listed: the old copy goes and "b2" is recorded. If the
    // game stops before the download ends, the next run finds equal versions but no stored copy,
    // and unless the build carries "b2" the table is fetched again.
    UpdateLocalMD5(md5);
    Log("UpdateFileInfo->>Md5 changed, Will download file: {0}", name);
  } else if (!isFileDownloaded) {
    Log("UpdateFileInfo->>File is not present, Will download file: {0}", name);
  }
}

std::string CDNFileInfo::GetLocalMD5() const { return QVPlayerPref::GetString(name + KEY_LOCAL_MD5); }
void CDNFileInfo::UpdateLocalMD5(const std::string& version) const {
  QVPlayerPref::SetString(name + KEY_LOCAL_MD5, version);
}

std::filesystem::path CDNFileInfo::GenerateLocalPath() const { return StoredCopies() / name; }
bool CDNFileInfo::IsFileExist() const { return Util::IsFileExist(GenerateLocalPath()); }

void CDNFileInfo::DeleteCDNFile() const {
  if (Util::DeleteFile(GenerateLocalPath())) Log("DeleteCDNFile->>FileDeleted: {0}", name);
}

// A static method that holds its own shared pointer: the coroutine goes on after the wait for the
// answer, and the object must live until then even if its list has been dropped.
Routine CDNFileInfo::DownloadFile_Bytes(std::shared_ptr<CDNFileInfo> file) {
  const Stopwatch watch;
  Log("DownloadFile_Bytes->>Downloading file: Url:{0}, Path: {1}", file->cdnUrl, file->GenerateLocalPath().native());
  const HttpResponse answer = co_await Send({.url = file->cdnUrl});
  Log("DownloadFile_Bytes->>Is File Download from server: {0}, fileName: {1}", answer.IsSuccess(), file->name);

  std::optional<std::string> content;
  if (answer.IsSuccess()) {
    Log("DownloadFile_Bytes->>File: {0} Download Successfully, filesize: {1}", file->name, answer.body.size());
    content = file->ContentOf(answer.body);
  } else {
    Log("DownloadFile_Bytes->>Error: {0}, fileName: {1}", answer.error, file->name);
  }
  // True only when the body was unpacked and the copy written; a successful answer with unusable
  // content counts as a failed download.
  file->isFileDownloaded = content && Util::WriteFile_Bytes(file->GenerateLocalPath(), *content);
  Log("DownloadFile_Bytes->>Total time Elasped(Sec)={0}, name={1}", watch.Seconds(), file->name);

  if (!file->isFileDownloaded) {
    Log("DownloadFile_Bytes->>MD5 reset to 0, because file was not downloaded successfully, fileName: {0}", file->name);
    // The record already names the new version. Left so, whatever a failed write had put at the
    // path would pass IsVersionThere; with the reset, UpdateFileInfo sees another version and
    // deletes it first.
    file->UpdateLocalMD5(kFailedVersion);
    co_return;
  }
  Log("DownloadFile_Bytes->>File Downloaded Successfully, fileName: {0}", file->name);
  GameBalancingPlugin::OnFileDownloadComplete(file->name);
  // Relies on isFileDownloaded having been set above, since the check covers this table too. The
  // last required table to arrive thus starts the downloads of the others; one that failed has
  // left the routine before this point.
  if (file->isRequiredOnLaunch && GameBalancingPlugin::IsAllRequiredFilesDownloadComplete()) {
    // Set before the notification below, so that its listeners already see it.
    GameVariableAPI::isAllRequiredFilesDownload = true;
    GameBalancingPlugin::DownloadNonRequiredFiles();
    GameBalancingPlugin::OnAllRequiredFilesDownloadComplete();
  }
}

std::optional<std::string> CDNFileInfo::ContentOf(const std::string& body) const {
  if (!isEncrypted) return isCompressed ? DecompressFileData_Byte(body) : body;
  const std::optional<std::string> decrypted = DecryptFileData_Byte(body);
  // Decryption comes first because the content was compressed before it was encrypted. Its result
  // is plain bytes whatever the form of the body, so Base64 isn't tried a second time here.
  return decrypted && isCompressed ? Util::DecompressBytes(*decrypted) : decrypted;
}

std::optional<std::string> CDNFileInfo::DecryptFileData_Byte(std::string_view body) const {
  return Unpacked(body, isContentInBytes, "DecryptFileData_Byte", "decrypt",
                  [](std::string_view bytes) { return CryptoUtil::DecryptBytes(bytes); });
}
std::optional<std::string> CDNFileInfo::DecompressFileData_Byte(std::string_view body) const {
  return Unpacked(body, isContentInBytes, "DecompressFileData_Byte", "decompress", &Util::DecompressBytes);
}

std::string CDNFileInfo::ToString() const {
  const auto flag = [](bool isSet) { return isSet ? "True" : "False"; };
  return fmt::format(
      "name: {}, cdnUrl: {}, md5: {}, shouldDownloadFile: {}, isEncrypted: {}, isCompressed: {}, "
      "isRequiredOnLaunch: {}, isFileDownloaded: {}, isFileChangedOnServer: {}",
      name, cdnUrl, md5, flag(shouldDownloadFile), flag(isEncrypted), flag(isCompressed), flag(isRequiredOnLaunch),
      flag(isFileDownloaded), flag(isFileChangedOnServer));
}
