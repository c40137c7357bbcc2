#include "game/utils/json_value.h"

#include <fmt/format.h>

#include <cmath>
#include <nlohmann/json.hpp>

namespace {

constexpr size_t kDeepest = 200;  // deeper ones are an attack, or a record that holds itself

/// Builds the value while the library's parser reads the text.
class Builder : public nlohmann::json_sax<nlohmann::json> {
 public:
  JsonValue result;

  bool null() override { return Add({}); }
  bool boolean(bool value) override { return Add(value); }
  bool number_integer(number_integer_t value) override { return Add(value); }
  bool number_unsigned(number_unsigned_t value) override {
    if (value > static_cast<uint64_t>(INT64_MAX)) return Add(static_cast<double>(value));
    return Add(value);
  }
  bool number_float(number_float_t value, const string_t&) override { return Add(value); }
  bool string(string_t& value) override { return Add(std::move(value)); }
  bool binary(binary_t&) override { return false; }
  bool start_object(size_t) override { return Open(JsonValue::Map()); }
  bool key(string_t& value) override {
    m_key = std::move(value);
    return true;
  }
  bool end_object() override { return Close(); }
  bool start_array(size_t) override { return Open(JsonValue::List()); }
  bool end_array() override { return Close(); }
  bool parse_error(size_t, const std::string&, const nlohmann::detail::exception& error) override {
    throw JsonError(error.what());
  }

 private:
  JsonValue& Place() {
    if (m_open.empty()) return result;
    if (auto* map = m_open.back()->AsMap()) return (*map)[m_key];
    return m_open.back()->AsList()->emplace_back();
  }
  bool Add(JsonValue value) {
    Place() = std::move(value);
    return true;
  }
  bool Open(JsonValue value) {
    if (m_open.size() == kDeepest) throw JsonError("the JSON is nested too deeply");
    JsonValue& place = Place();
    place = std::move(value);
    m_open.push_back(&place);
    return true;
  }
  bool Close() {
    m_open.pop_back();
    return true;
  }

  std::vector<JsonValue*> m_open;  // only the last one grows, so the others stay where they are
  std::string m_key;
};

std::string Quoted(const std::string& text) {
  // Text that is no UTF-8 must not make the whole file unreadable.
  return nlohmann::json(text).dump(-1, ' ', false, nlohmann::json::error_handler_t::replace);
}

std::string NumberText(double number, bool markWhole) {
  if (std::isnan(number)) return "\"NaN\"";
  if (std::isinf(number)) return number > 0 ? "\"Infinity\"" : "\"-Infinity\"";
  std::string text = fmt::format("{}", number);
  if (markWhole && text.find_first_of(".e") == text.npos) text += ".0";
  return text;
}

void Write(const JsonValue& value, bool markWhole, std::string& json) {
  if (auto* truth = value.AsBool()) {
    json += *truth ? "true" : "false";
  } else if (auto* integer = value.AsInt()) {
    json += std::to_string(*integer);
  } else if (auto* number = value.AsDouble()) {
    json += NumberText(*number, markWhole);
  } else if (auto* text = value.AsText()) {
    json += Quoted(*text);
  } else if (auto* list = value.AsList()) {
    json += '[';
    for (const JsonValue& item : *list) {
      if (&item != list->data()) json += ',';
      Write(item, markWhole, json);
    }
    json += ']';
  } else if (auto* map = value.AsMap()) {
    json += '{';
    for (bool isFirst = true; const auto& [key, item] : *map) {
      if (!std::exchange(isFirst, false)) json += ',';
      json += Quoted(key) + ':';
      Write(item, markWhole, json);
    }
    json += '}';
  } else {
    json += "null";
  }
}

}  // namespace

const JsonValue& JsonValue::operator[](std::string_view key) const {
  static const JsonValue null;
  const Map* map = AsMap();
  const JsonValue* value = map ? map->Find(key) : nullptr;
  return value ? *value : null;
}

JsonValue JsonValue::Parse(std::string_view text) {
  Builder builder;
  nlohmann::json::sax_parse(text, &builder);
  return std::move(builder.result);
}

std::string JsonValue::ToJson(bool markWhole) const {
  std::string json;
  Write(*this, markWhole, json);
  return json;
}

bool MemberTypeOf<JsonValue>::SetText(void* value, std::string_view text) const {
  try {
    *static_cast<JsonValue*>(value) = JsonValue::Parse(text);
    return true;
  } catch (const JsonError&) {
    return false;
  }
}

JsonValue Json::Deserialize(std::string_view text) {
  try {
    return JsonValue::Parse(text);
  } catch (const JsonError&) {
    return {};
  }
}

std::string Json::Serialize(const JsonValue& value) { return value.ToJson(false); }
