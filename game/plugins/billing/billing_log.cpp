/*
 * Writes a purchase message to the native log, under the QV_IAP tag and the class and method taken
 * from the caller's source location.
 */
#include "game/plugins/billing/billing_log.h"

#include "device/native_library.h"
#include "game/utils/caller.h"

void BillingLog::Print(const std::source_location& where, std::string_view format,
                       const std::vector<TextArgument>& arguments) {
  const Caller caller = Caller::Of(where);
  NativeLibrary::_PrintNativeLog(
      QVPluginsLogs::ParseLogMessage(caller.className, caller.method, format, arguments, "QV_IAP"));
}
