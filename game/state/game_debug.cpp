#include "game/state/game_debug.h"

#include "device/native_library.h"
#include "game/utils/caller.h"

void QV::Debug::Debug::Log_Internal(const std::source_location& where, std::string_view format,
                                    const std::vector<TextArgument>& arguments) {
  const Caller caller = Caller::Of(where);
  NativeLibrary::_PrintNativeLog(
      QVPluginsLogs::ParseLogMessage(caller.className, caller.method, format, arguments, prefix));
}
