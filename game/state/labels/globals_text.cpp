#include "game/state/labels/globals_text.h"

#include <charconv>

#include "engine/core/date_time.h"
#include "engine/core/log.h"
#include "engine/core/text.h"
#include "game/utils/loose_value.h"

namespace {

std::string Comparable(std::string_view text) { return Globals::ToLower(Trimmed(text)); }

template <class Number>
Number Converted(std::string_view text, std::string_view complaint) {
  try {
    const auto number = Convert<Number>(std::string(text));
    if constexpr (std::is_floating_point_v<Number>) {
      if (!std::isfinite(number)) throw ConversionError("it is out of range");
    }
    return number;
  } catch (const ConversionError& error) {
    LogError("{}{}. Value : {}", complaint, error.what(), text);
    return 0;
  }
}

}  // namespace

std::vector<std::string> Globals::Split(std::string_view s, std::string_view c, bool aLowerCase) {
  std::vector<std::string> pieces;
  size_t end = 0;
  for (size_t start = 0; end != s.npos; start = end + c.size()) {
    end = c.empty() ? s.npos : s.find(c, start);
    const std::string_view piece = Trimmed(s.substr(start, end - start));
    pieces.push_back(aLowerCase ? ToLower(piece) : std::string(piece));
  }
  return pieces;
}
std::vector<std::string> Globals::Split(std::string_view s, char c, bool aLowerCase) {
  return Split(s, std::string_view(&c, 1), aLowerCase);
}

bool Globals::Equals(std::string_view s1, std::string_view s2) { return Comparable(s1) == Comparable(s2); }
bool Globals::Contains(std::string_view s1, std::string_view s2) {
  return Comparable(s1).find(Comparable(s2)) != std::string::npos;
}
bool Globals::StartsWith(std::string_view s1, std::string_view s2) {
  return Comparable(s1).starts_with(Comparable(s2));
}
bool Globals::EndsWith(std::string_view s1, std::string_view s2) { return Comparable(s1).ends_with(Comparable(s2)); }

int Globals::ConvertToInt(std::string_view s) { return Converted<int>(s, "Value is not integer. Error: "); }
int64_t Globals::ConvertToLong(std::string_view s) { return Converted<int64_t>(s, "Value long. Error:"); }
float Globals::ConvertToFloat(std::string_view s) { return Converted<float>(s, "Value integer/float. Error:"); }
double Globals::ConvertToDouble(std::string_view s) { return Converted<double>(s, "Value double. Error:"); }

int Globals::ExtractNumber(std::string_view input) {
  const size_t start = std::min(input.find_first_of("0123456789"), input.size());
  int number = 0;
  std::from_chars(input.data() + start, input.data() + input.size(), number);  // leaves 0 when there are too many
  return number;
}

std::string Globals::ReplaceTextAt(std::string_view aStr, int aIdx, std::string_view val) {
  std::string text(aStr);
  if (aIdx >= 0 && aIdx < std::ssize(text)) text.replace(static_cast<size_t>(aIdx), 1, val);
  return text;
}

bool Globals::IsNullorEmpty(std::string_view str) { return str.empty() || ToLower(str) == "null"; }

DateTime Globals::ParseDateTime(std::string_view dateStr) {
  if (const std::optional<DateTime> date = DateTime::Parse(dateStr)) return *date;
  LogError("\"{}\" is no date", dateStr);
  return DateTime(1970, 1, 1);
}
