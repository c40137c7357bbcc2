#pragma once
#include <array>

#include "engine/core/object.h"
#include "game/effects/display/number_counting.h"

class Label;

/// One sum in the top bar: a sign and the amount, which counts when it changes.
class CurrencyContainer_ugui final : public Component {
 public:
  /// Shows the amount at once.
  void EnableContainer(const std::string& currencyIcon, int value);
  /// What sign and amount take, in points.
  float Width() const;
  NumberCounting& Value() { return *m_value; }

 private:
  Child<Label> m_icon{this, "Icon"};
  Child<NumberCounting> m_value{this, "Value"};
};

/// The player's coins, cash and shards in the top bar, in the list on its object. What changes stands alone until it
/// has been counted. Sums that are too long to be seen together take turns.
class CurrencyStrip final : public Component {
 public:
  /// Makes the three anew, with today's amounts.
  void CreateCurrencyList();
  /// Counts to today's amounts.
  void UpdateAmounts();
  /// What the rest of the bar leaves free, in points.
  void SetRoom(float room) { m_room = room; }

  void LateUpdate() override;

 private:
  void FocusOn(size_t currency);
  void ShowAll();

  std::array<Ref<CurrencyContainer_ugui>, 3> m_cells;
  float m_room = std::numeric_limits<float>::max();
};
