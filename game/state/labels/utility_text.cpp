#include "game/state/labels/utility_text.h"

#include <charconv>

#include "engine/core/date_time.h"
#include "engine/ui/utf8.h"
#include "game/state/labels/globals_text.h"
#include "game/state/save/custom_player_pref.h"
#include "game/utils/device_info_manager.h"

namespace {

TimeSpan ToMilliseconds(float seconds) { return {std::llround(double{seconds} * 1000) * (TimeSpan::kSecond / 1000)}; }

/// Missing numbers are -1, which makes 1.2 lower than 1.2.0.
std::optional<std::array<int, 4>> ReadVersion(std::string_view text) {
  std::array<int, 4> numbers{-1, -1, -1, -1};
  size_t count = 0;
  const char* next = text.data();
  const char* const end = next + text.size();
  while (true) {
    if (count == numbers.size() || next == end || *next == '-') return {};
    const auto [stop, error] = std::from_chars(next, end, numbers[count++]);
    if (error != std::errc()) return {};
    if (stop == end) break;
    if (*stop != '.' && *stop != ',') return {};
    next = stop + 1;
  }
  return count >= 2 ? std::optional(numbers) : std::nullopt;
}

bool IsInWord(char32_t letter) {
  return letter == U'\'' || letter == U'’' || letter >= 0x80 || std::isalnum(static_cast<int>(letter));
}

}  // namespace

std::string Utility::getTimeMinAndSec(float timeinseconds) {
  return getTimeMin(timeinseconds) + ":" + getTimeSec(timeinseconds);
}

std::string Utility::getTimeMin(float timeinseconds) {
  return fmt::format("{:02}", ToMilliseconds(timeinseconds).Minutes());
}

std::string Utility::getTimeSec(float timeinseconds) {
  return fmt::format("{:02}", ToMilliseconds(timeinseconds).Seconds());
}

std::string Utility::getTimeMil(float timeinseconds) {
  return fmt::format("{:03}", ToMilliseconds(timeinseconds).Milliseconds());
}

std::string Utility::getTimeInSecFormat(float timeinseconds) {
  const long long seconds = std::llround(timeinseconds);
  return fmt::format("{}{:02}", seconds < 0 ? "-" : "", std::abs(seconds));
}

std::string Utility::GetTimeRemainingText(double seconds, bool isUpperCase, int digits) {
  const TimeSpan left{std::llround(seconds * 1000) * (TimeSpan::kSecond / 1000)};
  const int days = left.Days(), hours = left.Hours(), minutes = left.Minutes();
  std::string text;
  if (days > 1 || (days == 1 && hours > 0)) {
    text = fmt::format("{:0{}}d:{:0{}}h", days, digits, hours, digits);
  } else if (days == 1 || hours > 1 || (hours == 1 && minutes > 0)) {
    text = fmt::format("{:0{}}h:{:0{}}m", 24 * days + hours, digits, minutes, digits);
  } else {
    text = fmt::format("{:0{}}m:{:0{}}s", hours > 0 ? 60 : minutes, digits, left.Seconds(), digits);
  }
  return isUpperCase ? Globals::ToUpper(text) : text;
}

std::string Utility::GetAPKVersion() { return DeviceInfoManager::GetBuildVersion(); }

std::string Utility::GetPlayerPrefWhatsNewVersion() {
  const std::string version = CustomPlayerPref::GetString("WhatsNewVersion");
  return version.empty() ? "0.0.0" : version;
}

int Utility::CompareVersions(std::string_view strA, std::string_view strB) {
  const auto a = ReadVersion(strA), b = ReadVersion(strB);
  if (!a || !b || *a < *b) return -1;
  return *a == *b ? 0 : 1;
}

std::string Utility::ToTitleCase(std::string_view str) {
  std::u32string text = FromUtf8(str);
  for (size_t start = 0; start < text.size(); ++start) {
    if (!IsInWord(text[start])) continue;
    size_t end = start;
    bool isInCapitals = true;
    while (end < text.size() && IsInWord(text[end])) {
      isInCapitals = isInCapitals && ToUpper(text[end]) == text[end];
      ++end;
    }
    if (!isInCapitals) {
      text[start] = ToUpper(text[start]);
      for (size_t i = start + 1; i < end; ++i) text[i] = ToLower(text[i]);
    }
    start = end;
  }
  return ToUtf8(text);
}

std::string Utility::ConvertUGUIColorTag(std::string_view inputText) {
  std::string converted;
  for (size_t i = 0; i < inputText.size(); ++i) {
    const std::string_view rest = inputText.substr(i);
    const size_t close = rest.starts_with("[#") ? rest.find(']') : std::string_view::npos;
    const std::string_view digits = close == std::string_view::npos ? "" : rest.substr(2, close - 2);
    if ((digits.size() == 6 || digits.size() == 8) &&
        std::ranges::all_of(digits, [](unsigned char c) { return std::isxdigit(c); })) {
      converted.append("<color=#").append(digits).append(">");
      i += close;
    } else {
      converted += inputText[i];
    }
  }
  return converted;
}
