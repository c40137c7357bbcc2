#pragma once
#include <string>

/// What something costs in the garage that is sold for coins or for cash.
struct MoneyPrice {
  bool isCash = false;
  int amount = 0;

  /// The player can have something so cheap for watching a video.
  bool IsCheap() const;
  /// What he still lacks; 0: he can pay.
  int Missing() const;
  void Take() const;
  std::string Text() const;
};
