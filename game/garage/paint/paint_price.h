#pragma once
#include <optional>
#include <string>

struct ColorPack;

/// What a colour pack costs in the paint shop: coins where it has a price in coins, else cash.
struct PaintPrice {
  bool isCash = false;
  int amount = 0;

  /// Nothing: it isn't sold.
  static std::optional<PaintPrice> Of(const ColorPack& pack);

  /// The player can have a cheap pack for watching a video.
  bool IsCheap() const;
  /// What he still lacks; 0: he can pay.
  int Missing() const;
  void Take() const;
  std::string Text() const;
};
