#pragma once
#include <filesystem>
#include <map>
#include <string>
#include <string_view>
#include <vector>

/// Reads the tables of the maker's tools: with commas and quoted cells, with "[*]" and "[ln]" between cells and rows,
/// and lists of "key = value // comment". The texts are UTF-8. Any thread may call.
namespace CSVFileReader {

using Row = std::vector<std::string>;
using Table = std::vector<Row>;

/// The whole file with a line feed alone at the end of each line. Throws std::runtime_error when it can't be read.
std::string ReadCSVfile(const std::filesystem::path& path);
/// Each line is a row, empty ones and the header too. Quoted cells may hold separators, line feeds and doubled quotes.
Table ReadCSV(std::string_view text, char separator = ',');
/// The row that begins at `iStart`, which is left behind it.
Row ParseCSVline(std::string_view line, size_t& iStart, char separator);
Table ReadI2CSV(std::string_view text);

/// The entries of a list; the last one of a key counts.
std::map<std::string, std::string> ReadTextAsset(std::string_view asset);
struct Entry {
  std::string key;
  std::string value;
  std::string comment;
  std::string termType;  // "Menu" of "[Menu]Main/Play = Play"
};
/// False for a line without "=".
bool TextAsset_ReadLine(std::string_view line, Entry& entry);

/// "<\n>" stands for a line break in a value.
std::string EncodeString(std::string str);
std::string DecodeString(std::string str);
/// Leaves the first slash of a path, whichever way it leans, and takes out the others.
void ValidateFullTerm(std::string& term);

}  // namespace CSVFileReader
