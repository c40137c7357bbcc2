// Encrypts what the game reads encrypted, at each build: encrypt_tables FROM TO FILE... (see encrypted_tables.cmake).
// The files game_variables/*.json become the one document "game_variable_android"; those of cdn_files_encrypted/ take
// their place in cdn_files/.
#include <filesystem>
#include <fstream>
#include <iostream>
#include <iterator>
#include <nlohmann/json.hpp>
#include <stdexcept>
#include <string>

#include "engine/storage/encoding.h"
#include "services/encryption.h"
#include "services/game_variable_sources.h"

namespace fs = std::filesystem;

static std::string Read(const fs::path& file) {
  std::ifstream stream(file, std::ios::binary);
  return {std::istreambuf_iterator<char>(stream), {}};
}

static void WriteEncrypted(const fs::path& file, const std::string& text) {
  fs::create_directories(file.parent_path());
  std::ofstream stream(file, std::ios::binary);
  stream << ToBase64(EncryptForGame(text));
  stream.close();
  if (!stream) throw std::runtime_error(file.string() + " can't be written");
}

int main(int count, char** arguments) try {
  const fs::path from = arguments[1], to = arguments[2];
  fs::remove_all(to);
  nlohmann::json variables = nlohmann::json::object();
  for (int i = 3; i < count; ++i) {
    const fs::path file = arguments[i];
    if (*file.begin() == "game_variables") {
      AddGameVariables(variables, (from / file).string(), Read(from / file));
    } else {
      WriteEncrypted(to / "cdn_files" / file.lexically_relative("cdn_files_encrypted"), Read(from / file));
    }
  }
  const nlohmann::json document = {{"status", "ok"},
                                   {"gameVariableVersion", 0},
                                   {"cohortId", 0},
                                   {"gameVariables", variables},
                                   {"files", nlohmann::json::array()}};
  WriteEncrypted(to / "game_variable_android.txt", document.dump());
} catch (const std::exception& error) {
  std::cerr << error.what() << '\n';
  return 1;
}
