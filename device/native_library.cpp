#include "device/native_library.h"

#include <time.h>

#include "engine/core/log.h"

namespace {

constexpr size_t kRememberedCalls = 500;

std::deque<NativeLibrary::Call>& TheCalls() {
  static std::deque<NativeLibrary::Call> calls;
  return calls;
}

void Note(const char* operation, std::vector<std::string> arguments = {}) {
  TheCalls().push_back({operation, std::move(arguments)});
  if (TheCalls().size() > kRememberedCalls) TheCalls().pop_front();
}

}  // namespace

void NativeLibrary::_PrintNativeLog(std::string_view text) { WriteLog(LogLevel::Info, text); }

int64_t NativeLibrary::_GetMillisecondsSinceBoot() {
  timespec time{};
  clock_gettime(CLOCK_BOOTTIME, &time);  // goes on while the device sleeps
  return int64_t{time.tv_sec} * 1000 + time.tv_nsec / 1'000'000;
}

void NativeLibrary::_OnPause() { Note("_OnPause"); }
void NativeLibrary::_OnResume() { Note("_OnResume"); }
void NativeLibrary::_OnApplicationQuit() { Note("_OnApplicationQuit"); }
void NativeLibrary::_SetDebugFlag(bool isOn) { Note("_SetDebugFlag", {isOn ? "1" : "0"}); }
void NativeLibrary::_InitializePluginsManagerWithBlockedDevices(const std::string& configuration,
                                                                const std::string& blockedDevices) {
  Note("_InitializePluginsManagerWithBlockedDevices", {configuration, blockedDevices});
}
void NativeLibrary::_SetCustomHeadersForQVA(const std::string& headers) { Note("_SetCustomHeadersForQVA", {headers}); }
void NativeLibrary::_InitializeQVA(const std::string& gameId, const std::string& checkUrl, const std::string& sendUrl,
                                   const std::string& configuration) {
  Note("_InitializeQVA", {gameId, checkUrl, sendUrl, configuration});
}
void NativeLibrary::_SendEvent(const std::string& eventName, const std::string& subEvent,
                               const std::string& currencyName, const std::string& currencyValue,
                               const std::string& accountBalance) {
  Note("_SendEvent", {eventName, subEvent, currencyName, currencyValue, accountBalance});
}
void NativeLibrary::_SetFNUserId(const std::string& userId) { Note("_SetFNUserId", {userId}); }
const std::deque<NativeLibrary::Call>& NativeLibrary::Calls() { return TheCalls(); }
