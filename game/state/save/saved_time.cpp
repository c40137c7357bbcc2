#include "game/state/save/saved_time.h"

#include <charconv>

#include "game/state/save/custom_player_pref.h"

std::optional<DateTime> CustomPlayerPref::GetTime(const std::string& strKey) {
  const std::string text = GetString(strKey);
  const char* end = text.data() + text.size();
  int64_t ticks = 0;
  const auto result = std::from_chars(text.data(), end, ticks);
  if (result.ec != std::errc() || result.ptr != end || ticks <= 0) return {};
  return DateTime(ticks);
}

void CustomPlayerPref::SetTime(const std::string& strKey, DateTime time) {
  SetString(strKey, std::to_string(time.Ticks()), true);
}
