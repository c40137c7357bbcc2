#pragma once

namespace Fenwright {

enum class SortOrder { SORT_ASC, SORT_DESC };

/// As requests send it.
constexpr const char* NameOf(SortOrder order) { return order == SortOrder::SORT_DESC ? "desc" : "asc"; }

}  // namespace Fenwright
