#pragma once
#include <array>

#include "game/effects/display/number_counting.h"

/// The money in the top bar of scenes without a canvas, on its list: one sum at a time, in turns. What has changed
/// comes into view and is counted there.
class CashCoinList final : public Component {
 public:
  /// Begins anew, with today's sums.
  void CreateCashCoinList();
  /// Counts to today's sums.
  void SetCashCoinScrollIndex();

 private:
  /// The coins stand at both ends, so that the way from the last to the first is not seen.
  std::array<Ref<NumberCounting>, 4> m_sums;
};
