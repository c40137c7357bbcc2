#pragma once
#include <filesystem>
#include <map>

#include "engine/storage/database.h"
#include "engine/storage/files.h"
#include "tests/game/assets/make_bundle.h"
#include "tests/game/plugins/plugin_test.h"

/// The local server offers packs of the test's own, which the game knows from its list.
class PackTest : public PluginTest {
 protected:
  PackTest() { setenv("ROBOT_BOXING_PACKS", m_folder.c_str(), 1); }

  void Offer(const std::string& name,
             const std::map<std::string, std::string>& files = {{"packed/note.txt", "hello"}}) {
    const auto bundle = m_folder / (name + ".bundle");
    MakeBundle(bundle, files);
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
