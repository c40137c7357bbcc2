/*
 * Writes messages to the log in development builds, coloured by their type.
 */
#include "game/online/qv_extern_declarations.h"

#include "engine/app/platform.h"
#include "engine/core/log.h"

void QV_ExternDeclarations::NativeLog(std::string_view msg, LogType logType) {
  if (!Platform::kIsDevelopmentBuild) return;
  // The order must follow LogType, whose value is the index: Warning is 1 and gives orange.
  static constexpr const char* kColors[] = {"lime", "orange", "red"};
  LogInfo("<color={}>{}</color>", kColors[static_cast<size_t>(logType)], msg);
}
