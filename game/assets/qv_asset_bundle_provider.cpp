#include "game/assets/qv_asset_bundle_provider.h"

#include "device/asset_packs.h"
#include "engine/content/content_files.h"
#include "engine/core/log.h"
#include "game/assets/asset_bundle.h"
#include "game/assets/asset_pack_backup_manager.h"
#include "game/assets/asset_pack_bundle_config.h"
#include "game/assets/asset_pack_log.h"

namespace {

/// They stay open: assets take nothing from them but their own bytes, and a bundle in memory is little more than a
/// list.
struct QVAssetBundleCache {
  std::mutex mutex;
  std::map<std::filesystem::path, std::shared_ptr<AssetBundle>> bundles;

  static QVAssetBundleCache& Get() {
    static auto* cache = new QVAssetBundleCache;  // worker threads may outlive static objects
    return *cache;
  }
  std::shared_ptr<AssetBundle> Open(const std::filesystem::path& file) {
    std::lock_guard lock(mutex);
    std::shared_ptr<AssetBundle>& bundle = bundles[file];
    if (bundle) return bundle;
    try {
      bundle = std::make_shared<AssetBundle>(file);
    } catch (const DatabaseError& error) {
      LogError("The asset pack {} does not open, and is deleted: {}", file.native(), error.what());
      std::error_code none;
      std::filesystem::remove(file, none);  // so it counts as missing, and comes again
    }
    return bundle;
  }
};

/// A file of the content that the game itself doesn't have.
std::optional<std::string> ReadFromPacks(const std::string& path) {
  if (path.starts_with("assetpacks.")) return std::nullopt;  // the list of the packs, whatever its ending
  static const AssetPackBundleConfig config = AssetPackBundleConfig::Instance();
  for (const QVAssetPack& pack : config.packs) {
    const auto bundle = QVAssetBundleProvider::LoadBundle(pack.name);
    if (auto bytes = bundle ? bundle->Read(path) : std::nullopt) return bytes;
  }
  return std::nullopt;
}

const bool s_isAdded = (ContentFiles::AddMaker(&ReadFromPacks), true);

}  // namespace

std::shared_ptr<AssetBundle> QVAssetBundleProvider::LoadBundle(const std::string& packName) {
  for (const auto& file : {AssetPackBackupManager::Find(packName), AssetPacks::Find(packName)}) {
    if (auto bundle = file ? QVAssetBundleCache::Get().Open(*file) : nullptr) return bundle;
  }
  return nullptr;
}

Task QVAssetBundleProvider::Provide(
    std::string packName,
    std::function<void(std::shared_ptr<AssetBundle> bundle, const std::string& error)> onComplete) {
  AssetPackLog::Log("Called for AssetPack:{0}", packName);
  std::shared_ptr<AssetBundle> bundle = LoadBundle(packName);
  std::string error;
  if (!bundle) {
    const auto request = AssetPacks::Request(packName);
    while (!request->IsDone()) co_await NextFrame();
    bundle = LoadBundle(packName);
    if (!bundle) {
      error = fmt::format("Error during downloading for AssetPack: {}, Status:{}, Erorr:{}", packName,
                          NameOf(request->status), NameOf(request->error));
    }
  }
  onComplete(bundle, error);
}
