#pragma once
#include <string>
#include <vector>

#include "engine/core/enum_names.h"

/// What the profile can show of the player's life. Their texts have the same names.
NAMED_ENUM(eStatistics, Statistics1, Statistics2, Statistics3, Statistics4, Statistics5, Statistics6, Statistics7,
           Statistics8, Statistics9, Statistics10, NoOfStatistics)

namespace Statistics {

/// Those that the profile lists, in its order. One may stand there twice.
std::vector<eStatistics> Sequence();
/// As the player reads it now: "01:07:09", "12 / 3".
std::string ValueOf(eStatistics statistic);

}  // namespace Statistics
