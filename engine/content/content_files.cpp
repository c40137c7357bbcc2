#include "engine/content/content_files.h"

#include "engine/core/log.h"
#include "engine/core/text.h"

namespace fs = std::filesystem;

namespace {

constexpr std::string_view kStreaming = "streaming/";

fs::path ProgramFolder() { return fs::read_symlink("/proc/self/exe").parent_path(); }

fs::path FindFolder() {
  if (const char* named = std::getenv("ROBOT_BOXING_CONTENT")) return named;
  const fs::path program = ProgramFolder();
  for (fs::path folder = program; folder != folder.parent_path(); folder = folder.parent_path()) {
    if (fs::is_directory(folder / "content")) return folder / "content";
  }
  LogError("there is no folder content/ above {}; ROBOT_BOXING_CONTENT can name one", program.string());
  return "content";
}

/// Those who make files when they are asked for.
struct Makers {
  std::mutex mutex;
  std::vector<ContentFiles::Maker> all;

  static Makers& Get() {
    static auto* makers = new Makers;
    return *makers;
  }
  std::optional<std::string> Make(const std::string& key) {
    std::unique_lock lock(mutex);
    const auto known = all;
    lock.unlock();
    for (const ContentFiles::Maker& make : known) {
      if (auto bytes = make(key)) return bytes;
    }
    return std::nullopt;
  }
};

/// All files by their path in lower case.
class Index {
 public:
  static Index& Get() {
    static auto* index = new Index;  // worker threads may outlive static objects
    return *index;
  }

  struct File {
    std::string path;
    std::string place;
  };

  void Add(const fs::path& folder) {
    std::lock_guard lock(m_mutex);
    const size_t start = (folder / "").native().size();
    std::error_code failed;
    for (fs::recursive_directory_iterator entry(folder, failed), end; !failed && entry != end;
         entry.increment(failed)) {
      if (entry->is_symlink() || !entry->is_regular_file()) continue;  // a link could lead out of the folder
      std::string path = entry->path().native().substr(start);
      std::string key = ToLower(path);
      m_files.try_emplace(std::move(key), File{std::move(path), entry->path().native()});
    }
    if (failed) LogError("the content folder {} can't be read: {}", folder.string(), failed.message());
  }

  std::optional<File> Find(const std::string& key) {
    std::lock_guard lock(m_mutex);
    const auto found = m_files.find(key);
    return found == m_files.end() ? std::nullopt : std::optional(found->second);
  }

  std::vector<std::string> List(std::string_view folder, bool alsoBelow) {
    std::string start = ToLower(folder);
    if (!start.empty() && start.back() != '/') start += '/';
    std::vector<std::string> paths;
    std::lock_guard lock(m_mutex);
    for (auto file = m_files.lower_bound(start); file != m_files.end() && file->first.starts_with(start); ++file) {
      if (alsoBelow || file->first.find('/', start.size()) == std::string::npos) paths.push_back(file->second.path);
    }
    return paths;
  }

 private:
  Index() {
    Add(ContentFiles::Folder());
    const fs::path made = ProgramFolder() / "made_content";  // by the build, see cmake/encrypted_tables.cmake
    if (fs::is_directory(made)) Add(made);
  }

  std::mutex m_mutex;
  std::map<std::string, File> m_files;
};

}  // namespace

const fs::path& ContentFiles::Folder() {
  static const auto* folder = new fs::path(FindFolder());
  return *folder;
}

void ContentFiles::AddPack(const fs::path& folder) { Index::Get().Add(folder); }

void ContentFiles::AddMaker(Maker make) {
  std::lock_guard lock(Makers::Get().mutex);
  Makers::Get().all.push_back(std::move(make));
}

std::optional<std::string> ContentFiles::Find(std::string_view path, const std::vector<std::string>& extensions) {
  const std::string key = ToLower(path);
  Index& index = Index::Get();
  const auto hasExtension = [&](const std::string& extension) { return key.ends_with(extension); };
  if (extensions.empty() || std::any_of(extensions.begin(), extensions.end(), hasExtension)) {
    if (auto file = index.Find(key)) return file->path;
  }
  for (const std::string& extension : extensions) {
    if (auto file = index.Find(key + extension)) return file->path;
  }
  for (const std::string& extension : extensions) {
    const std::string made = key.ends_with(extension) ? key : key + extension;
    if (Makers::Get().Make(made)) return made;
  }
  return std::nullopt;
}

std::optional<std::string> ContentFiles::Read(std::string_view path) {
  const auto file = Index::Get().Find(ToLower(path));
  if (!file) return Makers::Get().Make(ToLower(path));
  std::ifstream stream(file->place, std::ios::binary | std::ios::ate);
  std::string bytes(stream ? static_cast<size_t>(stream.tellg()) : 0, '\0');
  stream.seekg(0);
  if (!stream.read(bytes.data(), static_cast<std::streamsize>(bytes.size()))) {
    LogError("{} can't be read", file->place);
    return std::nullopt;
  }
  return bytes;
}

std::vector<std::string> ContentFiles::List(std::string_view folder) { return Index::Get().List(folder, false); }
std::vector<std::string> ContentFiles::ListAll(std::string_view folder) { return Index::Get().List(folder, true); }

std::optional<fs::path> ContentFiles::StreamingFile(std::string_view path) {
  const auto file = Index::Get().Find(ToLower(std::string(kStreaming).append(path)));
  return file ? std::optional(file->place) : std::nullopt;
}

fs::path ContentFiles::StreamingFolder() { return Folder() / "streaming"; }
