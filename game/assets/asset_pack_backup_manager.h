#pragma once
#include <filesystem>
#include <memory>
#include <optional>
#include <string>
#include <vector>

struct AssetPackRequest;

/// The game's own copies of downloaded packs, for those who want to keep them when the store replaces its files with a
/// new version of the app. A pack is read from its copy first.
namespace AssetPackBackupManager {

/// Once for each start: a new build drops the copies that it has no more use for. All of them if it came with fresh
/// packs, else those with "_dynamic_" in their names.
void ExecuteTasksOnBuildVersionUpdate();

/// The copy of a pack, if there is one. Any thread may ask.
std::optional<std::filesystem::path> Find(const std::string& packName);

/// Moves what has arrived into the game's folder: the store's file goes when the copy is whole.
void BackupAssetPacks(const std::vector<std::shared_ptr<const AssetPackRequest>>& requests);

}  // namespace AssetPackBackupManager
