#pragma once
#include <array>
#include <cmath>

#include "game/state/game_enums.h"

/// What a built robot gains when all its parts are fully upgraded in one league, from
/// parts_info/byor_abilities_values.txt. 1.2 is 20 percent more. Main thread only.
struct CustomRobotAbilityValues {
  using ByLeague = std::array<float, static_cast<size_t>(eLeague::MAX)>;

  static const CustomRobotAbilityValues& Instance();
  /// As screens show it, rounded up: 8 for 1.08, though a float is a hair more than that.
  static int Percent(float value) { return static_cast<int>(std::ceil(value * 100 - 0.01f)) - 100; }

  ByLeague m_IncreasedHP = {};
  ByLeague m_IncreasedDamage = {};
  ByLeague m_IncreasedSPDamage = {};  ///< of special moves

 private:
  CustomRobotAbilityValues();
};
