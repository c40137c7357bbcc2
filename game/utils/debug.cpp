#include "game/utils/debug.h"

#include "device/native_library.h"
#include "engine/app/platform.h"
#include "game/utils/caller.h"

namespace {

std::atomic<bool> s_isDebugLogEnabled = Platform::kIsDevelopmentBuild;

std::string_view OrNotFound(std::string_view name) { return name.empty() ? "NotFound" : name; }

}  // namespace

namespace QVUtils::Diagnostics {

bool Debug::IsEditor() { return Platform::kIsEditor; }
bool Debug::DebugLogEnabled() { return s_isDebugLogEnabled; }
void Debug::SetDebugLogEnabled(bool isOn) {
  if (IsEditor()) s_isDebugLogEnabled = isOn;
}

std::string Debug::ParseLogMessage(std::string_view className, std::string_view methodName,
                                   std::optional<std::string_view> format,
                                   const std::optional<std::vector<TextArgument>>& arguments, std::string_view prefix) {
  try {
    const std::string head = fmt::format("{}->{}->{}->>", prefix, OrNotFound(className), OrNotFound(methodName));
    return FormatText(head + std::string(format.value_or("{0}")), arguments.value_or(std::vector<TextArgument>{""}));
  } catch (const std::exception& error) {
    return fmt::format("{}->Exception->{}", prefix, error.what());
  }
}

void Debug::Print(const std::source_location& where, std::string_view format,
                  const std::vector<TextArgument>& arguments) {
  const Caller caller = Caller::Of(where);
  NativeLibrary::_PrintNativeLog(ParseLogMessage(caller.className, caller.method, format, arguments));
}

void Debug::Log(std::string_view message, LogLevel) {
  if (DebugLogEnabled()) NativeLibrary::_PrintNativeLog(message);
}

}  // namespace QVUtils::Diagnostics
