#pragma once
#include <cstdint>
#include <deque>
#include <string>
#include <string_view>
#include <vector>

/// The maker's native library "qvplugins": plugin log lines, analytics events, the time since the device started. The
/// operations have the names that the library exports. Log lines go to the engine's log.
namespace NativeLibrary {

/// Any thread may call it.
void _PrintNativeLog(std::string_view text);
int64_t _GetMillisecondsSinceBoot();

void _OnPause();
void _OnResume();
void _OnApplicationQuit();
void _SetDebugFlag(bool isOn);
void _InitializePluginsManagerWithBlockedDevices(const std::string& configuration, const std::string& blockedDevices);
void _SetCustomHeadersForQVA(const std::string& headers);
void _InitializeQVA(const std::string& gameId, const std::string& checkUrl, const std::string& sendUrl,
                    const std::string& configuration);
void _SendEvent(const std::string& eventName, const std::string& subEvent, const std::string& currencyName,
                const std::string& currencyValue, const std::string& accountBalance);
void _SetFNUserId(const std::string& userId);

/// A call of any of the operations after the first two, with its texts; a bool is "1" or "0".
struct Call {
  std::string operation;
  std::vector<std::string> arguments;
};
/// The last calls, for tests and debug views: nothing is sent anywhere.
const std::deque<Call>& Calls();

}  // namespace NativeLibrary
