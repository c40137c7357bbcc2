#pragma once
#include <memory>
#include <string>
#include <vector>

#include "engine/content/asset.h"
#include "engine/core/enum_names.h"
#include "engine/core/routine.h"

/// What the assets of several keys make together: that of the first key that has one, those of all, or the one that all
/// keys lead to.
NAMED_ENUM(MergeMode, UseFirst, Union, Intersection)

/// `found` has an entry for each key, null for one that nobody knows.
template <class T>
std::vector<std::shared_ptr<T>> Merge(const std::vector<std::shared_ptr<T>>& found, MergeMode mode) {
  std::vector<std::shared_ptr<T>> merged;
  for (const std::shared_ptr<T>& asset : found) {
    if (asset && std::ranges::find(merged, asset) == merged.end()) merged.push_back(asset);
  }
  const bool isOneForAll = merged.size() == 1 && std::ranges::find(found, nullptr) == found.end();
  if (mode == MergeMode::Intersection && !isOneForAll) merged.clear();
  if (mode == MergeMode::UseFirst && merged.size() > 1) merged.resize(1);
  return merged;
}

/// Assets of several keys on their way; `co_await` it like the load of one. `onEach` is called for each of them.
template <std::derived_from<Asset> T>
class AssetListLoad : public Wait {
 public:
  using Callback = std::function<void(const std::shared_ptr<T>& asset)>;
  AssetListLoad(std::vector<std::string> keys, MergeMode mode, Callback onEach) {
    Load(std::move(keys), mode, std::move(onEach), m_state);
  }
  bool IsDone() const { return m_state->isDone; }
  /// Empty while they are under way.
  const std::vector<std::shared_ptr<T>>& Get() const { return m_state->assets; }
  bool IsOver() override { return IsDone(); }

 private:
  struct State {
    std::vector<std::shared_ptr<T>> assets;
    bool isDone = false;
  };
  static Task Load(std::vector<std::string> keys, MergeMode mode, Callback onEach, std::shared_ptr<State> state) {
    std::vector<std::shared_ptr<T>> found;
    for (const std::string& key : keys) {
      AssetLoad<T> load = LoadAssetLater<T>(key);
      co_await load;
      found.push_back(load.Get());
    }
    state->assets = Merge(found, mode);
    for (const std::shared_ptr<T>& asset : state->assets) {
      if (onEach) onEach(asset);
    }
    state->isDone = true;
  }

  std::shared_ptr<State> m_state = std::make_shared<State>();
};
