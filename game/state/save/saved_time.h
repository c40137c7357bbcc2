#pragma once
#include <optional>
#include <string>

#include "engine/core/date_time.h"

/// A moment in the save, as when a deal ends: a text with its ticks, which goes to the server with the save. Whose
/// clock it is by is up to the caller.
namespace CustomPlayerPref {

/// Nothing when there is none: no entry, "0", or what is no number.
std::optional<DateTime> GetTime(const std::string& strKey);
void SetTime(const std::string& strKey, DateTime time);

}  // namespace CustomPlayerPref
