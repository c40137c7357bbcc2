#pragma once
#include <concepts>
#include <functional>
#include <memory>
#include <set>
#include <string>
#include <string_view>
#include <typeindex>
#include <vector>

#include "engine/core/members.h"
#include "engine/core/routine.h"

/// Something that is loaded from the content by its path and shared by all who use it: a picture, a sound, a clip
/// holder, a template. It goes with its last holder, but not before the scene in which it was asked for.
class Asset {
 public:
  virtual ~Asset() = default;
  /// The file's name without folder and extension, as it was written.
  std::string name;
  /// Where it came from; empty for one made at run time.
  std::string path;
};

/// One file of the content as a loader gets it. Loaders may run on a worker thread.
struct AssetFile {
  std::string path;
  std::string bytes;
  /// The bytes without "\r" and byte-order mark.
  std::string Text() const;
};

/// How one load went.
struct LoadedAsset {
  std::shared_ptr<Asset> asset;
  std::string error;  // why there is none
};

namespace asset_detail {
using Loader = std::function<std::shared_ptr<Asset>(const AssetFile&)>;
void AddKind(std::type_index kind, std::vector<std::string> extensions, Loader loader);
std::shared_ptr<Asset> Load(std::type_index kind, std::string_view path);
bool Exists(std::type_index kind, std::string_view path);
/// Runs on a worker thread; `done` is called on the main thread in a later frame.
void LoadLater(std::type_index kind, std::string path, std::function<void(LoadedAsset)> done);
}  // namespace asset_detail

/// Tells how files of some endings become assets of class T. One line in the class's source file:
///
///     static const RegisterAsset<Picture> s_pictures({".png", ".jpg"}, &DecodePicture);
///
/// A loader answers nothing or throws when the file is broken; what it throws is logged with the path. Several kinds
/// may share an ending.
template <std::derived_from<Asset> T>
struct RegisterAsset {
  RegisterAsset(std::vector<std::string> extensions, std::shared_ptr<T> (*load)(const AssetFile&)) {
    asset_detail::AddKind(typeid(T), std::move(extensions), load);
  }
};

/// The asset of that path, with or without extension and in any letter case, or nothing: missing, of another kind and
/// "does not load" are normal answers.
template <std::derived_from<Asset> T>
std::shared_ptr<T> LoadAsset(std::string_view path) {
  return std::static_pointer_cast<T>(asset_detail::Load(typeid(T), path));
}

/// An asset on its way. It is done in a later frame, never inside the call that asks for it:
///
///     auto load = LoadAssetLater<Picture>("arena/banner");
///     co_await load;
///     m_banner = load.Get();
template <std::derived_from<Asset> T>
class AssetLoad : public Wait {
 public:
  explicit AssetLoad(std::string path) {
    asset_detail::LoadLater(typeid(T), std::move(path), [state = m_state](LoadedAsset loaded) {
      state->loaded = std::move(loaded);
      state->isDone = true;
    });
  }
  bool IsDone() const { return m_state->isDone; }
  /// Nothing while it is under way, and when it failed.
  std::shared_ptr<T> Get() const { return std::static_pointer_cast<T>(m_state->loaded.asset); }
  /// Empty unless it is done and failed.
  const std::string& Error() const { return m_state->loaded.error; }
  bool IsOver() override { return IsDone(); }

 private:
  struct State {
    LoadedAsset loaded;
    bool isDone = false;
  };
  std::shared_ptr<State> m_state = std::make_shared<State>();
};

template <std::derived_from<Asset> T>
AssetLoad<T> LoadAssetLater(std::string path) {
  return AssetLoad<T>(std::move(path));
}

/// While it stands, fields that name assets stay empty and only look whether the file exists: for the content check,
/// which goes through all scenes there are. Main thread only.
class AssetsOnlyLookedUp {
 public:
  AssetsOnlyLookedUp() { s_depth++; }
  ~AssetsOnlyLookedUp() { s_depth--; }
  static bool IsSo() { return s_depth > 0; }

 private:
  static inline int s_depth = 0;
};

/// Stands while one scene takes the place of another, so that assets which both use are not loaded twice. When it goes,
/// so do those that nobody asked for meanwhile. Main thread only.
class SceneAssets {
 public:
  SceneAssets();

 private:
  std::set<std::shared_ptr<Asset>> m_last;
};

/// Scene and layout files name assets by their path.
template <std::derived_from<Asset> T>
struct MemberTypeOf<std::shared_ptr<T>> : MemberType {
  MemberTypeOf() : MemberType(Kind::Text) {}
  bool CopyWhole(const void* source, void* copy) const override {
    *static_cast<std::shared_ptr<T>*>(copy) = *static_cast<const std::shared_ptr<T>*>(source);
    return true;
  }
  std::string Text(const void* value) const override {
    const auto& asset = *static_cast<const std::shared_ptr<T>*>(value);
    return asset ? asset->path : std::string();
  }
  bool SetText(void* value, std::string_view path) const override {
    if (AssetsOnlyLookedUp::IsSo()) return path.empty() || asset_detail::Exists(typeid(T), path);
    auto& asset = *static_cast<std::shared_ptr<T>*>(value);
    asset = path.empty() ? nullptr : LoadAsset<T>(path);
    return asset || path.empty();
  }
};
