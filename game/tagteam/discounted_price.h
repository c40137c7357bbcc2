#pragma once
#include <cstdint>

/// What several things cost together, in cash and with the discount that the player gets for all of them.
struct DiscountedPrice {
  int original = 0;
  int percent = 0;
  int cost = 0;

  // The two differ by 1 where the discount is no whole number.
  /// 25 less 10 percent is 22.
  static DiscountedPrice RoundedDown(int original, int percent) {
    return {original, percent, static_cast<int>(int64_t{original} * (100 - percent) / 100)};
  }
  /// 25 less 10 percent is 23.
  static DiscountedPrice RoundedUp(int original, int percent) {
    return {original, percent, original - static_cast<int>(int64_t{original} * percent / 100)};
  }
};
