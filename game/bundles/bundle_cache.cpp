/*
 * Maps each bundle source to one file path and manages the files found there. No index is kept:
 * the folder, the version in front of the file name and the checksum behind it are all that Holds
 * and KeepOnly go by. To find scenes, RemoveScenes has to open every cached bundle.
 */
#include "game/bundles/bundle_cache.h"

#include <fmt/core.h>

#include "engine/core/log.h"
#include "engine/storage/data_folder.h"
#include "engine/storage/sha1.h"
#include "game/assets/asset_bundle.h"
#include "game/bundles/ab_utility.h"

namespace fs = std::filesystem;

namespace {

// files/NAME/VERSION_ADDRESS.ab3d, where ADDRESS is a checksum
fs::path Folder() { return DataFolder() / "AssetBundleCache"; }
fs::path BundleFolder() { return Folder() / "files"; }

// A path that doesn't exist is no error for remove_all, so clearing an empty cache logs nothing.
void Remove(const fs::path& path) {
  std::error_code failed;
  fs::remove_all(path, failed);
  if (failed) LogError("{} can't be removed from the cache of asset bundles: {}", path.native(), failed.message());
}

// Collects the paths before the caller acts on them, so files can be removed while looping over
// the result. A folder that can't be opened gives an empty list.
std::vector<fs::path> In(const fs::path& folder) {
  std::vector<fs::path> paths;
  std::error_code none;
  for (const fs::directory_entry& entry : fs::directory_iterator(folder, none)) paths.push_back(entry.path());
  return paths;
}

std::vector<std::string> PathsOfScenes(std::string_view sceneList) {
  std::vector<std::string> paths;
  std::istringstream scenes{std::string(sceneList)};
  // "port_ellery,gullhaven" becomes "scenes/port_ellery" and "scenes/gullhaven". Blanks aren't
  // trimmed, so they would become part of the name.
  for (std::string scene; std::getline(scenes, scene, ',');) paths.push_back("scenes/" + scene);
  return paths;
}

}  // namespace

fs::path BundleCache::FileOf(const BundleSource& source) {
  // A local file is the same one with and without its protocol.
  const std::string address = Sha1Of(ABUtility::GetFilepathWithoutProtocol(source.address));
  return BundleFolder() / source.name / fmt::format("{}_{}.ab3d", source.version, address);
}

bool BundleCache::Holds(const BundleSource& source) {
  std::error_code none;
  return fs::exists(FileOf(source), none);
}
fs::path BundleCache::TemporaryFolder() { return Folder() / "Temp"; }
void BundleCache::Clear() { Remove(Folder()); }

void BundleCache::KeepOnly(const std::string& name, int version) {
  for (const fs::path& file : In(BundleFolder() / name)) {
    // The underscore belongs to the comparison: without it, keeping version 1 would also keep
    // "12_". Files of the same version from other addresses stay.
    if (!file.filename().native().starts_with(fmt::format("{}_", version))) Remove(file);
  }
}

void BundleCache::RemoveScenes(std::string_view sceneList) {
  const std::vector<std::string> scenes = PathsOfScenes(sceneList);
  for (const fs::path& bundle : In(BundleFolder())) {
    for (const fs::path& file : In(bundle)) {
      // Starts as true, so a bundle whose opening throws keeps that value and is removed.
      bool isUnwanted = true;
      Guarded(file.native(), [&] {
        // Lives inside the lambda, so the archive is destroyed before its file is removed.
        const AssetBundle archive(file);
        isUnwanted = std::any_of(scenes.begin(), scenes.end(), [&](const auto& scene) { return archive.Has(scene); });
      });
      if (isUnwanted) Remove(file);
    }
  }
}
