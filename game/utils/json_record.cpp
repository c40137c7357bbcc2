#include "game/utils/json_record.h"

#include <fmt/format.h>
#include <strings.h>

#include <charconv>
#include <cmath>
#include <optional>

#include "engine/core/date_time.h"

namespace {

using Kind = MemberType::Kind;

bool IsDefault(const MemberType& type, const void* value) {
  switch (type.kind) {
    case Kind::Bool:
    case Kind::Int:
    case Kind::Enum:
      return type.Int(value) == 0;
    case Kind::Float:
      return type.Float(value) == 0;
    case Kind::Text:
      if (&type == &TypeOf<DateTime>()) return *static_cast<const DateTime*>(value) == DateTime();
      return type.Text(value).empty();
    case Kind::List:
    case Kind::Map:
      return type.Count(value) == 0;
    default:
      return false;
  }
}

class Writer : public Members {
 public:
  Writer(const JsonSettings& settings, int depth) : m_settings(settings), m_depth(depth) {}
  JsonValue::Map fields;

  static JsonValue Value(const MemberType& type, const void* constValue, const JsonSettings& settings, int depth) {
    if (depth > 200) throw JsonError("the record holds itself, or is nested too deeply");
    void* value = const_cast<void*>(constValue);  // descriptions serve reading and writing
    if (&type == &TypeOf<JsonValue>()) return *static_cast<const JsonValue*>(value);
    switch (type.kind) {
      case Kind::Bool:
        return type.Int(value) != 0;
      case Kind::Int:
        if (!type.IsInRange(type.Int(value))) throw JsonError("a number is too large");
        return type.Int(value);
      case Kind::Enum:
        return type.Int(value);
      case Kind::Float:
        return type.IsSingle() ? ShortSingle(static_cast<float>(type.Float(value))) : type.Float(value);
      case Kind::Text:
        return type.Text(value);
      case Kind::Numbers: {
        if (std::string text = type.Text(value); !text.empty()) return text;
        JsonValue::List numbers;
        for (float number : type.Numbers(value)) numbers.push_back(ShortSingle(number));
        return numbers;
      }
      case Kind::List: {
        JsonValue::List list;
        list.reserve(type.Count(value));
        type.VisitItems(value, [&](const std::string&, void* item) {
          list.push_back(Value(*type.Item(), item, settings, depth + 1));
        });
        return list;
      }
      case Kind::Map: {
        JsonValue::Map map;
        type.VisitItems(value, [&](const std::string& key, void* item) {
          map[key] = Value(*type.Item(), item, settings, depth + 1);
        });
        return map;
      }
      case Kind::Optional: {
        JsonValue held;
        type.VisitItems(value,
                        [&](const std::string&, void* item) { held = Value(*type.Item(), item, settings, depth + 1); });
        return held;
      }
      case Kind::Record: {
        Writer writer(settings, depth + 1);
        type.Describe(value, writer);
        return std::move(writer.fields);
      }
      case Kind::Reference:
        break;  // lives in the scene
    }
    return {};
  }

  bool IsWriting() const override { return false; }
  void Member(std::string_view name, const MemberType& type, void* value) override {
    if (m_settings.leaveOutDefaults && IsDefault(type, value)) return;
    JsonValue json = Value(type, value, m_settings, m_depth);
    if (!json.IsNull() || !m_settings.leaveOutNulls) fields[name] = std::move(json);
  }

 private:
  /// The double that is written with the few digits of the single one: 0.1, not 0.10000000149.
  static double ShortSingle(float number) {
    if (!std::isfinite(number)) return number;
    const std::string text = fmt::format("{}", number);
    double same = 0;
    std::from_chars(text.data(), text.data() + text.size(), same);
    return same;
  }

  const JsonSettings& m_settings;
  const int m_depth;
};

/// Puts the values of an object into the members whose names fit.
class Reader : public Members {
 public:
  explicit Reader(const JsonValue::Map& fields) : m_fields(fields) {}

  void Read(const MemberType& type, void* value) {
    type.Describe(value, *this);
    if (m_found.size() == m_fields.Size()) return;
    m_ignoresCase = true;
    m_member = 0;
    type.Describe(value, *this);
  }

  bool IsWriting() const override { return true; }
  void Member(std::string_view name, const MemberType& type, void* value) override {
    const size_t member = m_member++;
    const JsonValue* json = m_ignoresCase ? FindSimilar(name, member) : m_fields.Find(name);
    if (!json) return;
    if (!m_ignoresCase) m_found.emplace_back(json, member);
    try {
      FromJson(type, value, *json);
    } catch (const JsonError& error) {
      throw JsonError(fmt::format("{}: {}", name, error.what()));
    }
  }

