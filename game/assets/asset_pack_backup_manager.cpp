/*
 * Moves finished on-demand packs into a folder of the game's own data, where Find looks them up by
 * name. BackupAssetPacks copies each pack there and then removes the original.
 * ExecuteTasksOnBuildVersionUpdate clears unwanted packs out of that folder when the build version
 * differs from the one stored in the preferences.
 */
#include "game/assets/asset_pack_backup_manager.h"

#include "device/asset_packs.h"
#include "engine/app/device_clock.h"
#include "engine/storage/data_folder.h"
#include "engine/storage/files.h"
#include "game/assets/asset_pack_log.h"
#include "game/utils/device_info_manager.h"
#include "game/utils/qv_player_pref.h"
#include "game/utils/util.h"

namespace fs = std::filesystem;

namespace {

constexpr const char* kCleanedFor = "QV_Asset_Bundle_Plugin_Build_Version";
constexpr const char* kFreshPacks = "HalvaneGamesData/FreshAssetBundleCreated.txt";

fs::path BackupFolder() { return DataFolder() / "AssetPacksBackup"; }

void DeleteEligibleAssetPacksFromBackup() {
  const bool hasFreshPacks =
      Util::ReadFileFromResourceFolder(kFreshPacks).value_or("").find("fresh_asset_bundles_created") !=
      std::string::npos;
  // Gathered first and deleted afterwards, so that the folder doesn't change under the iterator.
  std::vector<fs::path> files;
  if (fs::exists(BackupFolder())) {
    for (const fs::directory_entry& entry : fs::recursive_directory_iterator(BackupFolder())) {
      const std::string name = entry.path().filename();
      // With a new build "ondemand_dynamic_a.bundle" goes in any case, "ondemand_static_a.bundle"
      // only when there are fresh packs; files with another beginning stay.
      const bool isUnwanted = hasFreshPacks || name.find("_dynamic_") != name.npos;
      if (entry.is_regular_file() && name.starts_with("ondemand") && isUnwanted) files.push_back(entry.path());
    }
  }
  if (files.empty()) AssetPackLog::Log("No File found to delete");
  for (const fs::path& file : files) {
    AssetPackLog::Log("Deleting OnDemand Dynamic asset pack, fileName:{0}", file.native());
    fs::remove(file);
  }
}

/// `FileReplacement` sees to it that a copy which is cut short never counts as the pack.
void BackupStaticOnDemandAssetPacks(const std::string& packName, const fs::path& source) {
  const auto target = PathInside(BackupFolder(), packName + ".bundle");
  std::ifstream from(source, std::ios::binary);
  if (!target || !from) throw std::runtime_error("Source Asset path not found for:" + packName);
  FileReplacement copy(*target);
  std::array<char, 1 << 16> part;
  // A short last read fails, yet leaves its bytes: 100000 bytes come as 65536 and 34464, and the
  // read after that gets 0 and ends the loop.
  while (from.read(part.data(), part.size()) || from.gcount() > 0) {
    copy.Write({part.data(), static_cast<size_t>(from.gcount())});
  }
  // A broken read ends the loop just like the end of the file. The check must come before Finish,
  // or a part of the pack would pass for the whole.
  if (from.bad()) throw std::runtime_error("can't read " + source.native());
  copy.Finish();
}

}  // namespace

void AssetPackBackupManager::ExecuteTasksOnBuildVersionUpdate() {
  const std::string build = DeviceInfoManager::GetBuildVersion();
  if (build == QVPlayerPref::GetString(kCleanedFor)) return;
  AssetPackLog::Log("Build Version Changed, now execute task if build version changed");
  try {
    DeleteEligibleAssetPacksFromBackup();
    // Only after the deletion: stored any earlier, a failed one would count as done.
    QVPlayerPref::SetString(kCleanedFor, build);
    AssetPackLog::Log("Updated Build Version to:{0}", QVPlayerPref::GetString(kCleanedFor));
  } catch (const std::exception& error) {
    AssetPackLog::LogException(error);  // the next start tries again
  }
}

std::optional<fs::path> AssetPackBackupManager::Find(const std::string& packName) {
  auto file = PathInside(BackupFolder(), packName + ".bundle");
  return file && fs::exists(*file) ? file : std::nullopt;
}

void AssetPackBackupManager::BackupAssetPacks(const std::vector<std::shared_ptr<const AssetPackRequest>>& requests) {
  const Stopwatch watch;
  for (const auto& request : requests) {
    if (!request->IsDone() || !request->name.starts_with("ondemand")) continue;
    if (request->error != AssetPackError::NoError) {
      AssetPackLog::Log("AssetPack request has error so not backing up AssetPack:{0}, Error:{1}", request->name,
                        request->error);
      continue;
    }
    // Caught for each pack, so one that can't be copied keeps its original and the others still
    // get their turn.
    try {
      // A pack that isn't found gives an empty path, which can't be opened; the copy then throws
      // before anything is removed.
      const fs::path source = AssetPacks::Find(request->name).value_or("");
      BackupStaticOnDemandAssetPacks(request->name, source);
      fs::remove(source);
      AssetPackLog::Log("Backup Completed for AssetPack:{0}, DownloadedPath:{1}", request->name, source.native());
    } catch (const std::exception& error) {
      AssetPackLog::LogException(error);
    }
  }
  AssetPackLog::Log("All Asset Bundle Backup is completed, TimeTaken:{0}", watch.Seconds());
}
