#pragma once
#include <string>

#include "engine/core/date_time.h"

/// How the ads remember moments: in the plugins' preferences, as local time in milliseconds. The rest of the game goes
/// by the server's clock.
namespace AdClock {

void StoreNow(const std::string& key);
/// The start of 1970 when there is none.
DateTime Read(const std::string& key);
double SecondsSince(const std::string& key);

}  // namespace AdClock
