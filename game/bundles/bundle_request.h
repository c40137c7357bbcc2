#pragma once
#include <memory>
#include <string>

#include "engine/net/http.h"
#include "game/bundles/bundle_cache.h"

class AssetBundle;

/// A request for an address as the downloader puts them together: "file://" stands before a plain path.
HttpRequest RequestFor(const std::string& address);

/// Opens a bundle: the one in the cache, or one that it fetches, which the cache keeps when it can be opened. The
/// bundle stays open as long as this lives; a request that goes before it is done ends. Main thread only.
class BundleRequest {
 public:
  enum class Cache { Use, PassBy };
  BundleRequest(const BundleSource& source, Cache cache);
  ~BundleRequest();
  BundleRequest(const BundleRequest&) = delete;
  BundleRequest& operator=(const BundleRequest&) = delete;

  bool IsDone() const;
  /// 0 to 1; 0 while the size is unknown.
  float Progress() const;
  /// Empty unless it failed.
  const std::string& Error() const;
  /// Nothing before it is done, and when it failed.
  AssetBundle* Bundle() const;

 private:
  struct State;
  std::shared_ptr<State> m_state;
};