 private:
  /// The last value whose key differs in case alone, unless the member has one of its own.
  const JsonValue* FindSimilar(std::string_view name, size_t member) const {
    const JsonValue* similar = nullptr;
    for (const auto& [json, owner] : m_found) {
      if (owner == member) return nullptr;
    }
    for (const auto& [key, json] : m_fields) {
      if (key.size() != name.size() || strncasecmp(key.data(), name.data(), name.size()) != 0) continue;
      const bool isTaken =
          std::any_of(m_found.begin(), m_found.end(), [&](auto& found) { return found.first == &json; });
      if (!isTaken) similar = &json;
    }
    return similar;
  }

  const JsonValue::Map& m_fields;
  std::vector<std::pair<const JsonValue*, size_t>> m_found;  // with the number of its member
  size_t m_member = 0;
  bool m_ignoresCase = false;
};

std::optional<double> NumberOf(const JsonValue& json) {
  if (auto* integer = json.AsInt()) return static_cast<double>(*integer);
  if (auto* number = json.AsDouble()) return *number;
  if (auto* truth = json.AsBool()) return *truth;
  double number = 0;
  if (auto* text = json.AsText(); text && SetFromText(TypeOf<double>(), &number, *text)) return number;
  return std::nullopt;
}

/// A whole number, also one written as 5.0 or "5".
std::optional<int64_t> IntOf(const JsonValue& json) {
  if (auto* integer = json.AsInt()) return *integer;
  int64_t integer = 0;
  if (auto* text = json.AsText(); text && SetFromText(TypeOf<int64_t>(), &integer, *text)) return integer;
  const std::optional<double> number = NumberOf(json);
  if (!number || std::trunc(*number) != *number || std::abs(*number) >= 0x1p63) return std::nullopt;
  return static_cast<int64_t>(*number);
}

bool SetSimple(const MemberType& type, void* value, const JsonValue& json) {
  const std::string* text = json.AsText();
  switch (type.kind) {
    case Kind::Bool:
      if (auto number = text ? std::nullopt : NumberOf(json)) {
        type.SetInt(value, *number != 0);
        return true;
      }
      return text && (strcasecmp(text->c_str(), "true") == 0 || strcasecmp(text->c_str(), "false") == 0) &&
             (type.SetInt(value, std::tolower(static_cast<unsigned char>((*text)[0])) == 't'), true);
    case Kind::Int: {
      const std::optional<int64_t> number = IntOf(json);
      if (!number || !type.IsInRange(*number)) return false;
      type.SetInt(value, *number);
      return true;
    }
    case Kind::Enum: {
      if (text) return SetFromText(type, value, *text);
      const std::optional<int64_t> number = IntOf(json);
      if (number) type.SetInt(value, *number);
      return number.has_value();
    }
    case Kind::Float: {
      const std::optional<double> number = NumberOf(json);
      if (number) type.SetFloat(value, *number);
      return number.has_value();
    }
    case Kind::Text:
      if (json.AsList() || json.AsMap()) return false;
      return type.SetText(value, text ? *text : json.ToJson());
    case Kind::Numbers: {
      if (text) return SetFromText(type, value, *text);
      const std::span<float> numbers = type.Numbers(value);
      const JsonValue::List* list = json.AsList();
      if (!list || list->size() != numbers.size()) return false;
      for (size_t i = 0; i < numbers.size(); ++i) {
        const std::optional<double> number = NumberOf((*list)[i]);
        if (!number) return false;
        numbers[i] = static_cast<float>(*number);
      }
      return true;
    }
    default:
      return false;
  }
}

}  // namespace

JsonValue ToJson(const MemberType& type, const void* value, const JsonSettings& settings) {
  return Writer::Value(type, value, settings, 0);
}

void FromJson(const MemberType& type, void* value, const JsonValue& json) {
  if (&type == &TypeOf<JsonValue>()) {
    *static_cast<JsonValue*>(value) = json;
    return;
  }
  const bool isHolder = type.kind == Kind::List || type.kind == Kind::Map || type.kind == Kind::Optional;
  if (type.kind == Kind::Reference) return;
  if (json.IsNull()) {
    if (isHolder) type.Clear(value);
    if (type.kind == Kind::Text) type.SetText(value, "");
    return;
  }
  if (type.kind == Kind::Record && json.AsMap()) {
    Reader(*json.AsMap()).Read(type, value);
  } else if (type.kind == Kind::List && json.AsList()) {
    type.Clear(value);
    for (const JsonValue& item : *json.AsList()) FromJson(*type.Item(), type.Append(value, {}), item);
  } else if (type.kind == Kind::Map && json.AsMap()) {
    type.Clear(value);
    for (const auto& [key, item] : *json.AsMap()) {
      void* place = type.Append(value, key);
      if (!place) throw JsonError("no such key: " + key);
      FromJson(*type.Item(), place, item);
    }
  } else if (type.kind == Kind::Optional) {
    type.Clear(value);
    FromJson(*type.Item(), type.Append(value, {}), json);
  } else if (!SetSimple(type, value, json)) {
    throw JsonError("it can't be " + json.ToJson().substr(0, 60));
  }
}
