/*
 * Turns the text list of asset packs into records of name and size, and answers questions about
 * them by name or by the beginning of a name. Each call of Instance reads and parses the list
 * again and returns a copy of its own, so a change of the list shows at the next call. Group does
 * the filtering by prefix; the lists of names and the install-time and on-demand selections rest
 * on it.
 */
#include "game/assets/asset_pack_bundle_config.h"

#include "engine/content/text_file.h"
#include "engine/content/text_lines.h"
#include "engine/storage/files.h"
#include "game/assets/asset_pack_log.h"

namespace {

/// Developers try packs without a change of the build: services/asset_packs.cpp serves the same folder.
std::optional<std::string> ReadList() {
  const std::string file = std::string(AssetPackBundleConfig::FILENAME) + ".txt";
  // With the variable set only that folder is asked: a list missing there doesn't fall back to the
  // content.
  if (const char* folder = std::getenv("ROBOT_BOXING_PACKS")) return ReadFile(std::filesystem::path(folder) / file);
  return LoadText(file);
}

// Beginnings of pack names, compared with case. The keys "install_time" and "on_demand" of
// QVAssetOnDemand are spelled differently and don't match them.
constexpr std::string_view kInstallTime = "installtime";
constexpr std::string_view kOnDemand = "ondemand";

}  // namespace

AssetPackBundleConfig AssetPackBundleConfig::Instance() {
  AssetPackBundleConfig config;
  const auto list = ReadList();
  if (!list) AssetPackLog::Log("AssetPackBundleConfig not found at path, {0}", FILENAME);
  ReadLines({std::string(FILENAME) + ".txt", list.value_or("")}, [&](const std::string& line) {
    Words words(line);
    const std::string name = words.Next("the name of a pack");
    const double size = words.Number("its size in bytes");
    // The negation makes NaN fail too. Below 1e15 a double holds whole numbers exactly (up to
    // 2^53, about 9e15), so the cast can't overflow; a fraction is cut off.
    if (!(size >= 0 && size < 1e15)) throw std::runtime_error("that is no size of a file");
    config.packs.push_back({name, static_cast<int64_t>(size)});
  });
  return config;
}

int64_t TotalSize(const QVAssetPacks& packs) {
  // The start value sets the type of the sum: with a plain 0 it would be an int, too small for two
  // packs of 1.5 GB.
  return std::accumulate(packs.begin(), packs.end(), int64_t{0},
                         [](int64_t sum, const QVAssetPack& pack) { return sum + pack.size; });
}

int64_t AssetPackBundleConfig::GetSize(std::string_view name) const {
  const auto pack = std::ranges::find(packs, name, &QVAssetPack::name);
  return pack == packs.end() ? 0 : pack->size;
}
bool AssetPackBundleConfig::IsPack(std::string_view name) const {
  return std::ranges::find(packs, name, &QVAssetPack::name) != packs.end();
}

QVAssetPacks AssetPackBundleConfig::Group(std::string_view groupName) const {
  QVAssetPacks group;
  std::ranges::copy_if(packs, std::back_inserter(group),
                       [&](const QVAssetPack& pack) { return pack.name.starts_with(groupName); });
  return group;
}
std::vector<std::string> AssetPackBundleConfig::Names(std::string_view groupName) const {
  std::vector<std::string> names;
  for (const QVAssetPack& pack : Group(groupName)) names.push_back(pack.name);
  return names;
}

std::string AssetPackBundleConfig::GetAssetPackNameFromGroupName(std::string_view groupName) const {
  const std::vector<std::string> names = Names(groupName);
  return names.empty() ? "" : names.front();
}
std::vector<std::string> AssetPackBundleConfig::GetAllInstallTimeAssetPackNameList() const {
  return Names(kInstallTime);
}
std::vector<std::string> AssetPackBundleConfig::GetAllOnDemandAssetPackNameList() const { return Names(kOnDemand); }
QVAssetPacks AssetPackBundleConfig::GetAllOnDemandAssetPacksWithSize() const { return Group(kOnDemand); }
