#pragma once
#include <optional>
#include <string>
#include <string_view>
#include <type_traits>
#include <utility>
#include <vector>

/// The enumerators of one type with their names, both ways. Saves, tables and events are full of them.
class EnumNames {
 public:
  /// `list` is the text between the braces of the enumeration: "NONE = -1, COINS, CASH".
  EnumNames(std::string_view type, std::string_view list);

  std::string_view Type() const { return m_type; }
  /// Empty for a number without a name.
  std::string_view Name(int value) const;
  std::optional<int> Value(std::string_view name) const;
  std::optional<int> ValueIgnoringCase(std::string_view name) const;
  /// All enumerators in their order.
  const std::vector<std::pair<std::string, int>>& All() const { return m_all; }

 private:
  std::string m_type;
  std::vector<std::pair<std::string, int>> m_all;
};

/// Declares an enumeration whose names the program knows: `NAMED_ENUM(eElement, FIRE, ICE, ELECTRIC = 5)`.
#define NAMED_ENUM(Type, ...)                             \
  enum class Type : int { __VA_ARGS__ };                  \
  inline const EnumNames& NamesOf(Type) {                 \
    static const EnumNames names(#Type, #__VA_ARGS__);    \
    return names;                                         \
  }
/// The same inside a class.
#define NAMED_ENUM_IN_CLASS(Type, ...)                    \
  enum class Type : int { __VA_ARGS__ };                  \
  friend const EnumNames& NamesOf(Type) {                 \
    static const EnumNames names(#Type, #__VA_ARGS__);    \
    return names;                                         \
  }

template <class E>
concept NamedEnum = std::is_enum_v<E> && requires(E value) { NamesOf(value); };

/// "FIRE"; a number without a name as its digits.
template <NamedEnum E>
std::string NameOf(E value) {
  std::string_view name = NamesOf(value).Name(static_cast<int>(value));
  return name.empty() ? std::to_string(static_cast<int>(value)) : std::string(name);
}
/// The enumerator of that exact name, or nothing.
template <NamedEnum E>
std::optional<E> EnumOf(std::string_view name) {
  auto value = NamesOf(E{}).Value(name);
  return value ? std::optional(static_cast<E>(*value)) : std::nullopt;
}
template <NamedEnum E>
E EnumOf(std::string_view name, E otherwise) {
  return EnumOf<E>(name).value_or(otherwise);
}
