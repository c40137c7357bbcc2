#include "game/utils/loose_value.h"

#include <fmt/format.h>
#include <strings.h>

#include <charconv>
#include <cmath>

#include "engine/core/text.h"
#include "game/utils/json_value.h"

namespace {

template <class Number>
Number Parse(std::string_view text) {
  std::string_view digits = Trimmed(text);
  if (digits.starts_with('+')) digits.remove_prefix(1);
  Number number = 0;
  const char* end = digits.data() + digits.size();
  const auto result = std::from_chars(digits.data(), end, number);
  if (result.ec == std::errc::result_out_of_range) throw ConversionError(fmt::format("\"{}\" is out of range", text));
  if (result.ec != std::errc() || result.ptr != end) throw ConversionError(fmt::format("\"{}\" is no number", text));
  return number;
}

}  // namespace

bool ToBool(const LooseValue& value) {
  if (auto* text = std::get_if<std::string>(&value)) {
    const std::string word(Trimmed(*text));
    if (strcasecmp(word.c_str(), "true") == 0) return true;
    if (strcasecmp(word.c_str(), "false") == 0) return false;
    throw ConversionError(fmt::format("\"{}\" is neither true nor false", *text));
  }
  return ToDouble(value) != 0;
}

int64_t ToWholeNumber(const LooseValue& value, int64_t lowest, int64_t highest) {
  int64_t number = 0;
  if (auto* text = std::get_if<std::string>(&value)) {
    number = Parse<int64_t>(*text);
  } else if (auto* whole = std::get_if<int64_t>(&value)) {
    number = *whole;
  } else {
    const double rounded = std::nearbyint(ToDouble(value));
    if (!(std::abs(rounded) < 0x1p63)) throw ConversionError(fmt::format("{} is out of range", rounded));
    number = static_cast<int64_t>(rounded);
  }
  if (number < lowest || number > highest) throw ConversionError(fmt::format("{} is out of range", number));
  return number;
}

double ToDouble(const LooseValue& value) {
  return std::visit(
      [](const auto& known) -> double {
        using Known = std::decay_t<decltype(known)>;
        if constexpr (std::is_same_v<Known, std::monostate>) {
          throw ConversionError("null is no number");
        } else if constexpr (std::is_same_v<Known, std::string>) {
          std::string digits = known;
          std::erase(digits, ',');  // between thousands
          return Parse<double>(digits);
        } else {
          return static_cast<double>(known);
        }
      },
      value);
}

std::string ToText(const LooseValue& value) {
  return std::visit(
      [](const auto& known) -> std::string {
        using Known = std::decay_t<decltype(known)>;
        if constexpr (std::is_same_v<Known, std::monostate>) {
          throw ConversionError("null is no text");
        } else if constexpr (std::is_same_v<Known, bool>) {
          return known ? "True" : "False";
        } else {
          return fmt::format("{}", known);
        }
      },
      value);
}

LooseValue LooseFromJson(const JsonValue& json) {
  if (auto* truth = json.AsBool()) return *truth;
  if (auto* whole = json.AsInt()) return *whole;
  if (auto* number = json.AsDouble()) return *number;
  if (auto* text = json.AsText()) return *text;
  if (json.IsNull()) return {};
  throw ConversionError("a list or map is no single value");
}

JsonValue ToJson(const LooseValue& value) {
  return std::visit(
      [](const auto& known) -> JsonValue {
        using Known = std::decay_t<decltype(known)>;
        if constexpr (std::is_same_v<Known, std::monostate>) {
          return {};
        } else if constexpr (std::is_same_v<Known, float>) {
          return Parse<double>(fmt::format("{}", known));  // 0.1, not 0.10000000149
        } else {
          return known;
        }
      },
      value);
}
