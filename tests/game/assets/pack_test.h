#pragma once
#include <filesystem>
#include <map>

#include "engine/storage/database.h"
#include "engine/storage/files.h"
#include "tests/game/plugins/plugin_test.h"

/// The local server offers packs of the test's own, which the game knows from its list.
class PackTest : public PluginTest {
 protected:
  PackTest() { setenv("ROBOT_BOXING_PACKS", m_folder.c_str(), 1); }

  void Offer(const std::string& name,
             const std::map<std::string, std::string>& files = {{"packed/note.txt", "hello"}}) {
    std::filesystem::create_directories(m_folder);
    const auto bundle = m_folder / (name + ".bundle");
    {
      Database archive(bundle);
      archive.Run("PRAGMA journal_mode = DELETE");
      archive.Run("CREATE TABLE sqlar (name TEXT PRIMARY KEY, mode INT, mtime INT, sz INT, data BLOB)");
      for (const auto& [path, text] : files) {
        archive.Run("INSERT INTO sqlar VALUES (?, 0, 0, ?, CAST(? AS BLOB))", std::string_view(path),
                    static_cast<int64_t>(text.size()), std::string_view(text));
      }
    }
    m_list += fmt::format("{} {}\n", name, std::filesystem::file_size(bundle));
    WriteFile(m_folder / "AssetPacks.txt", m_list);
  }
  /// See services/asset_packs.cpp.
  void Spoil(const std::string& name, const char* fault, int times = 1) {
    Database(DataFolder() / "services.db")
        .Run("INSERT OR REPLACE INTO pack_faults VALUES (?, ?, ?)", std::string_view(name), std::string_view(fault),
             times);
  }

  const std::filesystem::path m_folder = DataFolder().parent_path() / "packs";
  std::string m_list = "# a test's own\n";
};
