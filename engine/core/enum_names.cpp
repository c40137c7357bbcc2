/*
 * Reads the source text of an enumeration into pairs of name and number, counting on from the last
 * number where none is given, and searches them in order both ways. Among equal numbers the first
 * name wins.
 */
#include "engine/core/enum_names.h"

#include <strings.h>

#include <charconv>

#include "engine/core/text.h"

EnumNames::EnumNames(std::string_view type, std::string_view list) : m_type(type) {
  int next = 0;
  while (!(list = Trimmed(list)).empty()) {
    std::string_view item = list.substr(0, list.find(','));
    // The last item has no comma behind it, hence the limit.
    list.remove_prefix(std::min(list.size(), item.size() + 1));
    if (auto equals = item.find('='); equals != item.npos) {
      std::string_view number = Trimmed(item.substr(equals + 1));
      if (auto other = Value(number)) {
        next = *other;  // "LAST = CASH"
      } else {
        std::from_chars(number.data(), number.data() + number.size(), next);
      }
      item = item.substr(0, equals);
    }
    // "NONE = -1, COINS, CASH" gives -1, 0 and 1.
    m_all.emplace_back(Trimmed(item), next++);
  }
}

std::string_view EnumNames::Name(int value) const {
  for (const auto& [name, number] : m_all) {
    if (number == value) return name;
  }
  return {};
}

std::optional<int> EnumNames::Value(std::string_view name) const {
  for (const auto& [known, number] : m_all) {
    if (known == name) return number;
  }
  return std::nullopt;
}

std::optional<int> EnumNames::ValueIgnoringCase(std::string_view name) const {
  for (const auto& [known, number] : m_all) {
    // The sizes must match first: strncasecmp alone would accept a mere beginning.
    if (known.size() == name.size() && strncasecmp(known.data(), name.data(), name.size()) == 0) return number;
  }
  return std::nullopt;
}
