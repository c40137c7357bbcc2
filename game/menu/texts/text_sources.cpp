#include "game/menu/texts/text_sources.h"

#include "engine/content/asset.h"
#include "engine/content/content_files.h"
#include "engine/core/log.h"
#include "engine/core/text.h"
#include "game/state/labels/globals_text.h"

namespace {

class Reader {
 public:
  Reader(const std::string& path, std::vector<SourceText>& texts) : m_path(path), m_texts(texts) {}

  void Read(const std::string& text) {
    std::istringstream lines(text);
    for (std::string line; std::getline(lines, line);) {
      ++m_line;
      const std::string_view content = Trimmed(line);
      if (content.empty() || content[0] == '#') continue;
      if (content[0] == '|') {
        ReadTranslations(content);
      } else {
        ReadKey(content);
      }
    }
  }

 private:
  void ReadKey(std::string_view line) {
    const size_t end = line.find_first_of("|=");
    m_isOpen = end != std::string_view::npos || line.find(' ') == std::string_view::npos;
    m_count = 0;
    if (!m_isOpen) return Complain("expected a key with \"|\" or \"=\" behind it");
    m_texts.push_back({std::string(Trimmed(line.substr(0, end))), {}, m_path, m_line});
    if (end == std::string_view::npos) return;  // the translations follow on lines of their own
    if (line[end] == '|') return ReadTranslations(line.substr(end));
    m_texts.back().texts.fill(std::string(Trimmed(line.substr(end + 1))));
    m_isOpen = false;
  }

  /// `line` begins with "|".
  void ReadTranslations(std::string_view line) {
    while (!line.empty()) {
      const size_t end = std::min(line.find('|', 1), line.size());
      if (!m_isOpen || m_count == SourceText::kLanguages) return Complain("this text belongs to no key or language");
      m_texts.back().texts[m_count++] = Trimmed(line.substr(1, end - 1));
      line.remove_prefix(end);
    }
  }

  void Complain(std::string_view reason) const { LogError("{}:{}: {}", m_path, m_line, reason); }

  const std::string m_path;
  std::vector<SourceText>& m_texts;
  int m_line = 0;
  size_t m_count = 0;     // translations of the last text so far
  bool m_isOpen = false;  // more of them may follow
};

using Tables = std::array<std::string, SourceText::kLanguages>;

Tables MakeTables() {
  Tables tables;
  for (const SourceText& source : ReadSourceTexts()) {
    for (size_t language = 0; language < tables.size(); ++language) {
      const std::string& text = source.texts[language].empty() ? source.texts[0] : source.texts[language];
      tables[language] += source.key + "~" + text + "\n";
    }
  }
  return tables;
}

std::optional<std::string> MakeTable(const std::string& path) {
  static const std::string s_folder = Globals::ToLower(kTextTables);
  if (!path.starts_with(s_folder)) return std::nullopt;
  for (const auto& [name, number] : NamesOf(eLangauges()).All()) {
    if (path.substr(s_folder.size()) != Globals::ToLower(name) + ".txt") continue;
    static const Tables s_tables = MakeTables();
    return s_tables[static_cast<size_t>(number) - 1];
  }
  return std::nullopt;
}

const bool s_maker = (ContentFiles::AddMaker(&MakeTable), true);

}  // namespace

std::vector<SourceText> ReadSourceTexts() {
  std::vector<SourceText> texts;
  for (const std::string& path : ContentFiles::ListAll("texts")) {
    if (!path.ends_with(".txt")) continue;
    const AssetFile file{path, ContentFiles::Read(path).value_or("")};
    Reader(path, texts).Read(file.Text());
  }
  return texts;
}
