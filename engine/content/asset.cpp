#include "engine/content/asset.h"

#include <fmt/format.h>

#include "engine/content/content_check.h"
#include "engine/content/content_files.h"
#include "engine/core/background_work.h"
#include "engine/core/log.h"
#include "engine/core/main_thread.h"
#include "engine/core/text.h"

namespace {

struct AssetKind {
  std::vector<std::string> extensions;
  std::vector<asset_detail::Loader> loaders;  // one for each extension

  const asset_detail::Loader& LoaderFor(const std::string& path) const {
    const std::string extension = ToLower(std::filesystem::path(path).extension().string());
    const auto found = std::find(extensions.begin(), extensions.end(), extension);
    return loaders[found == extensions.end() ? 0 : static_cast<size_t>(found - extensions.begin())];
  }
};

struct Assets {
  std::mutex mutex;
  std::map<std::type_index, AssetKind> kinds;
  std::map<std::pair<std::type_index, std::string>, std::weak_ptr<Asset>> loaded;
  std::set<std::shared_ptr<Asset>> ofScene;  // asked for since the last change of scenes
};

Assets& All() {
  static auto* assets = new Assets;  // worker threads may outlive static objects
  return *assets;
}

const AssetKind* FindKind(std::type_index kind) {
  std::lock_guard lock(All().mutex);
  const auto found = All().kinds.find(kind);
  return found == All().kinds.end() ? nullptr : &found->second;
}

LoadedAsset Load(std::type_index kind, std::string_view asked) {
  const AssetKind* known = FindKind(kind);
  if (!known) return {nullptr, fmt::format("{}: no kind of assets is registered for that class", asked)};
  const auto path = ContentFiles::Find(asked, known->extensions);
  if (!path) return {nullptr, fmt::format("{}: there is no such file of that kind", asked)};

  const std::pair key(kind, *path);
  {
    std::lock_guard lock(All().mutex);
    if (auto asset = All().loaded[key].lock()) {
      All().ofScene.insert(asset);
      return {asset, {}};
    }
  }
  // Without the lock, since a loader may load further assets.
  AssetFile file{*path, {}};
  std::shared_ptr<Asset> asset;
  std::string reason = "can't be loaded";
  try {
    if (auto bytes = ContentFiles::Read(*path)) {
      file.bytes = std::move(*bytes);
      asset = known->LoaderFor(*path)(file);
    }
  } catch (const std::exception& error) {
    reason = error.what();
  }
  if (!asset) {
    LogError("{}: {}", *path, reason);
    return {nullptr, fmt::format("{}: {}", *path, reason)};
  }
  asset->path = *path;
  asset->name = std::filesystem::path(*path).stem().string();
  std::lock_guard lock(All().mutex);
  auto& loaded = All().loaded[key];
  if (auto other = loaded.lock()) return {other, {}};  // another thread was faster
  loaded = asset;
  All().ofScene.insert(asset);
  return {asset, {}};
}

/// One thread that reads and decodes what may come later.
class Worker {
 public:
  static Worker& Get() {
    static Worker worker;
    return worker;
  }
  void Add(std::function<void()> job) {
    {
      std::lock_guard lock(m_mutex);
      m_jobs.push_back(std::move(job));
    }
    m_changed.notify_one();
  }
  ~Worker() {
    {
      std::lock_guard lock(m_mutex);
      m_ends = true;
    }
    m_changed.notify_one();
    m_thread.join();
  }

 private:
  void Run() {
    std::unique_lock lock(m_mutex);
    for (;;) {
      m_changed.wait(lock, [this] { return m_ends || !m_jobs.empty(); });
      if (m_ends) return;
      auto job = std::move(m_jobs.front());
      m_jobs.pop_front();
      lock.unlock();
      job();
      lock.lock();
    }
  }

  std::mutex m_mutex;
  std::condition_variable m_changed;
  std::deque<std::function<void()>> m_jobs;
  bool m_ends = false;
  std::thread m_thread{&Worker::Run, this};
};

/// Two files that one path could mean: which one is loaded would be left to chance.
const ContentQuestions s_doubledFiles([](ContentCheck& check) {
  std::map<std::string, std::string> inLowerCase;
  std::map<std::pair<std::type_index, std::string>, std::string> byStem;
  for (const auto& entry : std::filesystem::recursive_directory_iterator(ContentFiles::Folder())) {
    if (!entry.is_regular_file()) continue;
    const std::string path = entry.path().lexically_relative(ContentFiles::Folder()).generic_string();
    const std::string lower = ToLower(path);
    if (const auto [other, isNew] = inLowerCase.emplace(lower, path); !isNew) {
      check.Complain(fmt::format("{} differs only in letter case", other->second), {path, 1});
      continue;
    }
    for (const auto& [kind, known] : All().kinds) {
      for (const std::string& extension : known.extensions) {
        if (!lower.ends_with(extension)) continue;
        const auto [other, isNew] =
            byStem.emplace(std::pair(kind, lower.substr(0, lower.size() - extension.size())), path);
        if (!isNew) check.Complain(fmt::format("{} differs only in its ending", other->second), {path, 1});
      }
    }
  }
});

}  // namespace

SceneAssets::SceneAssets() {
  std::lock_guard lock(All().mutex);
  m_last.swap(All().ofScene);
}

std::string AssetFile::Text() const {
  std::string_view rest = bytes;
  if (rest.starts_with("\xEF\xBB\xBF")) rest.remove_prefix(3);
  std::string text(rest);
  std::erase(text, '\r');
  return text;
}

void asset_detail::AddKind(std::type_index kind, std::vector<std::string> extensions, Loader loader) {
  std::lock_guard lock(All().mutex);
  AssetKind& known = All().kinds[kind];  // several sources may add files of their own to one kind
  for (std::string& extension : extensions) {
    known.extensions.push_back(std::move(extension));
    known.loaders.push_back(loader);
  }
}

std::shared_ptr<Asset> asset_detail::Load(std::type_index kind, std::string_view path) {
  return ::Load(kind, path).asset;
}

bool asset_detail::Exists(std::type_index kind, std::string_view path) {
  const AssetKind* known = FindKind(kind);
  return known && ContentFiles::Find(path, known->extensions);
}

void asset_detail::LoadLater(std::type_index kind, std::string path, std::function<void(LoadedAsset)> done) {
  Worker::Get().Add([kind, path = std::move(path), done = std::move(done), work = BackgroundWork()]() mutable {
    QueueOnMainThread([loaded = ::Load(kind, path), done = std::move(done), work = std::move(work)] { done(loaded); });
  });
}
