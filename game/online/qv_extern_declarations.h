#pragma once
#include <string_view>

/// The debug log of the online records and their facade. Silent in release builds.
namespace QV_ExternDeclarations {

enum class LogType { Normal, Warning, Error };

void NativeLog(std::string_view msg, LogType logType = LogType::Normal);

}  // namespace QV_ExternDeclarations
