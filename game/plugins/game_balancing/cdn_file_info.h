#pragma once
#include <filesystem>
#include <memory>
#include <optional>
#include <string>
#include <string_view>

#include "engine/core/routine.h"

class JsonValue;

/// A data table as the game-variable service lists it, and whether this device has that version. It has it when the
/// build carries the same version or a downloaded copy is stored; else the table is fetched while the game runs, and
/// the build's copy serves until then.
class CDNFileInfo {
 public:
  std::string name;    ///< as the game asks for it, also the stored copy's path
  std::string cdnUrl;  ///< where its content is
  std::string md5;     ///< marks the version: any text, which is only compared
  bool isEncrypted = false;
  bool isCompressed = false;
  bool isContentInBytes = false;  ///< what is encrypted or compressed comes as it is, not in Base64
  bool isRequiredOnLaunch = false;

  bool shouldDownloadFile = false;
  bool isFileDownloaded = false;
  bool isFileChangedOnServer = false;

  /// Reads an entry of the service's list. Throws for one without a name, or with a name that leads out of the folder
  /// of the stored copies.
  explicit CDNFileInfo(const JsonValue& entry);

  /// Looks whether the device has this version. A stored copy of another one is deleted.
  void UpdateFileInfo();
  bool IsVersionThere() const;
  /// The version that the device has, or had begun to fetch; "0" after a failed download.
  std::string GetLocalMD5() const;
  void UpdateLocalMD5(const std::string& version) const;

  /// The stored copy, always plain.
  std::filesystem::path GenerateLocalPath() const;
  bool IsFileExist() const;

  /// Fetches, unpacks and stores the table, and tells those who wait for it.
  static Routine DownloadFile_Bytes(std::shared_ptr<CDNFileInfo> file);
  /// Nothing when the body is no such data.
  std::optional<std::string> DecryptFileData_Byte(std::string_view body) const;
  std::optional<std::string> DecompressFileData_Byte(std::string_view body) const;

  std::string ToString() const;

 private:
  std::optional<std::string> ContentOf(const std::string& body) const;
  void DeleteCDNFile() const;
};
