#pragma once
#include <filesystem>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "engine/core/members.h"

/// Turns records into JSON and back, for saves and the online services. A record is a struct that names its members:
///
///     struct Gift {
///       int64_t id = 0;
///       std::optional<std::string> note;                             // null is left out
///       void Describe(Members& m) { m("rwd_id", id)("note", note); }  // its JSON names, in the order of writing
///     };
///     std::string json = QVJsonHelper::Serialize(gift);
///     std::optional<Gift> gift = QVJsonHelper::Deserialize<Gift>(json);
///
/// Values that a record works out come last, with `m.ReadOnly`. Lists, maps and single values work as well. What goes
/// wrong is logged; the answer is empty, nothing or false. Any thread may call.
namespace QVJsonHelper {

struct Settings {
  bool leaveOutNulls = true;
  /// Also what is 0, false or empty.
  bool leaveOutDefaults = false;
};
inline constexpr Settings defaultSerializerSettings;
inline constexpr Settings ignoreNullAndDefaultSettings{.leaveOutDefaults = true};

namespace detail {
std::string Write(const MemberType& type, const void* value, const Settings& settings, const char* operation);
bool Read(const MemberType& type, void* value, std::string_view json, const char* operation);
bool ReadFile(const MemberType& type, void* value, const std::filesystem::path& file);
bool WriteFile(const MemberType& type, const void* value, const std::filesystem::path& file);
/// Takes out the numbers that no enumerator has and, unless they are wanted, those that came before.
void Tidy(const EnumNames& names, std::vector<int>& values, bool keepRepeated);
}  // namespace detail

/// Empty for a holder of nothing (`std::optional`, `std::unique_ptr`).
template <class T>
std::string Serialize(const T& obj, const Settings& settings = defaultSerializerSettings) {
  return detail::Write(TypeOf<T>(), &obj, settings, "SerializeWithSettings");
}
/// Nothing for an empty text, and when it doesn't fit.
template <class T>
std::optional<T> Deserialize(std::string_view json) {
  std::optional<T> value(std::in_place);
  if (!detail::Read(TypeOf<T>(), &*value, json, "Deserialize")) value.reset();
  return value;
}
/// A list of enumerators, by name or number. Numbers that none of them has are left out; an unknown name spoils all.
template <NamedEnum E>
std::optional<std::vector<E>> DeserializeEnum(std::string_view json, bool isDulicateAllowed) {
  const std::optional<std::vector<E>> read = Deserialize<std::vector<E>>(json);
  if (!read) return std::nullopt;
  std::vector<int> numbers;
  for (E value : *read) numbers.push_back(static_cast<int>(value));
  detail::Tidy(NamesOf(E{}), numbers, isDulicateAllowed);
  std::vector<E> values;
  for (int number : numbers) values.push_back(static_cast<E>(number));
  return values;
}

// These write nulls too.
template <class T>
std::string Serialize_Bytes(const T& obj) {
  return detail::Write(TypeOf<T>(), &obj, {.leaveOutNulls = false}, "Serialize_Bytes");
}
template <class T>
std::optional<T> DeserializeObject_Bytes(std::string_view bytes) {
  std::optional<T> value(std::in_place);
  if (!detail::Read(TypeOf<T>(), &*value, bytes, "DeserializeObject_Bytes")) value.reset();
  return value;
}
template <class T>
bool SerializeToFile(const T& obj, const std::filesystem::path& filePath) {
  return detail::WriteFile(TypeOf<T>(), &obj, filePath);
}
template <class T>
std::optional<T> DeserializeFromFile(const std::filesystem::path& filePath) {
  std::optional<T> value(std::in_place);
  if (!detail::ReadFile(TypeOf<T>(), &*value, filePath)) value.reset();
  return value;
}

}  // namespace QVJsonHelper
