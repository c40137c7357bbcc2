#pragma once
#include <array>
#include <cstdint>
#include <functional>
#include <string>
#include <string_view>
#include <vector>

#include "engine/core/enum_names.h"

/// One line of a game table: fields with "," or another separator between them, without the blanks around them. A field
/// that is missing or is not what it must be throws with a reason, which `ReadTable` reports.
class TableLine {
 public:
  explicit TableLine(std::string_view line, int number = 0, char separator = ',');

  /// Of the line in its table, from 1.
  int Number() const { return m_number; }
  size_t Count() const { return m_fields.size(); }
  bool Contains(char letter) const;
  /// The field is there and not empty.
  bool Has(size_t column) const { return column < Count() && !m_fields[column].empty(); }
  const std::string& Text(size_t column) const;
  /// A whole number.
  int Int(size_t column) const;
  /// So many of them, from that column on.
  template <size_t Count>
  std::array<int, Count> Ints(size_t column = 0) const {
    std::array<int, Count> numbers;
    for (int& number : numbers) number = Int(column++);
    return numbers;
  }
  int64_t Long(size_t column) const;
  /// In 16 bits.
  int Short(size_t column) const;
  float Float(size_t column) const;
  // What is no number is an error line in the log and a 0.
  int IntOrZero(size_t column) const;
  float FloatOrZero(size_t column) const;
  /// "Y"; everything else is no.
  bool Flag(size_t column) const;
  template <NamedEnum E>
  E Enum(size_t column) const {
    return static_cast<E>(EnumValue(NamesOf(E{}), column, false));
  }
  template <NamedEnum E>
  E EnumInAnyCase(size_t column) const {
    return static_cast<E>(EnumValue(NamesOf(E{}), column, true));
  }
  /// As saves have it: by name or by number.
  template <NamedEnum E>
  E SavedEnum(size_t column) const {
    if (const auto value = EnumOf<E>(Text(column))) return *value;
    const int number = Int(column);
    if (!NamesOf(E{}).Name(number).empty()) return static_cast<E>(number);
    throw std::runtime_error("it has an unknown number");
  }

 private:
  int EnumValue(const EnumNames& names, size_t column, bool inAnyCase) const;

  std::vector<std::string> m_fields;
  int m_number;
};

/// Calls `read` with each line of a table but empty ones and those that begin with "#". One that throws is an error in
/// the log with table, line and reason, and the rest is still read. Answers how many did. Any thread may call.
int ReadTable(const std::string& name, std::string_view text, const std::function<void(const TableLine&)>& read,
              char separator = ',');
/// The same for a table that `Utility::GetFileData` finds by its path. One that is missing has no lines.
int ReadTable(const std::string& path, const std::function<void(const TableLine&)>& read, char separator = ',');

/// The records of a save's list in which each ends with "|||". What stands behind the last end is none.
std::vector<std::string> EndedRecords(std::string_view list);
