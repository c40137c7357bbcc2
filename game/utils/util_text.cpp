#include <fmt/format.h>

#include "engine/core/text.h"
#include "game/utils/debug.h"
#include "game/utils/util.h"

namespace {

template <class T>
T ToNumber(const std::string& value, T defaultValue) {
  if (value.empty()) return defaultValue;
  try {
    return Convert<T>(value);
  } catch (const ConversionError& error) {
    QVPluginsLogs::Log(fmt::format("QV_Util.ConvertStringToInt->>Exception: {}", error.what()));
    return defaultValue;
  }
}

}  // namespace

int Util::ConvertStringToInt(const std::string& value, int defaultValue) { return ToNumber(value, defaultValue); }
int64_t Util::ConvertStringToLong(const std::string& value, int64_t defaultValue) {
  return ToNumber(value, defaultValue);
}

double Util::ConvertStringToDouble(const std::string& value, double defaultValue) {
  try {
    return value.empty() ? defaultValue : ToDouble(value);
  } catch (const ConversionError&) {
    return defaultValue;  // no line in the log: callers ask on a guess
  }
}

void Util::detail::LogFailedConversion(const std::exception& error) { QVPluginsLogs::LogException(error); }

int Util::detail::ParseEnum(const EnumNames& names, std::string_view value) {
  int combined = 0;
  try {
    for (std::string_view rest = value;;) {
      const size_t comma = std::min(rest.find(','), rest.size());
      const std::string_view name = Trimmed(rest.substr(0, comma));
      const std::optional<int> known = names.Value(name);
      combined |= known ? *known : Convert<int>(std::string(name));
      if (comma == rest.size()) return combined;
      rest.remove_prefix(comma + 1);
    }
  } catch (const ConversionError& error) {
    QVPluginsLogs::LogFormat("Util->>ParseEnum->>Exception:{0}, stringValue:{1}", error, value);
    return 0;
  }
}
