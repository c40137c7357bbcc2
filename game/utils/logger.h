#pragma once
#include "game/utils/debug.h"

/// The caller-info logger, the plugins' second one: its lines also tell the source line, long messages come in numbered
/// pieces of 1000 characters with their head, and essential ones are written in release builds too. Any thread may log.
namespace Logger {

/// On in development builds.
bool IsLogEnabled();
void SetLogEnabled(bool isOn);
inline bool IsLogDisabled() { return !IsLogEnabled(); }

void Log(const PlacedText& message);
void LogWarning(const PlacedText& message);
void LogError(const PlacedText& message);
void LogEssential(const PlacedText& message);

}  // namespace Logger
