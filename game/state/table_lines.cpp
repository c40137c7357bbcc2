#include "game/state/table_lines.h"

#include "engine/core/log.h"
#include "game/state/labels/globals_text.h"
#include "game/state/utility_tables.h"
#include "game/utils/loose_value.h"

TableLine::TableLine(std::string_view line, int number, char separator)
    : m_fields(Globals::Split(line, separator)), m_number(number) {}

bool TableLine::Contains(char letter) const {
  return std::any_of(m_fields.begin(), m_fields.end(),
                     [letter](const std::string& field) { return field.find(letter) != field.npos; });
}

const std::string& TableLine::Text(size_t column) const {
  if (column < Count()) return m_fields[column];
  throw std::runtime_error(fmt::format("it has only {} of the fields that it needs", Count()));
}

int TableLine::Int(size_t column) const { return Convert<int>(Text(column)); }
int64_t TableLine::Long(size_t column) const { return Convert<int64_t>(Text(column)); }
int TableLine::Short(size_t column) const { return Convert<int16_t>(Text(column)); }
float TableLine::Float(size_t column) const { return Convert<float>(Text(column)); }
int TableLine::IntOrZero(size_t column) const { return Globals::ConvertToInt(Text(column)); }
float TableLine::FloatOrZero(size_t column) const { return Globals::ConvertToFloat(Text(column)); }
bool TableLine::Flag(size_t column) const { return Globals::Equals(Text(column), "Y"); }

int TableLine::EnumValue(const EnumNames& names, size_t column, bool inAnyCase) const {
  const std::string& name = Text(column);
  if (const std::optional<int> value = inAnyCase ? names.ValueIgnoringCase(name) : names.Value(name)) return *value;
  throw std::runtime_error(fmt::format("\"{}\" is no {}", name, names.Type()));
}

int ReadTable(const std::string& name, std::string_view text, const std::function<void(const TableLine&)>& read,
              char separator) {
  int number = 0;
  int broken = 0;
  for (const std::string& line : Globals::Split(text, '\n')) {
    ++number;
    if (line.empty() || line.starts_with('#')) continue;
    try {
      read(TableLine(line, number, separator));
    } catch (const std::exception& error) {
      LogError("{}, line {} is left out: {}", name, number, error.what());
      ++broken;
    }
  }
  return broken;
}

int ReadTable(const std::string& path, const std::function<void(const TableLine&)>& read, char separator) {
  return ReadTable(path, Utility::GetFileData(path).value_or(""), read, separator);
}

std::vector<std::string> EndedRecords(std::string_view list) {
  std::vector<std::string> records = Globals::Split(list, "|||");
  records.pop_back();
  return records;
}
