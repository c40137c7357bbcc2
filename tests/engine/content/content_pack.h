#pragma once
#include <unistd.h>

#include <filesystem>
#include <fstream>

#include "engine/content/content_files.h"

/// Content of a test's own, found through the same door as the game's. It goes with the test.
class ContentPack {
 public:
  ContentPack() : m_folder(std::filesystem::temp_directory_path() / fmt::format("content-{}", getpid())) {}
  ~ContentPack() { std::filesystem::remove_all(m_folder); }

  std::filesystem::path Folder() const { return m_folder / "pack"; }
  void Write(const std::string& path, std::string_view text) {
    const auto file = Folder() / path;
    std::filesystem::create_directories(file.parent_path());
    std::ofstream(file) << text;
    ContentFiles::AddPack(Folder());
  }

 private:
  std::filesystem::path m_folder;
};
