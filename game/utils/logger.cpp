#include "game/utils/logger.h"

#include "device/native_library.h"
#include "engine/app/platform.h"
#include "game/utils/caller.h"

namespace {

constexpr size_t kLineLength = 1000;    // characters, with the head
constexpr size_t kSmallestPiece = 100;  // even if the head is longer than a line

std::atomic<bool> s_isLogEnabled = Platform::kIsDevelopmentBuild;

bool StartsCharacter(char byte) { return (static_cast<unsigned char>(byte) & 0xc0) != 0x80; }

size_t CountCharacters(std::string_view text) {
  return static_cast<size_t>(std::count_if(text.begin(), text.end(), StartsCharacter));
}

/// Takes so many characters off the front of a UTF-8 text.
std::string_view TakeCharacters(std::string_view& text, size_t count) {
  size_t end = 0;
  while (end < text.size() && (count > 0 || !StartsCharacter(text[end]))) count -= StartsCharacter(text[end++]);
  const std::string_view taken = text.substr(0, end);
  text.remove_prefix(end);
  return taken;
}

void Print(const PlacedText& message) {
  using NativeLibrary::_PrintNativeLog;
  std::string_view text = message.text;
  for (const char* place : {"{0}", "{1}", "{2}", "{3}"}) {
    if (text.find(place) == text.npos) continue;
    return _PrintNativeLog(
        fmt::format("Message contains curly braces, please remove them from the message, message:{}", text));
  }
  const Caller caller = Caller::Of(message.where);
  constexpr const char* kNamespace = "Unknown";  // classes have none
  const std::string header =
      fmt::format("[{}.[{}.{}:{}]]", kNamespace, caller.className, caller.method, message.where.line());
  const size_t headerLength = CountCharacters(header);
  const size_t room = std::max(kLineLength, headerLength + kSmallestPiece) - headerLength;
  if (CountCharacters(text) <= room) {
    return _PrintNativeLog(fmt::format("[{}.[{}.{}]]\n{}", kNamespace, caller.className, caller.method, text));
  }
  for (int number = 1; !text.empty(); ++number) {
    _PrintNativeLog(fmt::format("{}  [{}]\n{}", header, number, TakeCharacters(text, room)));
  }
}

}  // namespace

bool Logger::IsLogEnabled() { return s_isLogEnabled; }
void Logger::SetLogEnabled(bool isOn) { s_isLogEnabled = isOn; }

void Logger::Log(const PlacedText& message) {
  if (IsLogEnabled()) Print(message);
}
void Logger::LogWarning(const PlacedText& message) { Log(message); }
void Logger::LogError(const PlacedText& message) { Log(message); }
void Logger::LogEssential(const PlacedText& message) { Print(message); }
