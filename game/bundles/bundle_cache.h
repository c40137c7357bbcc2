#pragma once
#include <filesystem>
#include <string>
#include <string_view>

/// A version of a bundle, as it comes from one address.
struct BundleSource {
  std::string name;  ///< of the bundle, the same for all versions; no path
  int version = 0;
  std::string address;  ///< "http://", "https://", "file://" or a path
};

/// The asset bundles that this device keeps, by address and version. `BundleRequest` puts them in and takes them out.
/// Main thread only.
namespace BundleCache {

bool Holds(const BundleSource& source);
/// Where the bundle lies, or would.
std::filesystem::path FileOf(const BundleSource& source);
/// For what is still on its way.
std::filesystem::path TemporaryFolder();

void Clear();
/// Removes all other versions of that bundle.
void KeepOnly(const std::string& name, int version);
/// Removes the bundles that carry one of these scenes, "port_ellery,gullhaven", and those that can't be opened.
void RemoveScenes(std::string_view sceneList);

}  // namespace BundleCache
