#pragma once
#include <optional>
#include <string>
#include <string_view>

#include "engine/content/asset.h"

/// A table or any other text of the content (.txt, .csv, .json, .xml, .bytes), as it stands in its file.
class TextFile : public Asset {
 public:
  explicit TextFile(AssetFile file) : m_file(std::move(file)) {}
  /// Without "\r" and byte-order mark.
  std::string Text() const { return m_file.Text(); }
  const std::string& Bytes() const { return m_file.bytes; }

 private:
  AssetFile m_file;
};

/// The text of that path, or nothing.
std::optional<std::string> LoadText(std::string_view path);
std::optional<std::string> LoadBytes(std::string_view path);
