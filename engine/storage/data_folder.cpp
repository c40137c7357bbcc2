#include "engine/storage/data_folder.h"

#include <fcntl.h>
#include <stdlib.h>
#include <sys/file.h>

#include <cerrno>
#include <cstdlib>
#include <string>

#include "engine/core/log.h"
#include "engine/storage/files.h"

namespace {

constexpr size_t kRoomForSaving = 256 * 1024;  // more than a long game needs

/// A folder for this process only.
class TemporaryHome {
 public:
  TemporaryHome() {
    std::string name = std::filesystem::temp_directory_path() / "game-data-XXXXXX";
    if (!mkdtemp(name.data())) throw std::filesystem::filesystem_error("no temporary folder", name, std::error_code());
    m_files = std::filesystem::path(name) / "files";
    std::filesystem::create_directory(m_files);
  }
  ~TemporaryHome() {
    std::error_code ignored;
    std::filesystem::remove_all(m_files.parent_path(), ignored);
  }
  const std::filesystem::path& Files() const { return m_files; }

 private:
  std::filesystem::path m_files;
};

/// What helps against it, as the beginning of a sentence.
const char* CureFor(const std::error_code& error) {
  for (const int noRight : {EACCES, EPERM}) {
    if (error.value() == noRight) return "Give yourself the right to write there";
  }
  for (const int noRoom : {ENOSPC, EDQUOT, EFBIG}) {
    if (error.value() == noRoom) return "Make room there";
  }
  return "Mend that";
}

std::filesystem::path& Setting() {
  static std::filesystem::path folder;
  return folder;
}

}  // namespace

const std::filesystem::path& DataFolder() {
  if (!Setting().empty()) return Setting();
  static const TemporaryHome home;
  return home.Files();
}

bool SetDataFolder(const std::filesystem::path& home) {
  Setting() = std::filesystem::absolute(home) / "files";
  RemoveUnfinishedFiles(Setting());
  try {
    FileReplacement trial(Setting() / "trial");  // goes with this block
    trial.Write(std::string(kRoomForSaving, ' '));
    SetSavingFails(false);
    return true;
  } catch (const std::system_error& error) {
    LogError("Nothing can be saved in {} ({}). {}, or choose another folder with --data.", Setting().native(),
             error.code().message(), CureFor(error.code()));
    SetSavingFails(true);
    return false;
  }
}

bool ClaimDataFolder(const std::filesystem::path& home) {
  std::error_code ignored;  // whether anything can be saved there is for SetDataFolder to say
  std::filesystem::create_directories(home, ignored);
  const int folder = open(home.c_str(), O_RDONLY | O_DIRECTORY | O_CLOEXEC);  // stays open, with the lock
  return folder < 0 || flock(folder, LOCK_EX | LOCK_NB) == 0 || errno != EWOULDBLOCK;
}

std::filesystem::path UserDataHome(std::string_view program) {
  const char* data = std::getenv("XDG_DATA_HOME");
  if (data && *data) return std::filesystem::path(data) / program;
  const char* home = std::getenv("HOME");
  return std::filesystem::path(home && *home ? home : ".") / ".local/share" / program;
}
