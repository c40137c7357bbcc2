#include "game/assets/asset_pack_bundle_config.h"

#include "engine/content/text_file.h"
#include "engine/content/text_lines.h"
#include "engine/storage/files.h"
#include "game/assets/asset_pack_log.h"

namespace {

/// Developers try packs without a change of the build: services/asset_packs.cpp serves the same folder.
std::optional<std::string> ReadList() {
  const std::string file = std::string(AssetPackBundleConfig::FILENAME) + ".txt";
  if (const char* folder = std::getenv("ROBOT_BOXING_PACKS")) return ReadFile(std::filesystem::path(folder) / file);
  return LoadText(file);
}

}  // namespace

AssetPackBundleConfig AssetPackBundleConfig::Instance() {
  AssetPackBundleConfig config;
  const auto list = ReadList();
  if (!list) AssetPackLog::Log("AssetPackBundleConfig not found at path, {0}", FILENAME);
  ReadLines({std::string(FILENAME) + ".txt", list.value_or("")}, [&](const std::string& line) {
    Words words(line);
    const std::string name = words.Next("the name of a pack");
    const double size = words.Number("its size in bytes");
    if (!(size >= 0 && size < 1e15)) throw std::runtime_error("that is no size of a file");
    config.packs.push_back({name, static_cast<int64_t>(size)});
  });
  return config;
}

QVAssetPacks AssetPackBundleConfig::GetAllOnDemandAssetPacks() const {
  QVAssetPacks group;
  std::ranges::copy_if(packs, std::back_inserter(group),
                       [](const QVAssetPack& pack) { return pack.name.starts_with("ondemand"); });
  return group;
}
