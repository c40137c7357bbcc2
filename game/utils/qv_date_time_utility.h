#pragma once
#include "engine/core/date_time.h"

/// A clock that a web server sets, and the player can't: the date of its answer, and the time that has passed since.
namespace QVDateTimeUtility {

/// Asks the server and waits for its answer, so not for the main thread of a running game. After a failure, which is
/// logged, the clock begins in year 1.
void Initialize();
DateTime GetCurrentUTCTime();
DateTime GetCurrentLocalTime();

}  // namespace QVDateTimeUtility
