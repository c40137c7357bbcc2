#pragma once
#include <cstdint>
#include <limits>

/// What the player owns is counted in 32 bits, as the save has them. A sum beyond them stays at the limit.
constexpr int AddLimited(int amount, int64_t change) {
  const int64_t sum = amount + change;
  if (sum > std::numeric_limits<int>::max()) return std::numeric_limits<int>::max();
  if (sum < std::numeric_limits<int>::min()) return std::numeric_limits<int>::min();
  return static_cast<int>(sum);
}
