#pragma once
#include <concepts>
#include <cstdint>
#include <stdexcept>
#include <string>
#include <string_view>
#include <variant>
#include <vector>

#include "engine/core/ordered_map.h"

/// Any piece of JSON, for those who walk it without a record type: documents of the online services, saved settings.
/// Numbers without a fraction are 64-bit integers, all others doubles.
class JsonValue {
 public:
  using List = std::vector<JsonValue>;
  using Map = OrderedMap<JsonValue>;

  JsonValue() = default;  // null
  template <std::integral T>
  JsonValue(T number) {
    if constexpr (std::same_as<T, bool>) {
      m_value = number;
    } else {
      m_value = static_cast<int64_t>(number);
    }
  }
  JsonValue(double number) : m_value(number) {}
  JsonValue(std::string text) : m_value(std::move(text)) {}
  JsonValue(const char* text) : m_value(std::string(text)) {}
  JsonValue(List list) : m_value(std::move(list)) {}
  JsonValue(Map map) : m_value(std::move(map)) {}

  bool IsNull() const { return m_value.index() == 0; }
  // The value, or nothing when it is of another kind.
  const bool* AsBool() const { return std::get_if<bool>(&m_value); }
  const int64_t* AsInt() const { return std::get_if<int64_t>(&m_value); }
  const double* AsDouble() const { return std::get_if<double>(&m_value); }
  const std::string* AsText() const { return std::get_if<std::string>(&m_value); }
  const List* AsList() const { return std::get_if<List>(&m_value); }
  const Map* AsMap() const { return std::get_if<Map>(&m_value); }
  List* AsList() { return std::get_if<List>(&m_value); }
  Map* AsMap() { return std::get_if<Map>(&m_value); }

  /// The value of a key; null when there is none, or no map at all: `json["error"]["code"]`.
  const JsonValue& operator[](std::string_view key) const;

  /// Throws JsonError. `text` is exactly one value.
  static JsonValue Parse(std::string_view text);
  /// Without blanks. `markWhole` writes 7.0 as "7.0", so that it is read as a double again, else as "7".
  std::string ToJson(bool markWhole = true) const;

 private:
  std::variant<std::monostate, bool, int64_t, double, std::string, List, Map> m_value;
};

/// Says what is wrong with a JSON text, or where it doesn't fit the record.
struct JsonError : std::runtime_error {
  using std::runtime_error::runtime_error;
};

/// A record's member may be any JSON.
template <>
struct MemberTypeOf<JsonValue> : MemberType {
  MemberTypeOf() : MemberType(Kind::Text) {}
  std::string Text(const void* value) const override { return static_cast<const JsonValue*>(value)->ToJson(); }
  bool SetText(void* value, std::string_view text) const override;
};

/// The same without exceptions, for documents that need no checking.
namespace Json {

/// Null for what is no JSON.
JsonValue Deserialize(std::string_view text);
std::string Serialize(const JsonValue& value);

}  // namespace Json
