#include "game/state/labels/player_text.h"

#include "engine/core/log.h"
#include "engine/ui/utf8.h"
#include "game/state/upper_game.h"

std::string PlayerText::Text(const std::string& key) { return UpperGame::GetValueText(key); }

std::string PlayerText::Text(const std::string& key, const std::vector<TextArgument>& values) {
  std::string text = Text(key);
  try {
    return FormatText(text, values);
  } catch (const std::runtime_error& error) {
    LogWarning("text {}: {}", key, error.what());
    return text;
  }
}

std::string PlayerText::InCapitals(std::string_view text) {
  std::u32string letters = FromUtf8(text);
  std::ranges::transform(letters, letters.begin(), [](char32_t letter) { return ToUpper(letter); });
  return ToUtf8(letters);
}
