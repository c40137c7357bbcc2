#pragma once
#include <cstdint>
#include <string>
#include <vector>

/// An asset pack as the store knows it. Its one file has the same name, with ".bundle" behind it.
struct QVAssetPack {
  std::string name;
  int64_t size = 0;  ///< bytes to download

  bool operator==(const QVAssetPack&) const = default;
};
using QVAssetPacks = std::vector<QVAssetPack>;

/// The asset packs that belong to this build, in the order of content/AssetPacks.txt. Those whose names begin with
/// "ondemand" are downloaded when the menu opens for the first time. Any thread may read it.
class AssetPackBundleConfig {
 public:
  static constexpr const char* FILENAME = "AssetPacks";
  /// Reads it anew. Empty when there is none.
  static AssetPackBundleConfig Instance();

  QVAssetPacks packs;

  QVAssetPacks GetAllOnDemandAssetPacks() const;
};
