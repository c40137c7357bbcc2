#include "engine/content/text_file.h"

namespace {

const RegisterAsset<TextFile> s_texts({".txt", ".csv", ".json", ".xml", ".bytes"},
                                      [](const AssetFile& file) { return std::make_shared<TextFile>(file); });

}  // namespace

std::optional<std::string> LoadText(std::string_view path) {
  const auto file = LoadAsset<TextFile>(path);
  return file ? std::optional(file->Text()) : std::nullopt;
}

std::optional<std::string> LoadBytes(std::string_view path) {
  const auto file = LoadAsset<TextFile>(path);
  return file ? std::optional(file->Bytes()) : std::nullopt;
}
