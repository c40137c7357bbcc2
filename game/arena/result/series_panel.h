#pragma once
#include "game/arena/result/fight_series.h"
#include "game/menu/base_screen.h"

/// The score between two fights of a series: each pair of robots with its result, or with what a victory will bring.
/// The result screen of a fight has it. The layout has a section for two fights and one for three.
class SeriesPanel final : public BaseScreen {
 public:
  void ShowPvPFightResult(const FightSeries& series);
  /// What a fight has brought, or would: `info` has a text for points and one for steel.
  static void ShowWorth(const Object& info, const FightSeries::Fight& fight, bool isWon);

 private:
  void ShowFight(const Object& section, const FightSeries& series, size_t number);
};
