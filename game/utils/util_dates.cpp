#include <fmt/format.h>

#include <cmath>

#include "engine/core/date_time.h"
#include "game/utils/debug.h"
#include "game/utils/util.h"

int64_t Util::GetMilliSeconds(const DateTime& dateTime) { return dateTime.UnixMilliseconds(); }

DateTime Util::GetDateFromMillis(double milliseconds) {
  constexpr double kLongest = 3e14;  // beyond year 9999
  const double whole = std::fmin(std::fmax(std::round(milliseconds), -kLongest), kLongest);
  return DateTime::FromUnixSeconds(0) + TimeSpan{static_cast<int64_t>(whole) * (TimeSpan::kSecond / 1000)};
}

DateTime Util::GetDateFromMillis(const std::string& milliseconds) {
  return GetDateFromMillis(ConvertStringToDouble(milliseconds));
}

int64_t Util::GetMillisFromServerTime(std::string_view time) {
  constexpr std::string_view kZone = " GMT", kPattern = "ddd, dd MMM yyyy HH:mm:ss";
  const std::string_view written = time.substr(0, time.size() - std::min(time.size(), kZone.size()));
  const std::optional<DateTime> date = DateTime::Parse(written, kPattern);
  // Written again it shows whether the weekday was the right one.
  if (time.ends_with(kZone) && date && date->Text(kPattern) == written) return GetMilliSeconds(*date);
  QVPluginsLogs::LogException(std::runtime_error("no HTTP date: " + std::string(time)));
  return 0;
}

std::string Util::GetTimeStampWithDate() { return DateTime::Now().Text("d_H_m_s"); }

std::string Util::GetTimestamp() {
  const DateTime now = DateTime::Now();
  return fmt::format("{}{:04}", now.Text("yyyyMMddHHmmss"), now.Ticks() % TimeSpan::kSecond / 1000);
}
