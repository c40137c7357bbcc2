#pragma once
#include <array>
#include <string>

#include "game/state/game_enums.h"

/// What one state means for one robot: its clip, what follows it, and when and how it hits. Times are seconds of the
/// clip, distances metres.
struct AnimationInfo {
  CharacterState nextState = CharacterState::None;  ///< when the clip has ended; `None`: nothing follows by itself
  std::string animName;
  float animSpeed = 1;

  float hitRange = 0;       ///< how near the other robot must be at the start for the blow to be a threat
  float hitFrameTime = -1;  ///< below 0: it does not hit
  float hitDist = 0;        ///< how near the other robot must be at that moment; special moves are staged by it
  // Damage compared with a blow of factor 1.
  float damageVal = 0;
  float blockDamageVal = 0;
  float bgp = 0;  ///< points for the gauge

  float animOverFrameTime = 0;   ///< from then on the robot can act again
  float reactOverFrameTime = 0;  ///< from then on it can be hit out of this state
  float dashBackDistance = 0;    ///< how far the robot is pushed back at the start
  bool bCapsuleReduction = false;

  // Kept for the tools that show the tables; no rule of the fight reads them.
  float requiredStamina = 0;
  std::array<float, 6> PartDamageContribution{};
};
