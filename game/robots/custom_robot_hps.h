#pragma once
#include <array>
#include <numeric>

#include "game/robots/aps.h"
#include "game/state/game_enums.h"

/// What each part gives to the strength of a robot that is being built. The garage fills it while the player chooses.
class CustomRobotHPS {
 public:
  // MAX and the like are no parts: nothing happens to them, and they give nothing.
  void SetPartHPS(eBodyPartType part, const APS& strength) {
    if (IsPart(part)) m_parts[static_cast<size_t>(part)] = strength;
  }
  APS GetPartHPS(eBodyPartType part) const { return IsPart(part) ? m_parts[static_cast<size_t>(part)] : APS(); }
  APS GetTotalHPS() const { return std::accumulate(m_parts.begin(), m_parts.end(), APS()); }

 private:
  static bool IsPart(eBodyPartType part) { return part >= eBodyPartType::HEAD && part < eBodyPartType::MAX; }

  std::array<APS, static_cast<size_t>(eBodyPartType::MAX)> m_parts;
};
