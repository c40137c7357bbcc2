#pragma once
#include <functional>
#include <span>
#include <string>
#include <string_view>

#include "engine/core/enum_names.h"
#include "game/robots/aps.h"
#include "game/state/table_lines.h"

/// One field of a challenge's tables, which name what they hold: "R_V0:20-45". What it can't read throws with a reason.
struct ChField {
  std::string name;  ///< in capitals
  std::string text;

  int Int() const { return Values().Int(0); }
  /// "Y" in any letter case.
  bool Flag() const { return Values().Flag(0); }
  /// By name in any letter case, or by number.
  template <NamedEnum E>
  E Enum() const {
    const EnumNames& names = NamesOf(E{});
    if (const auto value = names.ValueIgnoringCase(text)) return static_cast<E>(*value);
    return Values().SavedEnum<E>(0);
  }
  /// "1200-300-80": armor, power and speed.
  APS Strength() const;
  /// The number behind the first three letters, for names that come several times: 0 of "R_V0". Most are there `count`
  /// of them.
  size_t Index(size_t count) const;

 private:
  TableLine Values() const { return TableLine(text, 0, '-'); }
};

/// How a record takes one of its fields. A name that ends with "*" stands for all that begin like it.
template <class Record>
struct ChRule {
  std::string_view name;
  void (*read)(Record&, const ChField&);
};

/// Calls `read` with the fields behind the line's key. Empty ones are nothing; one for which it throws is an error in
/// the log, and the rest is still read.
void ReadChFields(const std::string& table, const TableLine& line, const std::function<void(const ChField&)>& read);

bool IsChName(std::string_view name, std::string_view pattern);

/// Gives each field to the first rule that fits.
template <class Record>
void ReadChRecord(const std::string& table, const TableLine& line, Record& record,
                  std::span<const ChRule<Record>> rules) {
  ReadChFields(table, line, [&](const ChField& field) {
    for (const ChRule<Record>& rule : rules) {
      if (IsChName(field.name, rule.name)) return rule.read(record, field);
    }
    throw std::runtime_error("nothing has that name");
  });
}
