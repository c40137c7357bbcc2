#include <algorithm>

#include "game/utils/debug.h"
#include "game/utils/util.h"

namespace fs = std::filesystem;

namespace {

/// Whether a file's name fits a pattern with the wildcards * and ?.
bool Fits(std::string_view name, std::string_view pattern) {
  size_t at = 0, next = 0;
  size_t star = pattern.npos, resume = 0;  // where to go on when the last * takes one more sign
  while (at < name.size()) {
    if (next < pattern.size() && pattern[next] == '*') {
      star = next++;
      resume = at;
    } else if (next < pattern.size() && (pattern[next] == '?' || pattern[next] == name[at])) {
      ++at;
      ++next;
    } else if (star != pattern.npos) {
      at = ++resume;
      next = star + 1;
    } else {
      return false;
    }
  }
  return pattern.find_first_not_of('*', next) == pattern.npos;
}

template <class Iterator>
std::vector<std::string> Search(const fs::path& folder, std::string_view pattern, bool wantsFolders) {
  std::vector<std::string> found;
  std::error_code error;
  for (Iterator entry(folder, error), end; !error && entry != end; entry.increment(error)) {
    std::error_code ignored;
    const bool isWanted = wantsFolders ? entry->is_directory(ignored) : entry->is_regular_file(ignored);
    if (isWanted && Fits(entry->path().filename().native(), pattern)) found.push_back(entry->path());
  }
  std::sort(found.begin(), found.end());
  return found;
}

std::vector<std::string> Search(const fs::path& folder, std::string_view pattern, Util::SearchOption option,
                                bool wantsFolders) {
  if (pattern.empty()) return {};
  return option == Util::SearchOption::AllDirectories
             ? Search<fs::recursive_directory_iterator>(folder, pattern, wantsFolders)
             : Search<fs::directory_iterator>(folder, pattern, wantsFolders);
}

std::string FirstOf(const std::vector<std::string>& paths) { return paths.empty() ? std::string() : paths.front(); }

}  // namespace

std::vector<std::string> Util::SearchFilesAtPath(const Path& path, std::string_view fileNameToSearch,
                                                 SearchOption searchOption) {
  return Search(path, fileNameToSearch, searchOption, false);
}
std::string Util::SearchFileAtPath(const Path& path, std::string_view fileNameToSearch, SearchOption searchOption) {
  return FirstOf(SearchFilesAtPath(path, fileNameToSearch, searchOption));
}
std::vector<std::string> Util::SearchDirectoriesAtPath(const Path& path, std::string_view dirNameToSearch,
                                                       SearchOption searchOption) {
  return Search(path, dirNameToSearch, searchOption, true);
}
std::string Util::SearchDirectoryAtPath(const Path& path, std::string_view dirNameToSearch, SearchOption searchOption) {
  return FirstOf(SearchDirectoriesAtPath(path, dirNameToSearch, searchOption));
}

void Util::DeleteFileRegex(const Path& parentDir, std::string_view fileNameToSearch, SearchOption searchOption) {
  for (const std::string& file : SearchFilesAtPath(parentDir, fileNameToSearch, searchOption)) DeleteFile(file);
}

bool Util::DeleteFileRegex(const std::string& fileRegex) {
  const Path start = Path(fileRegex).lexically_normal();
  if (!start.has_parent_path()) {
    QVPluginsLogs::LogImportant("{0} names no folder", fileRegex);
    return false;
  }
  for (const std::string& file : SearchFilesAtPath(start.parent_path(), "*", SearchOption::TopDirectoryOnly)) {
    if (file.starts_with(start.native())) DeleteFile(file);
  }
  return true;
}

void Util::DeleteDirectoriesRegex(const Path& parentDir, std::string_view dirNameToSearch, SearchOption searchOption) {
  for (const std::string& folder : SearchDirectoriesAtPath(parentDir, dirNameToSearch, searchOption)) {
    EmptyDirectoryTree(folder);
  }
}

void Util::CopyDirectory(const Path& sourceDirName, const Path& destDirName, bool copySubDirs,
                         std::string_view ignoreExtension, const std::vector<std::string>& forldersToIgnore) {
  if (!IsDirectoryExist(sourceDirName)) {
    QVPluginsLogs::LogError("there is no folder " + sourceDirName.native());
    return;
  }
  CreateAllDirectoriesInPath(destDirName);
  for (const std::string& file : SearchFilesAtPath(sourceDirName, "*", SearchOption::TopDirectoryOnly)) {
    const bool isIgnored = std::any_of(forldersToIgnore.begin(), forldersToIgnore.end(),
                                       [&](const std::string& part) { return file.find(part) != file.npos; });
    if (isIgnored || (!ignoreExtension.empty() && file.ends_with(ignoreExtension))) continue;
    std::error_code error;
    fs::copy_file(file, destDirName / Path(file).filename(), fs::copy_options::overwrite_existing, error);
    if (error) LogWarning("can't copy {}: {}", file, error.message());
  }
  if (!copySubDirs) return;
  for (const std::string& folder : SearchDirectoriesAtPath(sourceDirName, "*", SearchOption::TopDirectoryOnly)) {
    CopyDirectory(folder, destDirName / Path(folder).filename(), true);
  }
}
