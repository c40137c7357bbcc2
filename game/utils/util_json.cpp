#include <algorithm>

#include "game/utils/debug.h"
#include "game/utils/json_value.h"
#include "game/utils/util.h"

namespace {

/// Nothing when the map lacks the key.
const JsonValue* Find(const JsonValue& json, std::string_view key) {
  const JsonValue::Map* map = json.AsMap();
  if (!map) throw ConversionError("there is no JSON map");
  return map->Find(key);
}

template <class T>
T NumberOf(const JsonValue& json, std::string_view key, T defValue) {
  const JsonValue* value = Find(json, key);
  if (!value) return defValue;
  return value->IsNull() ? T() : Convert<T>(LooseFromJson(*value));
}

std::string TextOf(const JsonValue& value) {
  return value.AsList() || value.AsMap() ? value.ToJson() : ToText(LooseFromJson(value));
}

}  // namespace

const JsonValue& Util::GetObjectFromJson(const JsonValue& jsonData, std::string_view key) {
  static const JsonValue null;
  const JsonValue* value = Find(jsonData, key);
  return value ? *value : null;
}

float Util::GetFloatFromJson(const JsonValue& jsonData, std::string_view key, float defValue) {
  return NumberOf(jsonData, key, defValue);
}

int Util::GetIntFromJson(const JsonValue& jsonData, std::string_view key, int defValue) {
  return NumberOf(jsonData, key, defValue);
}

int64_t Util::GetLongFromJson(const JsonValue& jsonData, std::string_view key, int64_t defValue) {
  const JsonValue* value = Find(jsonData, key);
  if (!value) return defValue;
  if (!value->AsInt()) throw ConversionError(std::string(key) + " is no whole number");
  return *value->AsInt();
}

std::string Util::GetStringFromJson(const JsonValue& jsonData, std::string_view key, std::string defValue) {
  const JsonValue* value = Find(jsonData, key);
  const std::string text = value && !value->IsNull() ? TextOf(*value) : std::string();
  return text.empty() ? defValue : text;
}

bool Util::GetBoolFromJson(const JsonValue& jsonData, std::string_view key, bool defValue) {
  const JsonValue* value = Find(jsonData, key);
  if (!value || value->IsNull()) return defValue;
  try {
    return ToBool(LooseFromJson(*value));
  } catch (const ConversionError& error) {
    ::LogError("{}: {}", key, error.what());
    return defValue;
  }
}

std::optional<std::string> Util::GetValueFromDictonary(const JsonValue& dict, std::string_view key) {
  const JsonValue* value = Find(dict, key);
  return value ? std::optional(TextOf(*value)) : std::nullopt;
}

bool Util::ValidateJsonData(std::string_view jsonString) {
  try {
    JsonValue::Parse(jsonString);
    return true;
  } catch (const JsonError&) {
    return false;
  }
}

bool Util::IsJsonFile(const Path& filePath) {
  const std::optional<std::string> text = ReadFile(filePath);
  return text && ValidateJsonData(*text);
}
