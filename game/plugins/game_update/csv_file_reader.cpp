/*
 * Turns three kinds of text into tables and maps: quoted CSV, text with "[ln]" and "[*]" marks,
 * and lists of "key = value" lines. ReadCSVfile brings line ends to a single "\n", the one line
 * end that ParseCSVline knows. ReadCSV calls that parser with one shared position until the text
 * is used up. Pieces are string views at first and become strings of their own before they are
 * returned.
 */
#include "game/plugins/game_update/csv_file_reader.h"

#include <algorithm>
#include <stdexcept>

#include "engine/core/text.h"
#include "engine/storage/files.h"

namespace {

constexpr std::string_view kLineBreak = "<\\n>";

// Goes on behind the inserted text, so a replacement that holds `from` is not replaced again.
// `from` must not be empty, or the loop would not end.
std::string Replace(std::string text, std::string_view from, std::string_view to) {
  for (size_t at = 0; (at = text.find(from, at)) != text.npos; at += to.size()) text.replace(at, from.size(), to);
  return text;
}

// The pair goes first; otherwise "\r\n" would become two line feeds and add an empty row.
std::string WithLineFeeds(std::string text) { return Replace(Replace(std::move(text), "\r\n", "\n"), "\r", "\n"); }

// Gives one piece more than there are separators, so an empty text gives one empty piece. The
// views point into `text`, which must outlive them.
std::vector<std::string_view> Split(std::string_view text, std::string_view separator) {
  std::vector<std::string_view> pieces;
  for (size_t end; (end = text.find(separator)) != text.npos; text.remove_prefix(end + separator.size())) {
    pieces.push_back(text.substr(0, end));
  }
  pieces.push_back(text);
  return pieces;
}

/// A cell as it is meant, from how it stands in the line.
std::string Cell(std::string_view raw) {
  // Doubled quotes shrink before the outer pair goes: `"a ""b"""` becomes `"a "b""` and then `a
  // "b"`.
  std::string cell = Replace(std::string(raw), "\"\"", "\"");
  if (cell.size() >= 2 && cell.front() == '"' && cell.back() == '"') cell = cell.substr(1, cell.size() - 2);
  return cell;
}

}  // namespace

std::string CSVFileReader::ReadCSVfile(const std::filesystem::path& path) {
  std::optional<std::string> text = ReadFile(path);
  if (!text) throw std::runtime_error("there is no table " + path.string());
  return WithLineFeeds(std::move(*text));
}

CSVFileReader::Table CSVFileReader::ReadCSV(std::string_view text, char separator) {
  Table table;
  // The text "a,b\n\nc" gives {a, b}, {""} and {c}. A line feed at the very end adds no row.
  for (size_t at = 0; at < text.size();) table.push_back(ParseCSVline(text, at, separator));
  return table;
}

CSVFileReader::Row CSVFileReader::ParseCSVline(std::string_view line, size_t& iStart, char separator) {
  Row row;
  size_t wordStart = iStart;
  bool insideQuote = false;
  const auto isQuote = [&](size_t at) { return at < line.size() && line[at] == '"'; };
  for (; iStart < line.size(); ++iStart) {
    if (insideQuote) {
      if (!isQuote(iStart)) continue;
      // Two quotes are one of the text. The third in a row ends the cell.
      const bool isDoubled = isQuote(iStart + 1);
      // In `"say ""hi"""` the pair before "hi" leaves the cell open and skips one quote; the three
      // at the end close it and skip two.
      insideQuote = isDoubled && !isQuote(iStart + 2);
      if (isDoubled) iStart += insideQuote ? 1 : 2;
    } else if (isQuote(iStart)) {
      insideQuote = true;
    } else if (line[iStart] == '\n' || line[iStart] == separator) {
      row.push_back(Cell(line.substr(wordStart, iStart - wordStart)));
      wordStart = iStart + 1;
      if (line[iStart] == '\n') {
        ++iStart;
        return row;
      }
    }
  }
  if (iStart > wordStart) row.push_back(Cell(line.substr(wordStart)));
  return row;
}

CSVFileReader::Table CSVFileReader::ReadI2CSV(std::string_view text) {
  Table table;
  for (std::string_view row : Split(text, "[ln]")) {
    const std::vector<std::string_view> cells = Split(row, "[*]");
    table.emplace_back(cells.begin(), cells.end());
  }
  return table;
}

std::map<std::string, std::string> CSVFileReader::ReadTextAsset(std::string_view asset) {
  std::map<std::string, std::string> entries;
  const std::string text = WithLineFeeds(std::string(asset));
  for (std::string_view line : Split(text, "\n")) {
    Entry entry;
    if (!TextAsset_ReadLine(line, entry) || entry.key.empty() || entry.value.empty()) continue;
    entries[entry.key] = entry.value;
  }
  return entries;
}

bool CSVFileReader::TextAsset_ReadLine(std::string_view line, Entry& entry) {
  entry = {};
  // The last "//" begins the comment: "k = a//b // note" keeps "a//b".
  if (const size_t comment = line.rfind("//"); comment != line.npos) {
    entry.comment = DecodeString(std::string(Trimmed(line.substr(comment + 2))));
    line = line.substr(0, comment);
  }
  const size_t equals = line.find('=');
  if (equals == line.npos) return false;
  entry.key = Trimmed(line.substr(0, equals));
  const std::string value = Replace(std::string(Trimmed(line.substr(equals + 1))), "\r\n", "\n");
  entry.value = DecodeString(Replace(value, "\n", "\\n"));
  const size_t end = entry.key.find(']');
  // For "[Menu]Main/Play" `end` is 5, so the type is "Menu" and the key "Main/Play". The type goes
  // first, so its slashes don't count as the key's.
  if (entry.key.size() > 2 && entry.key.front() == '[' && end != entry.key.npos) {
    entry.termType = entry.key.substr(1, end - 1);
    entry.key.erase(0, end + 1);
  }
  ValidateFullTerm(entry.key);
  return true;
}

std::string CSVFileReader::EncodeString(std::string str) {
  return Replace(WithLineFeeds(std::move(str)), "\n", kLineBreak);
}
// A round trip changes line ends: "a\nb" comes back as "a\r\nb".
std::string CSVFileReader::DecodeString(std::string str) { return Replace(std::move(str), kLineBreak, "\r\n"); }

void CSVFileReader::ValidateFullTerm(std::string& term) {
  std::ranges::replace(term, '\\', '/');
  const size_t first = term.find('/');
  if (first == term.npos) return;
  // The search starts behind the first slash: "Menu\Main/Play" becomes "Menu/MainPlay".
  term.erase(std::remove(term.begin() + static_cast<std::ptrdiff_t>(first) + 1, term.end(), '/'), term.end());
}
