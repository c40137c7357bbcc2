#pragma once
#include <array>
#include <optional>

#include "game/state/game_enums.h"
#include "game/state/purse/game_currency.h"

/// What one boost costs, and how long it works.
struct TappableBuffConstants {
  float m_fBuffActiveDuration = 0;  ///< seconds; 0: it works at once
  GameCurrency m_objBuffCost;
};

/// The boosts of data/tinkershop/tappable_buff, for fights, shops and texts. Main thread only.
class TappableBuffsData {
 public:
  static const TappableBuffsData& Instance();

  /// None for a boost without a line.
  const TappableBuffConstants* GetTappableBuffData(eTappableBuff boost) const;
  float DurationOf(eTappableBuff boost) const;

 private:
  TappableBuffsData();

  std::array<std::optional<TappableBuffConstants>, static_cast<size_t>(eTappableBuff::MAX)> m_arrTappableBuffData;
};
