#pragma once
#include <cstdint>
#include <string>
#include <string_view>
#include <vector>

/// An asset pack as the store knows it. Its one file has the same name, with ".bundle" behind it.
struct QVAssetPack {
  std::string name;
  int64_t size = 0;  ///< bytes to download

  bool operator==(const QVAssetPack&) const = default;
};
using QVAssetPacks = std::vector<QVAssetPack>;
int64_t TotalSize(const QVAssetPacks& packs);

/// The asset packs that belong to this build, in the order of content/AssetPacks.txt. Those whose names begin with
/// "ondemand" are downloaded when the menu opens for the first time. Any thread may read it.
class AssetPackBundleConfig {
 public:
  static constexpr const char* FILENAME = "AssetPacks";
  /// Reads it anew. Empty when there is none.
  static AssetPackBundleConfig Instance();

  QVAssetPacks packs;

  /// Bytes to download; 0 for a pack that isn't in the list.
  int64_t GetSize(std::string_view name) const;
  bool IsPack(std::string_view name) const;
  /// The first one whose name begins so, or an empty text.
  std::string GetAssetPackNameFromGroupName(std::string_view groupName) const;
  // Those that came with the game, and those that are downloaded.
  std::vector<std::string> GetAllInstallTimeAssetPackNameList() const;
  std::vector<std::string> GetAllOnDemandAssetPackNameList() const;
  QVAssetPacks GetAllOnDemandAssetPacksWithSize() const;
  int64_t GetAllOnDemandAssetPacksSize() const { return TotalSize(GetAllOnDemandAssetPacksWithSize()); }

 private:
  QVAssetPacks Group(std::string_view groupName) const;
  std::vector<std::string> Names(std::string_view groupName) const;
};
