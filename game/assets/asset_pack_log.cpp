/*
 * Writes one filled message to the plugin log, under the class and method of the place that
 * `where` points to.
 */
#include "game/assets/asset_pack_log.h"

#include "device/native_library.h"
#include "game/utils/caller.h"

void AssetPackLog::Print(const std::source_location& where, std::string_view format,
                         const std::vector<TextArgument>& arguments) {
  const Caller caller = Caller::Of(where);
  NativeLibrary::_PrintNativeLog(
      QVPluginsLogs::ParseLogMessage(caller.className, caller.method, format, arguments, "QV_AA"));
}
